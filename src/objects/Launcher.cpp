/*
 * Swings a hinged arm up and back by its motor. Both obstacle events go to Start, which lets
 * through the one that UseTrigger selects and ignores it while a launch is under way. Launch then
 * goes through its timed stages and frees the arm for the next one.
 */
#include "objects/Launcher.h"

#include "engine/scene/Fields.h"

template struct Registered<LauncherBehaviour>;
template struct Registered<PSLauncher>;

static constexpr float Strength = 100000;

void LauncherBehaviour::Describe(Fields& fields) {
    fields("_hingeRBody", _hingeRBody);
    fields("_hinge", _hinge);
    fields("_launcherBase", _launcherBase);
}

void LauncherBehaviour::Start(bool byTrigger) {
    if (UseTrigger == byTrigger && !_inAction) StartRoutine(Launch());
}

// With times of 1, 0.5 and 2 the arm waits until 1, swings up until 1.5 and back until 3.5, then
// stops. At a speed of 200 it could turn 100 degrees on the way up, unless MaxAngle ends it
// sooner.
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
    // The motor stays on at speed 0, so that it holds the arm instead of letting it hang loose.
    _hinge->SetMotor(true, 0, Strength);
    _hingeRBody->Stop();
}

void LauncherBehaviour::OnFrame() {
    if (_launcherBase && _launcherBase->Parent())
        _launcherBase->Parent()->SetLocalScale(_hinge->Object().LocalScale() - vec3(0.3f, 0, 2.2f));
    // Brings a changed MaxAngle to the joint, which is why Configure needn't; the test avoids
    // setting the same limits again.
    if (_hinge->UpperLimit != MaxAngle || !_hinge->UseLimits) _hinge->SetLimits(true, 0, MaxAngle);
}

void LauncherBehaviour::Reset() {
    StopRoutines();
    // The stopped Launch can't clear this any more, and Start would refuse from then on.
    _inAction = false;
    StopArm();
    for (SceneObject* part : {&Object(), &_hingeRBody->Object()}) {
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
