#pragma once

#include "engine/render/Camera.h"

// Follows the bike, looks ahead, and opens its view with the speed.
class BikeCamera : public Component {
public:
    Ref<SceneObject> target;
    Ref<SceneObject> targetSecondary;  // with one, the view holds both
    float OffsetOnScreen = 0.3f;       // how far it looks ahead, as a part of half the picture
    float xSensitivity = 1000;

    void SetTarget(Ref<SceneObject> newTarget, bool lerp);
    void SetSecondaryTarget(Ref<SceneObject> newTarget);
    void MovementStarted();
    void Shake();  // after a blow
    void ResetCamera(bool withPosition);
    Ref<::Camera> Camera() const { return Get<::Camera>(); }
    float HalfViewportWidthAtZ0() const;

    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnEnable() override;
    void OnStart() override;
    void OnFrame() override;
    void OnPhysicsStep() override;
    void OnDisable() override;

private:
    void Zoom();
    void ZoomTo(float view);
    void AdjustPosition(vec2 place, float timeDelta);
    void FlyBack();
    void Tremble();

    float ySensitivity = 26;
    float sizeSensitivityIn = 2.8f;
    float sizeSensitivityOut = 2.8f;
    float sizeSensitivity = 2.8f;
    float minDeltaSpeed = 0.4f;
    float _lastVelocity = 0;
    float velocityThresholdLow = 1;
    float velocityThresholdHigh = 40;
    float distanceThresholdHigh = 12.5f;
    float ratioSizeCorrection = 1.35f;  // on narrow screens, in degrees
    float camAngleX = 7;
    float camAngleY = 7;
    float camAngleZ = 5.38f;
    float maxCameraFov = 87;
    float minCameraFov = 85;
    bool _reset = false;
    float _trembling = 0;  // how much of a blow is still felt
    vec2 _tremor{0};
    float _cameraSizeCorrection = 0;
    float _cachedZDistance = 0;
    bool _crashReset = false;  // gliding back to the bike
    float _crashResetTimer = 0;
};

// Keeps a backdrop under the main camera. No template has it yet.
class FollowMainCamera : public Component {
public:
    void OnLateFrame() override;

private:
    float cameraSize = 10;
};
