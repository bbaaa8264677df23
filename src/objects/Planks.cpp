/*
 * Runs loose planks and floating ones, with the parameter sets that load their values and then
 * apply them in Configure. A floating plank rests on a spring until contacts start a wait. If the
 * bike is still there afterwards, the plank becomes kinematic and is moved by hand in each physics
 * step, down while touched and up when left. At the top, Float gives it back to the spring.
 */
#include "objects/Planks.h"

#include <cmath>

#include "engine/base/Time.h"
#include "engine/scene/Fields.h"

template struct Registered<PlankBehaviour>;
template struct Registered<PSPlankBehaviour>;
template struct Registered<FloatingPlankBehaviour>;
template struct Registered<PSFloatingPlank>;

// --- A plank ---

void PlankBehaviour::Describe(Fields& fields) { fields("_rBody", _rBody); }

void PlankBehaviour::SetState() {
    // Frozen in both ways it needs no body at all. A later call with other flags adds one again.
    if (FreezePosition && FreezeRotation) {
        if (!_rBody) return;
        _rBody->SetConstraints(true, true, true);
        _rBody->Destroy();
        _rBody = nullptr;
        return;
    }
    if (!_rBody) _rBody = Object().GetOrAdd<RigidBody>();
    _rBody->SetKind(BodyKind::Dynamic);
    // At most one flag is set here: a plank held in position can still tip, and one held in
    // rotation can still move.
    _rBody->SetConstraints(FreezePosition, FreezePosition, !FreezePosition && FreezeRotation);
    _rBody->SetMass(Mass);
}

void PlankBehaviour::Reset() {
    Object().SetLocalPosition(vec3(0));
    Object().SetLocalEuler(vec3(0));
    if (_rBody) _rBody->Stop();
}

void PSPlankBehaviour::Describe(Fields& fields) {
    ParameterSet::Describe(fields);
    fields("_plank", _plank);
}

void PSPlankBehaviour::ListKeys(RecordKeys& keys) {
    keys("freezePosition", _plank->FreezePosition);
    keys("freezeRotation", _plank->FreezeRotation);
    keys("mass", _plank->Mass);
}

void PSPlankBehaviour::Configure() {
    // A mass missing from the record reads as 0.
    if (_plank->Mass < 0.01f) _plank->Mass = 1;
    _plank->SetState();
}

// --- One that floats ---

void FloatingPlankBehaviour::Describe(Fields& fields) {
    fields("_mainPart", _mainPart);
    fields("_plankRBody", _plankRBody);
    fields("_plankSpring", _plankSpring);
}

void FloatingPlankBehaviour::UpdateStats() {
    _plankRBody->SetMass(MDF.x);
    _plankSpring->SetSpring(_plankSpring->Distance, MDF.z, MDF.y);
}

void FloatingPlankBehaviour::OnCollisionEntered() {
    ++_collisionCount;
    // While it moves, a new touch only turns it downwards; at rest, just the first of several
    // touching parts starts the wait.
    if (_moving) {
        _collided = true;
    } else if (!std::exchange(_collided, true)) {
        StartRoutine(WaitTillMove());
    }
}

void FloatingPlankBehaviour::OnCollisionExited() {
    // The bike has left only when its last part has. The count is held at 0 if more exits than
    // entries arrive.
    if (_collisionCount-- <= 1) {
        _collisionCount = 0;
        _collided = false;
    }
}

Routine FloatingPlankBehaviour::WaitTillMove() {
    co_await Seconds(WaitTime);
    // The bike may have left during the wait, or an earlier wait may have set the plank moving
    // already.
    if (!_collided || _moving) co_return;
    _allowMovement = _moving = true;
    // The spring may have shifted the plank, so the way down starts from where it is now.
    _yPosition = _mainPart->LocalPosition().y;
    _acceleration = 0;
    _plankRBody->SetKind(BodyKind::Kinematic);
    _plankRBody->SetVelocity(vec2(0));
    _plankSpring->SetEnabled(false);
}

void FloatingPlankBehaviour::OnPhysicsStep() {
    if (!_moving) return;
    if (_collided) {
        // Once it has stopped at the bottom it stays there while the bike is on it.
        if (_allowMovement) Sink(Time::FixedStep);
    } else {
        Rise(Time::FixedStep);
    }
}

// The part of a span that one step covers, at most 1: a step of 0.02 in 1 second gives 0.02, and a
// time of 0 gives 1 instead of a division by zero.
static float Share(float dt, float time) { return dt / std::fmax(time, dt); }

void FloatingPlankBehaviour::Move(float dt) {
    // Positive speed goes down. With a MaxDistance of 2 and a MovingTime of 1, a step of 0.02 at
    // full speed moves it by 0.04.
    _yPosition -= MaxDistance * Share(dt, MovingTime) * _acceleration;
    _mainPart->SetLocalPosition({0, _yPosition, 0});
}

void FloatingPlankBehaviour::Sink(float dt) {
    float step = Share(dt, AccelerationTime);
    _acceleration = _acceleration < 1 ? _acceleration + step : 1;
    Move(dt);
    if (_yPosition > -MaxDistance) return;
    // The next call adds one step back, so the speed falls by one step each time and the plank may
    // come to rest somewhat below MaxDistance.
    _acceleration -= 2 * step;  // it slows down and stops
    if (_acceleration <= 0) _allowMovement = false;
}

void FloatingPlankBehaviour::Rise(float dt) {
    // Left while still sinking, it first slows down and only then turns upwards.
    _acceleration = _acceleration > -1 ? _acceleration - Share(dt, AccelerationTime) : -1;
    Move(dt);
    if (_yPosition < 0) return;
    Float();
    // Comes after Float, since a kinematic body doesn't answer to forces.
    _plankRBody->AddForce({0, UpForce});
}

void FloatingPlankBehaviour::Float() {
    _mainPart->SetLocalPosition(vec3(0));
    _moving = false;
    _plankRBody->SetKind(BodyKind::Dynamic);
    _plankSpring->SetEnabled(true);
}

void FloatingPlankBehaviour::Reset() {
    // A wait still running would otherwise make the plank sink after the reset.
    StopRoutines();
    Float();
    _plankRBody->Object().SetLocalPosition(vec3(0));
    _plankRBody->Object().SetLocalEuler(vec3(0));
    _plankRBody->SetVelocity(vec2(0));
    _allowMovement = _collided = false;
    _collisionCount = 0;
}

void PSFloatingPlank::Describe(Fields& fields) {
    ParameterSet::Describe(fields);
    fields("_floatingPlank", _floatingPlank);
}

void PSFloatingPlank::ListKeys(RecordKeys& keys) {
    keys("waitTime", _floatingPlank->WaitTime);
    keys("maxDistance", _floatingPlank->MaxDistance);
    keys("movingTime", _floatingPlank->MovingTime);
    keys("accelTime", _floatingPlank->AccelerationTime);
    keys("upForce", _floatingPlank->UpForce);
    // The default keeps a record without this key from giving a plank with no mass and a spring
    // with no frequency.
    keys("mdf", _floatingPlank->MDF, vec3(1, 1, 3));
}
