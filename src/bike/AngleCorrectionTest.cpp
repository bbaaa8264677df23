/*
 * Drives the spine and head hinges on each fixed update. Leaning input comes first, then low
 * speed, which draws both joints to their default angles, then braking; otherwise the spine swings
 * without a motor. Reset puts both parts back in their stored pose.
 */
#include "bike/AngleCorrectionTest.h"

#include <cmath>

#include "engine/scene/Fields.h"

template struct Registered<AngleCorrectionTest>;

static constexpr float Strength = 10000;

void AngleCorrectionTest::Describe(Fields& fields) {
    fields("_hinge", _hinge);
    fields("_headHinge", _headHinge);
    fields("_minSpeed", _minSpeed);
}

void AngleCorrectionTest::OnFixedUpdate(bool isReverse, float inputAccelerometerX, float bodyVelocityX,
                                        bool isBraking) {
    if (!_hinge || !_headHinge || !BikeSettings) return;
    const auto& lean = BikeSettings->NewSettings.AngleCorrection;
    _reverse = isReverse;
    _headHinge->Object().SetLocalScale(_reverse ? _reverseHead : vec3(1));
    _headHinge->SetLimits(true, lean.HeadDefaultLimits.x, lean.HeadDefaultLimits.y);
    if (std::fabs(inputAccelerometerX) > 0.1f) {
        SetMotor(lean.RotationForce * inputAccelerometerX);
    } else if (bodyVelocityX <= _minSpeed) {
        // The motor slows as the joint nears its default angle and turns round beyond it. With a
        // default of 10 and a force of 2, an angle of 4 gives 12 and an angle of 13 gives -6.
        SetMotor((lean.SpineDefaultAngle - _hinge->JointAngle()) * lean.DefaultForce);
        SetHeadMotor((lean.HeadDefaultAngle - _headHinge->JointAngle()) * lean.DefaultHeadForce);
        // Leaves here because the last line would switch the head's motor off again.
        return;
    } else if (isBraking) {
        SetMotor(lean.BrakingForce);
    } else {
        SwingFreely();
    }
    _headHinge->SetMotor(false, 0, 0);
}

// The limits widen at once and narrow slowly.
void AngleCorrectionTest::SwingFreely() {
    vec2 limits = BikeSettings->NewSettings.AngleCorrection.SpineFixedLimits;
    // With a fixed lower limit of -30, a current -10 becomes -30 at once, but a current -50 moves
    // only to -49.9 in this update.
    if (limits.x > _hinge->LowerLimit) limits.x = std::fmin(limits.x, _hinge->LowerLimit + 0.1f);
    if (limits.y < _hinge->UpperLimit) limits.y = std::fmax(limits.y, _hinge->UpperLimit - 0.1f);
    _hinge->SetLimits(true, limits.x, limits.y);
    _hinge->SetMotor(false, 0, 0);
}

void AngleCorrectionTest::SetMotor(float speed) {
    vec2 limits = BikeSettings->NewSettings.AngleCorrection.SpineDefaultLimits;
    _hinge->SetLimits(true, limits.x, limits.y);
    _hinge->SetMotor(true, _reverse ? -speed : speed, Strength);
}

void AngleCorrectionTest::SetHeadMotor(float speed) {
    vec2 limits = BikeSettings->NewSettings.AngleCorrection.HeadDefaultLimits;
    _headHinge->SetLimits(true, limits.x, limits.y);
    _headHinge->SetMotor(true, speed, Strength);
}

void AngleCorrectionTest::Reset() {
    if (!_hinge || !_headHinge) return;
    SceneObject& spine = _hinge->Object();
    SceneObject& head = _headHinge->Object();
    // The flag is cleared as it is read, so later resets go back to the pose stored here; the
    // parts must still be in their starting pose at that time.
    if (std::exchange(_setDefaults, false)) {
        _defaultSpinePosition = spine.LocalPosition();
        _defaultSpineAngle = spine.LocalEuler();
        _defaultHeadPosition = head.LocalPosition();
        _defaultHeadAngle = head.LocalEuler();
    }
    for (const Ref<HingeJoint>& hinge : {_hinge, _headHinge}) {
        // Equal limits and a motor at speed 0 hold the joints still until OnFixedUpdate sets them
        // anew.
        hinge->SetLimits(true, 0, 0);
        hinge->SetMotor(true, 0, 0);
    }
    spine.SetLocalPosition(_defaultSpinePosition);
    spine.SetLocalEuler(_defaultSpineAngle);
    head.SetLocalPosition(_defaultHeadPosition);
    head.SetLocalEuler(_defaultHeadAngle);
    // Without this the parts would carry their old motion into the restored pose.
    for (SceneObject* part : {&spine, &head})
        if (Ref<RigidBody> body = part->Get<RigidBody>()) body->Stop();
}
