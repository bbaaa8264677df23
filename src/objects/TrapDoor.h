#pragma once

#include "objects/ObstacleInterface.h"
#include "objects/ParameterSet.h"
#include "race/IResettable.h"

// Two doors in the road that open a moment after the bike has come. Angles are those of the left one.
class TrapDoorBehaviour : public ObstacleInterface, public IResettable {
public:
    float TimeTillDrop = 0;  // seconds
    float DropTime = 1;      // seconds
    float StartAngle = 0;
    float FinishAngle = -90;

    void Reset() override;

    void Describe(Fields& fields) override;
    void OnFrame() override;
    void OnStartEntered() override;

private:
    Routine Drop();
    void Open(float angle);

    Ref<SceneObject> _leftDoor;
    Ref<SceneObject> _rightDoor;
    bool _drop = false;
    bool _reachedFinish = false;
    bool _inProgress = false;
};

class PSTrapDoor : public ParameterSet {
public:
    void Describe(Fields& fields) override;

protected:
    void ListKeys(RecordKeys& keys) override;
    void Configure() override;

private:
    Ref<TrapDoorBehaviour> _trapDoor;
};

// A platform on ropes or rods. It hangs below the hinges of its template, whose name says how.
class SwingBehaviour : public Component {
public:
    void Reset();
    void OnCreate() override { swingPosition = Object().LocalPosition(); }

private:
    vec3 swingPosition{0};
};

class PSSwing : public Component, public ISaveable {
public:
    void Load(const JsonNode& node) override;
    JsonNode Save() override;
    void Describe(Fields& fields) override;

private:
    int layer = 0;  // 0: as the template has it
    Ref<Collider> platformCollider;
    Ref<SwingBehaviour> swingBehaviour;
};
