/*
 * Declares the coins and their parameter set. Between a pickup and the next Reset the coins stay
 * spent, with their collider off.
 */
#pragma once

#include "engine/animation/Animator.h"
#include "level/IResettable.h"
#include "objects/ParameterSet.h"

// Coins that whatever touches them sets free, but for barrels.
class MoneyBehaviour : public Component, public IResettable {
public:
    int Amount = 1;

    // Doesn't look at exploded itself: a second call before Reset would add Amount again.
    void Explode();
    void Reset() override;

    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnTriggerEnter(Collider& other) override;

private:
    void SetCollider(bool isOn);

    std::vector<Ref<Animator>> animators;
    // Played by Reset; triggerName is set at the pickup.
    std::string animationName = "Idle";
    std::string triggerName = "Collect";
    bool exploded = false;
};

class PSMoney : public ParameterSet {
public:
    void Describe(Fields& fields) override;

protected:
    void ListKeys(RecordKeys& keys) override;
    void Configure() override;

private:
    Ref<MoneyBehaviour> moneyBehaviour;
    int layer = 0;  // 0: as the template has it
};
