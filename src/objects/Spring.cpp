#include "objects/Spring.h"

#include <cmath>

#include "engine/base/Time.h"
#include "engine/physics/Contact.h"
#include "engine/scene/Fields.h"

static const Registered<SpringBehaviour> spring("SpringBehaviour");
static const Registered<SpringCollider> springCollider("SpringCollider");
static const Registered<PSSpring> springParameters("PSSpring");
static const Registered<LauncherBehaviour> launcher("LauncherBehaviour");
static const Registered<PSLauncher> launcherParameters("PSLauncher");

// --- The spring ---

void SpringBehaviour::Describe(Fields& fields) {
    fields("_spring", _spring);
    fields("_plankRBody", _plankRBody);
    fields("_springJoint", _springJoint);
}

void SpringBehaviour::SetFrequency(float frequency, bool point) {
    _springJoint->SetSpring(_springJoint->Distance, frequency, _springJoint->Damping);
    _atLowPoint = point;
}

void SpringBehaviour::OnPhysicsStep() {
    if (_plankRBody->Mass != Mass) _plankRBody->SetMass(Mass);
    float height = _plankRBody->Object().Position().y - _spring->Position().y;
    vec3 scale = _spring->LocalScale();
    _spring->SetLocalScale({scale.x, height / 1.5f, scale.z});
    if (!_allowSpring) return;
    if (height <= LowestDistance && !_atLowPoint && height >= _lowestPoint) {
        SetFrequency(HighFrequency, true);
    } else if (height >= _springJoint->Distance && _atLowPoint) {
        SetFrequency(LowFrequency, false);
        _allowSpring = false;
    }
    _lowestPoint = std::fmin(_lowestPoint, height);
}

void SpringBehaviour::Reset() {
    _plankRBody->Object().SetLocalPosition({0, _springJoint->Distance, 0});
    _plankRBody->SetVelocity(vec2(0));
    _plankRBody->SetSpin(0);
    _allowSpring = false;
    _lowestPoint = 200;
    SetFrequency(LowFrequency, false);
}

void SpringCollider::Describe(Fields& fields) { fields("_spring", _spring); }

void SpringCollider::OnContactBegin(const Contact& contact) {
    if (contact.OtherObject && contact.OtherObject->HasTag("bike-part")) _spring->OnCollisionEntered();
}

void PSSpring::Describe(Fields& fields) {
    ParameterSet::Describe(fields);
    fields("_spring", _spring);
}

void PSSpring::ListKeys(RecordKeys& keys) {
    keys("mass", _spring->Mass);
    keys("lowFreq", _spring->LowFrequency);
    keys("highFreq", _spring->HighFrequency);
    keys("lowDist", _spring->LowestDistance);
}

void PSSpring::Configure() {
    if (_spring->Mass < 0.001f) _spring->Mass = 1;
}

// --- The launcher ---

static constexpr float Strength = 100000;

void LauncherBehaviour::Describe(Fields& fields) {
    fields("_hingeRBody", _hingeRBody);
    fields("_hinge", _hinge);
    fields("_launcherBase", _launcherBase);
}

void LauncherBehaviour::Start(bool byTrigger) {
    if (UseTrigger == byTrigger && !_inAction) StartRoutine(Launch());
}

Routine LauncherBehaviour::Launch() {
    _inAction = true;
    co_await Seconds(LaunchWaitTime);
    _hinge->SetMotor(true, LaunchSpeed, Strength);
    co_await Seconds(LaunchRetractTime);
    _hinge->SetMotor(true, -LaunchSpeed, Strength);
    co_await Seconds(LaunchResetTime);
    StopArm();
    _inAction = false;
}

void LauncherBehaviour::StopArm() {
    _hinge->SetMotor(true, 0, Strength);
    _hingeRBody->SetVelocity(vec2(0));
    _hingeRBody->SetSpin(0);
}

void LauncherBehaviour::OnFrame() {
    if (_launcherBase && _launcherBase->Parent())
        _launcherBase->Parent()->SetLocalScale(_hinge->Object().LocalScale() - vec3(0.3f, 0, 2.2f));
    if (_hinge->UpperLimit != MaxAngle || !_hinge->UseLimits) _hinge->SetLimits(true, 0, MaxAngle);
    if (!_inAction || std::fabs(Time::Scale) >= 0.1f) return;
    _inAction = false;  // a restart or a pause ends it
    StopRoutines();
}

void LauncherBehaviour::Reset() {
    StopRoutines();
    _inAction = false;
    StopArm();
    for (SceneObject* part : {&Object(), &_hinge->Object()}) {
        part->SetLocalPosition(vec3(0));
        part->SetLocalEuler(vec3(0));
    }
}

void PSLauncher::Describe(Fields& fields) {
    ParameterSet::Describe(fields);
    fields("_launcher", _launcher);
    fields("_trigger", _trigger);
}

void PSLauncher::ListKeys(RecordKeys& keys) {
    keys("launchTime", _launcher->LaunchWaitTime);
    keys("launchRetract", _launcher->LaunchRetractTime);
    keys("launchReset", _launcher->LaunchResetTime);
    keys("launchSpeed", _launcher->LaunchSpeed);
    keys("maxAngle", _launcher->MaxAngle);
    keys("useTrigger", _launcher->UseTrigger);
}

void PSLauncher::Configure() {
    if (_trigger) _trigger->SetEnabled(_launcher->UseTrigger);
}
