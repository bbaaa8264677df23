/*
 * Keeps the view on a target, a little ahead of it and above it, and widens the view with speed or
 * with the distance to a second target. Normally the work is done in OnPhysicsStep; after
 * SetTarget with lerp, OnFrame glides back instead until MovementStarted ends the flight. After
 * ResetCamera, OnFrame also follows the target until a physics step gets through. A shake is laid
 * over the followed position and taken off again before the next step.
 */
#include "bike/BikeCamera.h"

#include <cmath>
#include <utility>

#include "data/RaceState.h"
#include "engine/base/Time.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/render/Display.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Smoothing.h"

template struct Registered<BikeCamera>;
template struct Registered<FollowMainCamera>;

static constexpr float MinRatio = 1.33f, DeltaRatio = 0.44f;
static constexpr float Above = 1.7f;  // the middle of the picture lies over the bike
static constexpr float Bike = 0.85f;  // and the bike's middle over the road
static constexpr float Near = 15;     // a view that is farther off comes over the road

static std::optional<RayHit> RoadAt(vec2 place) {
    // The ray starts 30 above the place and runs 60 down, so road is found up to 30 above or below
    // it; otherwise the result is empty.
    constexpr float Search = 30;
    return Physics::RayCast(place + vec2(0, Search), {0, -1}, 2 * Search, Layers::Mask({"Track"}));
}

void BikeCamera::Describe(Fields& fields) {
    fields("target", target);
    fields("targetSecondary", targetSecondary);
    fields("OffsetOnScreen", OffsetOnScreen);
    fields("xSensitivity", xSensitivity);
    fields("ySensitivity", ySensitivity);
    fields("sizeSensitivityIn", sizeSensitivityIn);
    fields("sizeSensitivityOut", sizeSensitivityOut);
    fields("sizeSensitivity", sizeSensitivity);
    fields("minDeltaSpeed", minDeltaSpeed);
    fields("velocityThresholdLow", velocityThresholdLow);
    fields("velocityThresholdHigh", velocityThresholdHigh);
    fields("distanceThresholdHigh", distanceThresholdHigh);
    fields("ratioSizeCorrection", ratioSizeCorrection);
    fields("camAngleX", camAngleX);
    fields("camAngleY", camAngleY);
    fields("camAngleZ", camAngleZ);
    fields("maxCameraFov", maxCameraFov);
    fields("minCameraFov", minCameraFov);
}

void BikeCamera::OnCreate() {
    // The full correction applies at an aspect of 1.33 or less and none from 1.77 on; at 1.55 it
    // is half, 0.675 degrees with the default of 1.35.
    _cameraSizeCorrection = ratioSizeCorrection * (1 - Clamp01((Display::Aspect() - MinRatio) / DeltaRatio));
}

// It moves with the steps of physics, as the bike does, so both are drawn between two of them.
void BikeCamera::OnEnable() { Smoothing::Add(Object()); }

void BikeCamera::OnDisable() { Smoothing::Remove(Object()); }

void BikeCamera::OnStart() {
    Object().SetRotation(FromEuler({camAngleX, camAngleY, camAngleZ}));
    _cachedZDistance = std::fabs(Object().LocalPosition().z);
}

float BikeCamera::HalfViewportWidthAtZ0() const {
    // Half the view angle spans this width at the cached distance: 90 degrees at distance 10 give
    // 10. OnStart must have run, or the distance is still 0.
    return std::tan(Camera()->View * 0.5f * DegreesToRadians) * _cachedZDistance;
}

void BikeCamera::SetTarget(Ref<SceneObject> newTarget, bool lerp) {
    target = newTarget;
    xSensitivity = 10;
    // While this is set OnPhysicsStep returns early, so the glide and the normal following never
    // both move the camera.
    _crashReset = lerp;
    _crashResetTimer = 0;
    if (lerp) _trembling = 0;
    OnStart();
    // Without a glide one step is taken at once, provided the race is ready and the target has a
    // body.
    if (!lerp) OnPhysicsStep();
}

void BikeCamera::SetSecondaryTarget(Ref<SceneObject> newTarget) {
    targetSecondary = newTarget;
    xSensitivity = 6;
}

void BikeCamera::MovementStarted() {
    _crashReset = false;
    _crashResetTimer = 0;
}

void BikeCamera::ResetCamera(bool withPosition) {
    // Lets OnFrame move the camera while physics steps return early, as they do before the race is
    // ready.
    _reset = true;
    Camera()->View = minCameraFov + _cameraSizeCorrection;
    if (!withPosition || !target) return;
    vec3 place = target->Position();
    Object().SetPosition(
        {place.x + HalfViewportWidthAtZ0() * OffsetOnScreen, place.y + Above, Object().Position().z});
}

void BikeCamera::Shake() { _trembling = 1; }

void BikeCamera::Tremble() {
    constexpr float Strength = 0.28f, Fading = 6, Still = 0.02f;
    if (_trembling <= Still) return;
    // The strength fades by a share of itself, from 1 to the cutoff of 0.02 in roughly 0.65
    // seconds.
    _trembling -= _trembling * Fading * Time::FixedStep;
    auto time = static_cast<float>(Time::FixedNow);
    _tremor = vec2(std::sin(time * 71), std::cos(time * 57)) * Strength * _trembling;
    Object().SetPosition(Object().Position() + vec3(_tremor, 0));
}

