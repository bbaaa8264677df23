#pragma once

#include "engine/animation/Animator.h"
#include "objects/ParameterSet.h"

// Falls apart a while after the bike has touched it, and stays broken.
class BarrelBehaviour : public Component {
public:
    float lifeAfterCollision = 5;

    void Reset();

    void Describe(Fields& fields) override;
    void OnCreate() override { Reset(); }
    void OnDisable() override { CancelCalls(); }
    void OnContactBegin(const Contact& contact) override;

private:
    void Explode();

    std::vector<Ref<Animator>> animators;
    std::string animationName = "BarrelShatters";
    bool explosionSetup = false;
};

class PSBarrel : public ParameterSet {
public:
    void Describe(Fields& fields) override;

protected:
    void ListKeys(RecordKeys& keys) override;
    void Configure() override;

private:
    Ref<BarrelBehaviour> barrelBehaviour;
    float mass = 0.1f;
    int layer = 0;  // 0: as the template has it
};
