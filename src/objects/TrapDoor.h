#pragma once

#include "level/IResettable.h"
#include "objects/ObstacleInterface.h"
#include "objects/ParameterSet.h"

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
