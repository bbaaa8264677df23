/*
 * Declares the arm, which takes its orders through the events of ObstacleInterface, and the
 * parameter set that fills its times, speed and limit.
 */
#pragma once

#include "engine/physics/Joint.h"
#include "level/IResettable.h"
#include "objects/ObstacleInterface.h"
#include "objects/ParameterSet.h"

// An arm that swings up under the bike, and back.
class LauncherBehaviour : public ObstacleInterface, public IResettable {
public:
    float LaunchWaitTime = 0;  // seconds
    // Seconds the arm swings up before it turns back.
    float LaunchRetractTime = 0;
    // Seconds it swings back before it stops and can be launched again.
    float LaunchResetTime = 0;
    float LaunchSpeed = 0;  // degrees a second
    float MaxAngle = 0;
    // True: the start trigger launches it; false: touching the arm does.
    bool UseTrigger = false;

    void Reset() override;

    void Describe(Fields& fields) override;
    void OnFrame() override;
    void OnStartEntered() override { Start(true); }
    void OnCollisionEntered() override { Start(false); }

private:
    void Start(bool byTrigger);
    Routine Launch();
    void StopArm();

    Ref<RigidBody> _hingeRBody;
    Ref<HingeJoint> _hinge;
    Ref<SceneObject> _launcherBase;
    bool _inAction = false;
};

class PSLauncher : public ParameterSet {
public:
    void Describe(Fields& fields) override;

protected:
    void ListKeys(RecordKeys& keys) override;
    void Configure() override;

private:
    Ref<LauncherBehaviour> _launcher;
    Ref<Collider> _trigger;
};
