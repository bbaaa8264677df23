#pragma once

#include "level/IResettable.h"
#include "objects/ObstacleInterface.h"
#include "objects/ParameterSet.h"

// A loose thing whose weight the level says.
class PhysicsObjectBehaviour : public Component, public IResettable {
public:
    float Mass = 1;
    float Gravity = 1;
    bool IsTrigger = false;
    bool Deadly = false;

    void UpdateValue();
    void Reset() override;
    void Describe(Fields& fields) override;

private:
    Ref<RigidBody> _rBody;
    Ref<Collider> _collider;
    std::string _originalName;  // of the collider's object, while it is called "StartTrigger"
};

class PSPhysicsObject : public ParameterSet {
public:
    void Describe(Fields& fields) override;

protected:
    void ListKeys(RecordKeys& keys) override;
    void Configure() override { _object->UpdateValue(); }

private:
    Ref<PhysicsObjectBehaviour> _object;
};

// A wheel of planks that turns, whatever hits it.
class WaterWheelBehaviour : public ObstacleInterface, public IResettable {
public:
    float RotationSpeed = 0;  // degrees a second
    float StartRotation = 0;
    bool UseStartTrigger = false;
    int PartCount = 6;

    void UpdateParts(float size);
    void Reset() override;

    void Describe(Fields& fields) override;
    void OnPhysicsStep() override;
    void OnStartEntered() override { _waitForTrigger = false; }

private:
    Ref<RigidBody> _mainPiece;
    std::vector<Ref<SceneObject>> _wheelParts;
    bool _waitForTrigger = false;
};

class PSWaterWheel : public ParameterSet {
public:
    void Describe(Fields& fields) override;

protected:
    void ListKeys(RecordKeys& keys) override;
    void Configure() override;

private:
    Ref<WaterWheelBehaviour> _waterWheel;
    Ref<SceneObject> _mainPiece;
    float _partSize = 1;
};

// Its children pass through each other. No template has it yet.
class IgnoreChildrenCollisions : public Component {
public:
    void OnStart() override;

private:
    bool completed = false;
};
