/*
 * Turns blades about their z axis frame by frame and kills the rider on contact. The saw only
 * spins. The axe keeps a current speed apart from its set speed, so that it can slow down, rest
 * and swing back between two limits. Its Reset loads the running state from the settings, so
 * changed settings for the start angle, deadliness, count or trigger take effect only after a
 * Reset. The parameter sets bind record keys straight to the fields of their blade.
 */
#include "objects/Blades.h"

#include <cmath>

#include "engine/base/Time.h"
#include "engine/scene/Fields.h"
#include "objects/BikeParts.h"

// An explicit instantiation emits the template's members for these types although nothing else
// here uses them.
template struct Registered<SawBehaviour>;
template struct Registered<PSSaw>;
template struct Registered<AxeBehaviour>;
template struct Registered<PSAxe>;

static void Turn(SceneObject& piece, float degrees) {
    piece.SetLocalEuler(piece.LocalEuler() + vec3(0, 0, degrees));
}

// --- The saw ---

void SawBehaviour::Describe(Fields& fields) { fields("_mainPiece", _mainPiece); }

void SawBehaviour::OnFrame() { Turn(*_mainPiece, RotationSpeed * Time::Delta); }

void SawBehaviour::OnCollisionEntered() { KillRider(); }

void SawBehaviour::Reset() { _mainPiece->SetLocalEuler(vec3(0)); }

void PSSaw::Describe(Fields& fields) {
    ParameterSet::Describe(fields);
    fields("_saw", _saw);
}

void PSSaw::ListKeys(RecordKeys& keys) { keys("rotationSpeed", _saw->RotationSpeed); }

// --- The axe ---

void AxeBehaviour::Describe(Fields& fields) { fields("_mainPiece", _mainPiece); }

void AxeBehaviour::OnFrame() {
    // A count of 0 means that the turns are used up; a negative count moves away from 0 and so is
    // endless. A zero Delta has to stop here too, because TurnBack would divide 0 by 0 if
    // ReverseTime were 0.
    if (!_inAction || _iterationCount == 0 || _waitForTrigger || Time::Delta <= 0) return;
    Turn(*_mainPiece, _currentSpeed * Time::Delta);
    // TurnBack divides by the set speed, so 0 must not reach it.
    if (!UseLimits || RotationSpeed == 0) return;
    float angle = DeltaDegrees(0, _mainPiece->LocalEuler().z);
    if (angle < Limits.x) TurnBack(false);
    if (angle > Limits.y && _inAction) TurnBack(true);
}

// Beyond its limit it slows down and comes back. A reversal counts as its speed passes zero.
void AxeBehaviour::TurnBack(bool atUpper) {
    float from = std::abs(RotationSpeed) * (atUpper ? 1.0f : -1.0f);
    // The share is how much of the reversal is done: 0 at full speed outwards, 0.5 at standstill,
    // 1 at full speed back. With speed 90, ReverseTime 1 and a Delta of 0.02, the first call at
    // the upper limit gives 0.02 and a speed of 86.4. A ReverseTime of 0 adds a whole 1, which
    // reverses at once.
    float share = (_currentSpeed - from) / (-2 * from) + Time::Delta / std::max(ReverseTime, Time::Delta);
    // Remembering the side makes each reversal count once, although this runs on every frame spent
    // beyond the limit. After a rest the speed is 0 and the side is already noted, so the axe
    // speeds up again and doesn't rest twice.
    if (share > 0.5f && _wasAtUpper != atUpper) {
        _wasAtUpper = atUpper;
        if (WaitTime > 0) {
            _currentSpeed = 0;
            StartRoutine(Wait());
            return;
        }
        --_iterationCount;
    }
    _currentSpeed = Lerp(from, -from, share);
}

// The turn is counted after the rest. If that brings the count to 0, the axe stays where it
// rested, since OnFrame then returns early.
Routine AxeBehaviour::Wait() {
    _inAction = false;
    co_await Seconds(WaitTime);
    --_iterationCount;
    _inAction = true;
}

void AxeBehaviour::OnStartEntered() { _waitForTrigger = false; }

void AxeBehaviour::OnCollisionEntered() { KillRider(); }

void AxeBehaviour::Reset() {
    // A Wait left over from the last attempt would otherwise take one off the fresh count.
    StopRoutines();
    vec3 angles = _mainPiece->LocalEuler();
    _mainPiece->SetLocalEuler({angles.x, angles.y, StartRotation});
    _mainPiece->Get<Collider>()->SetEnabled(Deadly);  // the rider's head dies of whatever it touches
    _iterationCount = IterationCount;
    _currentSpeed = RotationSpeed;
    _wasAtUpper = RotationSpeed < 0;  // it sets out downwards
    _inAction = true;
    _waitForTrigger = UseStartTrigger;
}

void PSAxe::Describe(Fields& fields) {
    ParameterSet::Describe(fields);
    fields("_axe", _axe);
}

void PSAxe::ListKeys(RecordKeys& keys) {
    keys("rotationSpeed", _axe->RotationSpeed);
    keys("deadly", _axe->Deadly);
    keys("startRotation", _axe->StartRotation);
    keys("useAngles", _axe->UseLimits);
    keys("reverse", _axe->ReverseTime);
    keys("limits", _axe->Limits);
    keys("iteration", _axe->IterationCount);
    keys("waitTime", _axe->WaitTime);
    keys("useTrigger", _axe->UseStartTrigger);
}

// A count of 0 would keep the axe from moving at all, so it is made endless. This has to happen
// before Reset copies the count.
void PSAxe::Configure() {
    if (_axe->IterationCount == 0) _axe->IterationCount = -1;
}
