/*
 * Slides a block out and back in a cycle. Push and Pull wait and then call Move, OnPhysicsStep
 * carries the block along, and EndMove starts the opposite wait while moves are left. Reset must
 * run before the first move, as it stores the resting place and the count.
 */
#include "objects/RockBlock.h"

#include "engine/base/Time.h"
#include "engine/physics/RigidBody.h"
#include "engine/scene/Fields.h"
#include "objects/HeavyBlow.h"

template struct Registered<RockBlockBehaviour>;
template struct Registered<PSRockBlock>;

void RockBlockBehaviour::Describe(Fields& fields) {
    fields("_rockBlock", _rockBlock);
    fields("_polygonCollider", _polygonCollider);
}

void RockBlockBehaviour::OnPhysicsStep() {
    if (!_inAction) return;
    // A time of 0, as from a missing key, would divide by zero; this way the move takes a single
    // step. With a distance of 3 in 1.5 seconds, a step of 0.02 moves it by 0.04.
    float time = std::max(_push ? PushTime : PullTime, Time::FixedStep);
    _axisPosition += (_push ? 1.0f : -1.0f) * MaxDistance * Time::FixedStep / time;
    bool isOver = _push ? _axisPosition >= MaxDistance : _axisPosition <= 0;
    // The last step may overshoot, so the end is set exactly and no error builds up over many
    // rounds.
    if (isOver) _axisPosition = _push ? MaxDistance : 0;
    _rockBlock->MoveTo(_rockPosition + _rockBlock->Object().DirectionToWorld({0, _axisPosition, 0}));
    if (isOver) EndMove();
}

void RockBlockBehaviour::EndMove() {
    _inAction = false;
    // Only the end of the way out strikes, at a point 1 above the block's origin along its own
    // axis.
    if (_push)
        if (Ref<HeavyBlow> blow = _rockBlock->Get<HeavyBlow>())
            blow->Strike(vec2(_rockBlock->Object().ToWorld({0, 1, 0})));
    if (_pushCount != 0) StartRoutine(_push ? Pull() : Push());
}

Routine RockBlockBehaviour::Push() {
    co_await Seconds(PushWaitTime);
    Move(true);
}

Routine RockBlockBehaviour::Pull() {
    // OnCollisionEntered may have turned it off on the way out.
    if (Crusher) _polygonCollider->SetEnabled(true);
    co_await Seconds(PullWaitTime);
    Move(false);
}

void RockBlockBehaviour::Move(bool push) {
    _push = push;
    _inAction = true;
    // Out and back count separately: 2 is one full round, and a negative count never runs down.
    if (_pushCount > 0) --_pushCount;
}

void RockBlockBehaviour::OnStartEntered() {
    if (!UseStartTrigger || std::exchange(_quickStart, true)) return;
    // The trigger works once until the next Reset, and this first move neither waits nor counts.
    _push = _inAction = true;
}

void RockBlockBehaviour::OnCollisionEntered() {
    if (Crusher && _inAction && _push) _polygonCollider->SetEnabled(false);
}

void RockBlockBehaviour::Reset() {
    StopRoutines();
    // The block must be back in place before its world position is taken as the resting place.
    _rockBlock->Object().SetLocalPosition(vec3(0));
    _rockPosition = _rockBlock->Object().Position();
    _pushCount = PushCount;
    _axisPosition = 0;
    _quickStart = _inAction = _push = false;
    if (Crusher) _polygonCollider->SetEnabled(true);
    if (!UseStartTrigger) StartRoutine(Push());
}

void PSRockBlock::Describe(Fields& fields) {
    ParameterSet::Describe(fields);
    fields("_rockBlock", _rockBlock);
}

void PSRockBlock::ListKeys(RecordKeys& keys) {
    keys("maxDistance", _rockBlock->MaxDistance);
    keys("pushTime", _rockBlock->PushTime);
    keys("pullTime", _rockBlock->PullTime);
    keys("pushWait", _rockBlock->PushWaitTime);
    keys("pullWait", _rockBlock->PullWaitTime);
    keys("pushCount", _rockBlock->PushCount);
    keys("useTrigger", _rockBlock->UseStartTrigger);
    keys("crusher", _rockBlock->Crusher);
}
