/*
 * Declares a sprung plank, the component that draws a rope to it, and the parameter set through
 * which a level record tunes both.
 */
#pragma once

#include "engine/physics/Joint.h"
#include "level/IResettable.h"
#include "objects/ParameterSet.h"

// A plank that hangs on two springy ropes.
class AirBridgeBehaviour : public Component, public IResettable {
public:
    // Change the mass, frequencies and distances here and not on the body or joints: OnPhysicsStep
    // overwrites those from these fields.
    float Mass = 1;
    float FrequencyL = 0;
    float FrequencyR = 0;
    float DistanceL = 0;
    float DistanceR = 0;
    // Degrees around z, applied by Reset and not by the physics step.
    float DefaultRotation = 0;

    void Reset() override;
    void Describe(Fields& fields) override;
    void OnPhysicsStep() override;

private:
    Ref<RigidBody> _plankRBody;
    Ref<SpringJoint> _springJointL;
    Ref<SpringJoint> _springJointR;
};

// Stretches the picture of a rope, one unit long, down to the plank.
class AirBridgeConnector : public Component {
public:
    void Describe(Fields& fields) override;
    void OnFrame() override;

private:
    // Its ConnectedAnchor, read in the space of _plank, says where the rope ends.
    Ref<SpringJoint> _target;
    Ref<SceneObject> _plank;
    Ref<SceneObject> _rope;
};

class PSAirBridge : public ParameterSet {
public:
    void Describe(Fields& fields) override;

protected:
    void ListKeys(RecordKeys& keys) override;
    void Configure() override;

private:
    Ref<AirBridgeBehaviour> _airBridge;
    Ref<SpringJoint> _ropeL;
    Ref<SpringJoint> _ropeR;
};
