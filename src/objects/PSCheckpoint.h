#pragma once

#include "engine/animation/Animator.h"
#include "level/IResettable.h"
#include "objects/ParameterSet.h"

// Rises as the rider passes.
class CheckpointPoleBehaviour : public Component {
public:
    void Activate();
    void Deactivate();

    void Describe(Fields& fields) override;

private:
    Ref<Animator> _animator;
};

// A place on the course where the rider comes back to.
class PSCheckpoint : public ParameterSet, public IResettable {
public:
    int Id = 0;

    void Activate();
    void Reset() override;  // the pole only goes down when the clock restarts, too

    void Describe(Fields& fields) override;
    void OnTriggerEnter(Collider& other) override;

protected:
    void ListKeys(RecordKeys& keys) override;

private:
    bool _visited = false;
    Ref<CheckpointPoleBehaviour> _pole;
};

// A pole that stands on its own. No template has it yet.
class PSCheckpointPole : public ParameterSet {
public:
    int group = 0;

protected:
    void ListKeys(RecordKeys& keys) override;
};
