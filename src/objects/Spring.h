#pragma once

#include "engine/physics/Joint.h"
#include "level/IResettable.h"
#include "objects/ObstacleInterface.h"
#include "objects/ParameterSet.h"

// A plank on a coil: soft while the bike presses it down, stiff as soon as it is down far enough.
class SpringBehaviour : public ObstacleInterface, public IResettable {
public:
    float Mass = 1;
    float LowFrequency = 0;
    float HighFrequency = 0;
    float LowestDistance = 0;  // of the plank over the foot of the coil

    void SetFrequency(float frequency, bool point);
    void Reset() override;

    void Describe(Fields& fields) override;
    void OnPhysicsStep() override;
    void OnCollisionEntered() override { _allowSpring = true; }

private:
    Ref<SceneObject> _spring;  // the coil, 1.5 units tall
    Ref<RigidBody> _plankRBody;
    Ref<SpringJoint> _springJoint;
    float _lowestPoint = 200;
    bool _atLowPoint = false;
    bool _allowSpring = false;
};

// On the plank.
class SpringCollider : public Component {
public:
    void Describe(Fields& fields) override;
    void OnContactBegin(const Contact& contact) override;

private:
    Ref<SpringBehaviour> _spring;
};

class PSSpring : public ParameterSet {
public:
    void Describe(Fields& fields) override;

protected:
    void ListKeys(RecordKeys& keys) override;
    void Configure() override;

private:
    Ref<SpringBehaviour> _spring;
};
