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

enum class CheckpointGroup {
    None,
    Group_1,
    Group_2,
    Group_3,
    Group_4,
    Group_5,
    Group_6,
    Group_7,
    Group_8,
    Group_9,
    Group_10
};

// A pole that stands on its own. No template has it yet.
class PSCheckpointPole : public ParameterSet {
public:
    CheckpointGroup group = CheckpointGroup::None;

protected:
    void ListKeys(RecordKeys& keys) override;
};
