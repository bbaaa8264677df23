#pragma once

#include "level/IResettable.h"
#include "objects/ObstacleInterface.h"
#include "objects/ParameterSet.h"

// A block that slides out along its own up axis and back again. Times in seconds.
class RockBlockBehaviour : public ObstacleInterface, public IResettable {
public:
    float MaxDistance = 0;
    float PushTime = 1;
    float PullTime = 1;
    float PushWaitTime = 0;  // before each move out
    float PullWaitTime = 0;  // before each move back
    int PushCount = 0;       // moves out and back; negative: endless
    bool UseStartTrigger = false;
    bool Crusher = false;  // lets go of the bike that it meets on the way out

    void Reset() override;

    void Describe(Fields& fields) override;
    void OnPhysicsStep() override;
    void OnStartEntered() override;
    void OnCollisionEntered() override;

private:
    Routine Push();
    Routine Pull();
    void Move(bool push);
    void EndMove();

    Ref<RigidBody> _rockBlock;
    Ref<Collider> _polygonCollider;  // what crushes
    int _pushCount = 0;
    bool _inAction = false;
    bool _push = false;
    bool _quickStart = false;
    float _axisPosition = 0;
    vec3 _rockPosition{0};  // at rest, in the world
};

class PSRockBlock : public ParameterSet {
public:
    void Describe(Fields& fields) override;

protected:
    void ListKeys(RecordKeys& keys) override;

private:
    Ref<RockBlockBehaviour> _rockBlock;
};
