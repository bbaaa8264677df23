#pragma once

#include "engine/physics/Joint.h"
#include "level/IResettable.h"
#include "objects/ObstacleInterface.h"
#include "objects/ParameterSet.h"

// A loose plank, or one that only tips, or one that is part of the scenery.
class PlankBehaviour : public Component, public IResettable {
public:
    float Mass = 1;
    bool FreezePosition = false;
    bool FreezeRotation = false;

    void SetState();
    void Reset() override;
    void Describe(Fields& fields) override;

private:
    Ref<RigidBody> _rBody;  // none: it is fixed
};

class PSPlankBehaviour : public ParameterSet {
public:
    void Describe(Fields& fields) override;

protected:
    void ListKeys(RecordKeys& keys) override;
    void Configure() override;

private:
    Ref<PlankBehaviour> _plank;
};

// Floats, sinks under a bike that stays on it, and pops up once that is gone.
class FloatingPlankBehaviour : public ObstacleInterface, public IResettable {
public:
    float WaitTime = 0;  // seconds until it sinks
    float MaxDistance = 0;
    float MovingTime = 1;        // seconds for the whole way, at full speed
    float AccelerationTime = 1;  // seconds until that is reached
    float UpForce = 0;
    vec3 MDF{1, 1, 3};  // mass of the plank; damping and frequency of what it floats on

    void UpdateStats();
    void Reset() override;

    void Describe(Fields& fields) override;
    void OnPhysicsStep() override;
    void OnCollisionEntered() override;
    void OnCollisionExited() override;

private:
    Routine WaitTillMove();
    void Sink(float dt);
    void Rise(float dt);
    void Move(float dt);
    void Float();

    Ref<SceneObject> _mainPart;
    Ref<RigidBody> _plankRBody;
    Ref<SpringJoint> _plankSpring;
    bool _allowMovement = false;
    bool _collided = false;  // the bike is on it
    bool _moving = false;
    int _collisionCount = 0;
    float _yPosition = 0;
    float _acceleration = 0;  // share of full speed; negative upwards
};

class PSFloatingPlank : public ParameterSet {
public:
    void Describe(Fields& fields) override;

protected:
    void ListKeys(RecordKeys& keys) override;
    void Configure() override { _floatingPlank->UpdateStats(); }

private:
    Ref<FloatingPlankBehaviour> _floatingPlank;
};
