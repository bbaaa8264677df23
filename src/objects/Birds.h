#pragma once

#include "engine/animation/Animator.h"
#include "objects/ParameterSet.h"

// Sits, and flies away once it is startled.
class BirdBehaviour : public Component {
public:
    int group = 0;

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
    int group = 0;
    bool visited = false;
};
