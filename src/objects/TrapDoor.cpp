/*
 * Opens two doors as mirror images of each other. OnStartEntered starts the wait of Drop, after
 * which OnFrame turns the doors evenly until FinishAngle. _inProgress keeps further entries from
 * starting a second wait, and Reset stops a running one, which could otherwise open the doors it
 * has just shut.
 */
#include "objects/TrapDoor.h"

#include <cmath>

#include "engine/base/Time.h"
#include "engine/scene/Fields.h"

template struct Registered<TrapDoorBehaviour>;
template struct Registered<PSTrapDoor>;

void TrapDoorBehaviour::Describe(Fields& fields) {
    fields("_leftDoor", _leftDoor);
    fields("_rightDoor", _rightDoor);
}

void TrapDoorBehaviour::OnStartEntered() {
    if (!std::exchange(_inProgress, true)) StartRoutine(Drop());
}

Routine TrapDoorBehaviour::Drop() {
    co_await Seconds(TimeTillDrop);
    _drop = true;
}

void TrapDoorBehaviour::Open(float angle) {
    _leftDoor->SetLocalEuler({0, 0, angle});
    _rightDoor->SetLocalEuler({0, 0, -angle});
}

void TrapDoorBehaviour::OnFrame() {
    if (!_drop || _reachedFinish) return;
    float angle = _leftDoor->LocalEuler().z;
    // Brings 315 back to -45, so that it can be compared with a negative FinishAngle.
    if (angle > 180) angle -= 360;
    angle += (FinishAngle - StartAngle) * Time::Delta / DropTime;
    // Counts on FinishAngle being below StartAngle; otherwise the first frame already ends the
    // turn.
    _reachedFinish = angle < FinishAngle;
    Open(_reachedFinish ? FinishAngle : angle);
}

void TrapDoorBehaviour::Reset() {
    StopRoutines();
    _inProgress = _drop = _reachedFinish = false;
    Open(StartAngle);
}

void PSTrapDoor::Describe(Fields& fields) {
    ParameterSet::Describe(fields);
    fields("_trapDoor", _trapDoor);
}

void PSTrapDoor::ListKeys(RecordKeys& keys) {
    keys("timeTillDrop", _trapDoor->TimeTillDrop);
    keys("dropTime", _trapDoor->DropTime);
    keys("startAngle", _trapDoor->StartAngle);
    keys("finishAngle", _trapDoor->FinishAngle);
}

void PSTrapDoor::Configure() {
    // OnFrame divides by this.
    if (std::fabs(_trapDoor->DropTime) < 0.001f) _trapDoor->DropTime = 1;
}
