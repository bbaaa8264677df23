#pragma once

#include "bike/BikeSettings.h"
#include "engine/physics/Joint.h"

// Leans the rider's back and head with what he does.
class AngleCorrectionTest : public Component {
public:
    const BikeSettingParts::BikeSetting* BikeSettings = nullptr;  // of the bike he sits on

    void OnFixedUpdate(bool isReverse, float inputAccelerometerX, float bodyVelocityX, bool isBraking);
    void SetMotor(float speed);
    void SetHeadMotor(float speed);
    void Reset();

    void Describe(Fields& fields) override;

private:
    void SwingFreely();

    Ref<HingeJoint> _hinge;
    Ref<HingeJoint> _headHinge;
    float _minSpeed = 10;
    vec3 _defaultSpineAngle;
    vec3 _defaultHeadAngle;
    vec3 _defaultSpinePosition;
    vec3 _defaultHeadPosition;
    bool _setDefaults = true;
    bool _reverse = false;
    vec3 _reverseHead{-1, 1, 1};  // he looks back
};
