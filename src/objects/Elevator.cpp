/*
 * Moves a platform along its own up direction once the bike is on it, and changes the gravity of
 * the wheels while they ride. Entering starts a routine that waits and then sets the trip going;
 * the physics steps carry it out, and its end either starts the way back or finishes. One flag
 * covers the whole course from the first wait to the end, another only the moving itself. Reset
 * must run before the first trip, because it finds the point from which the height is measured.
 */
#include "objects/Elevator.h"

#include "bike/BikeControl.h"
#include "data/RaceState.h"
#include "engine/base/Time.h"
#include "engine/scene/Fields.h"

template struct Registered<ElevatorBehaviour>;
template struct Registered<ElevatorCollider>;
template struct Registered<PSElevator>;

void ElevatorBehaviour::Describe(Fields& fields) {
    fields("_rBody", _rBody);
    fields("_hydrolics", _hydrolics);
}

void ElevatorBehaviour::SetWheelGravity(float scale) const {
    Ref<BikeControl> bike = RaceState::playerControl;
    if (!bike) return;
    bike->WheelARbody->SetGravityScale(scale);
    bike->WheelBRbody->SetGravityScale(scale);
}

void ElevatorBehaviour::OnBikeEnter() {
    _onPlank = true;
    // The bike enters with several parts, and may come back during a wait or a trip; neither may
    // start a second routine.
    if (!_startedAction && _goOnce) StartRoutine(Go(false));
}

void ElevatorBehaviour::OnBikeExit() {
    _onPlank = false;
    SetWheelGravity(1);
}

Routine ElevatorBehaviour::Go(bool back) {
    _startedAction = true;
    co_await Seconds(back ? ReverseTime : ActivationTime);
    _goBack = back;
    _yPosition = GoesUp() ? 0 : MaxDistance;
    _inAction = true;
}

void ElevatorBehaviour::OnPhysicsStep() {
    if (!_inAction) return;
    // With a distance of 5, a time of 2 and steps of 0.02, it moves 0.05 a step. A time of 0
    // covers the whole distance in one step instead of dividing by zero.
    float step = MaxDistance * Time::FixedStep / std::max(ElevatorTime, Time::FixedStep);
    // The upper bound is kept from falling below 0, since std::clamp needs its bounds in order.
    _yPosition = std::clamp(_yPosition + (GoesUp() ? step : -step), 0.0f, std::max(MaxDistance, 0.0f));
    _rBody->MoveTo(_elevatorPos + _rBody->Object().DirectionToWorld({0, _yPosition, 0}));
    if (_onPlank) SetWheelGravity(GravityIncrease);
    if (GoesUp() ? _yPosition >= MaxDistance : _yPosition <= 0) EndTrip();
}

void ElevatorBehaviour::EndTrip() {
    _inAction = false;
    SetWheelGravity(1);
    // With a ReverseTime, the platform returns after that wait and can then be used again. Without
    // one it makes a single trip until the next Reset.
    if (ReverseTime > 0 && !_goBack) {
        StartRoutine(Go(true));
        return;
    }
    if (ReverseTime <= 0) _goOnce = false;
    _startedAction = false;
}

void ElevatorBehaviour::OnFrame() {
    if (!_hydrolics) return;
    vec3 scale = _hydrolics->LocalScale();
    float height = _rBody->Object().Position().y - _hydrolics->Position().y;
    // Stretches the piece with the platform's height above it: 3 gives a scale of 2.
    _hydrolics->SetLocalScale({scale.x, height / 1.5f, scale.z});
}

void ElevatorBehaviour::Reset() {
    // A routine still waiting would otherwise start a trip after the restart.
    StopRoutines();
    _inAction = _startedAction = _onPlank = _goBack = false;
    _goOnce = true;
    vec3 rest(0, Reverse ? MaxDistance : 0, 0);
    _rBody->Object().SetLocalPosition(rest);
    // This is the world position of height 0, even if the platform rests at the top: unrotated at
    // y 12 with a distance of 5, it gives 7. The platform must already be at rest when this is
    // read.
    _elevatorPos = _rBody->Object().Position() - _rBody->Object().DirectionToWorld(rest);
    SetWheelGravity(1);
}

void ElevatorCollider::Describe(Fields& fields) { fields("_elevator", _elevator); }

void ElevatorCollider::OnTriggerEnter(Collider& other) {
    if (other.Object().HasTag("bike-part")) _elevator->OnBikeEnter();
}

void ElevatorCollider::OnTriggerExit(Collider& other) {
    if (other.Object().HasTag("bike-part")) _elevator->OnBikeExit();
}

void PSElevator::Describe(Fields& fields) {
    ParameterSet::Describe(fields);
    fields("_elevator", _elevator);
}

// A new direction or distance shows in the platform's resting place only after the next Reset,
// which works it out.
void PSElevator::ListKeys(RecordKeys& keys) {
    keys("reverse", _elevator->Reverse);
    keys("maxDistance", _elevator->MaxDistance);
    keys("activeTime", _elevator->ActivationTime);
    keys("elevTime", _elevator->ElevatorTime);
    keys("grav", _elevator->GravityIncrease);
    keys("reverseTime", _elevator->ReverseTime);
}
