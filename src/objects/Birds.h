#pragma once

#include "engine/animation/Animator.h"
#include "objects/ParameterSet.h"

enum class BirdGroup {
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

// Sits, and flies away once it is startled.
class BirdBehaviour : public Component {
public:
    BirdGroup group = BirdGroup::None;

    void Activate();
    void Reset();

    void OnCreate() override;

private:
    void Animate();
    void SetSpeed(float speed);

    Ref<Animator> anim;
    Ref<Animator> animWings;
    bool invoke = false;  // is about to fly
};

class PSBird : public ParameterSet {
protected:
    void ListKeys(RecordKeys& keys) override;
};

// Startles the birds of its group, once.
class PSBirdZone : public ParameterSet {
public:
    void Activate();
    void Reset() { visited = false; }

    void OnTriggerEnter(Collider& other) override;

protected:
    void ListKeys(RecordKeys& keys) override;

private:
    BirdGroup group = BirdGroup::None;
    bool visited = false;
};
