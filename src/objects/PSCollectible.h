#pragma once

#include <vector>

#include "engine/animation/Animator.h"
#include "objects/ParameterSet.h"

enum class CollectibleType { None, MoneySmall, MoneyLarge };

// Coins with one picture for each racer, the player's first. Of the large one, everybody can see who took it.
class PSCollectible : public ParameterSet {
public:
    void AnimateAndDeactivate(int aiIndex);  // who takes it; -1 is the player
    void Deactivate();                       // an animation has ended

    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnTriggerEnter(Collider& other) override;

protected:
    void ListKeys(RecordKeys& keys) override;

private:
    CollectibleType collectibleType = CollectibleType::None;
    std::vector<Ref<Animator>> animators;
    bool collected = false;
};
