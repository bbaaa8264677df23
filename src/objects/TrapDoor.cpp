#include "objects/TrapDoor.h"

#include <cmath>

#include "engine/base/Time.h"
#include "engine/scene/Fields.h"

static const Registered<TrapDoorBehaviour> trapDoor("TrapDoorBehaviour");
static const Registered<PSTrapDoor> trapDoorParameters("PSTrapDoor");
static const Registered<SwingBehaviour> swing("SwingBehaviour");
static const Registered<PSSwing> swingParameters("PSSwing");

// --- The trap door ---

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
    if (angle > 180) angle -= 360;
    angle += (FinishAngle - StartAngle) * Time::Delta / DropTime;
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
    if (std::fabs(_trapDoor->DropTime) < 0.001f) _trapDoor->DropTime = 1;
}

// --- The swing ---

static void Calm(const Ref<SceneObject>& object) {
    Ref<RigidBody> body = object ? object->Get<RigidBody>() : Ref<RigidBody>();
    if (body) body->SetVelocity(vec2(0));
}

void SwingBehaviour::Reset() {
    SceneObject* parent = Object().Parent();
    SceneObject* root = parent ? parent->Parent() : nullptr;
    if (!root) return;
    if (root->Name() == "SwingPlatformHorizontal") {
        for (const char* hinge : {"HingeTopLeft", "HingeTopRight"}) Calm(parent->Find(hinge));
    } else if (root->Name() == "SwingPlatformRadial") {
        Calm(parent);
    } else {
        return;
    }
    Calm(Object());
    Object().SetLocalPosition(swingPosition);
    Object().SetLocalEuler(vec3(0));
}

void PSSwing::Describe(Fields& fields) {
    fields("platformCollider", platformCollider);
    fields("swingBehaviour", swingBehaviour);
}

void PSSwing::Load(const JsonNode& node) {
    if (node.Has("layer")) layer = node["layer"].AsInt();
    if (layer != 0 && platformCollider) platformCollider->Object().SetLayer(layer);
}

JsonNode PSSwing::Save() {
    JsonNode record = JsonNode::Object();
    record.Set("layer", Object().Layer());
    return record;
}