// --- The view ---

void BikeCamera::ZoomTo(float view) {
    Camera()->View = Lerp(Camera()->View, view, Time::FixedStep * sizeSensitivity);
}

void BikeCamera::Zoom() {
    float low = minCameraFov + _cameraSizeCorrection, high = maxCameraFov + _cameraSizeCorrection;
    float view = Camera()->View;
    Ref<RigidBody> body = ComponentOf<RigidBody>(target);
    float speed = body ? glm::length(body->Velocity()) : 0;
    if (targetSecondary && target) {
        float distance = std::fabs(target->Position().x - targetSecondary->Position().x);
        if (view > high) {
            // A view beyond the upper limit is brought back first, whatever the distance.
            ZoomTo(high);
        } else if (distance < distanceThresholdHigh) {
            // With limits of 85 and 87 and a threshold of 12.5, a distance of 6.25 aims at 86.
            // From the threshold on the view stays as it is.
            ZoomTo(low + (high - low) * distance / distanceThresholdHigh);
        }
    } else if (speed > velocityThresholdLow) {
        if (view > high) {
            ZoomTo(high);
        } else if (speed < velocityThresholdHigh) {
            // With the default thresholds of 1 and 40, a speed of 20.5 lies halfway and aims at
            // the middle of the range. From 40 on the view is left alone.
            ZoomTo(low + (high - low) * (speed - velocityThresholdLow) /
                             (velocityThresholdHigh - velocityThresholdLow));
        }
    } else if (view > low) {
        ZoomTo(low);
    }
}

void BikeCamera::AdjustPosition(vec2 place, float timeDelta) {
    vec3 now = Object().Position();
    float ahead = HalfViewportWidthAtZ0() * OffsetOnScreen;
    float x = Lerp(now.x, place.x + ahead, xSensitivity * timeDelta);
    float y = Lerp(now.y, place.y + Above, ySensitivity * timeDelta);
    // Beyond 15 units from its place the camera is kept at least 2.55 over the road it passes, so
    // a hill cannot cover it.
    if (std::fabs(now.x - ahead - place.x) > Near)  // he rode off before it was back
        if (auto road = RoadAt({x - ahead, now.y})) y = std::fmax(y, road->Point.y + Bike + Above);
    Object().SetPosition({x, y, now.z});
}

void BikeCamera::OnPhysicsStep() {
    if (!RaceState::AllReady || !target || _crashReset) return;
    Ref<RigidBody> body = target->Get<RigidBody>();
    if (!body) return;
    float speed = body->Velocity().x;
    // Speed changes within the threshold keep the sensitivity chosen last.
    float change = speed - std::exchange(_lastVelocity, speed);
    if (change > minDeltaSpeed) sizeSensitivity = sizeSensitivityOut;
    if (change < -minDeltaSpeed) sizeSensitivity = sizeSensitivityIn;
    Zoom();
    // The last tremor comes off before following; otherwise each step would start from a shaken
    // position and the offsets would add up.
    Object().SetPosition(Object().Position() - vec3(std::exchange(_tremor, vec2(0)), 0));
    AdjustPosition(vec2(target->Position()), Time::FixedStep);
    Tremble();
    _reset = false;
}

// Back to the bike, over the road that lies between: never through its hills, however steep they are.
void BikeCamera::FlyBack() {
    constexpr float Climb = 12;
    _crashResetTimer += Time::UnscaledDelta;
    vec3 now = Object().Position(), place = target->Position();
    float ahead = HalfViewportWidthAtZ0() * OffsetOnScreen;
    // The share grows with the timer, so the glide starts gently and speeds up. Unscaled time lets
    // it end after one second in slow motion too.
    float share = _crashResetTimer * Time::FrameShare();
    float x = Lerp(now.x, place.x + ahead, share);
    float y = Lerp(now.y, place.y + Above, share);
    if (std::fabs(now.x - ahead - place.x) > Near) {
        y = now.y;
        if (auto road = RoadAt({x - ahead, now.y})) {
            float high = road->Point.y + Bike + Above;
            // Far off, the height eases towards 2.55 over the road but is held at 1.7 or more:
            // over road at 10 it aims at 12.55 and never drops below 11.7. Where no road is found
            // it keeps its height.
            y = std::fmax(Lerp(y, high, std::fmin(Climb * Time::UnscaledDelta, 1)), high - Bike);
        }
    }
    Object().SetPosition({x, y, now.z});
    if (_crashResetTimer >= 1) MovementStarted();
}

void BikeCamera::OnFrame() {
    if (!target) return;
    if (_crashReset) {
        FlyBack();
    } else if (_reset) {
        Zoom();
        AdjustPosition(vec2(target->Position()), 3 * Time::UnscaledDelta);
    }
}

void FollowMainCamera::OnLateFrame() {
    Ref<::Camera> camera = ::Camera::Find("Main Camera");
    if (!camera) return;
    vec3 place = Object().Position(), scale = Object().LocalScale();
    Object().SetPosition({camera->Object().Position().x, place.y, place.z});
    // Only the width follows the camera: a half height of 5 against a cameraSize of 10 gives a
    // scale of 0.5.
    Object().SetLocalScale({camera->HalfHeight / cameraSize, scale.y, scale.z});
}
