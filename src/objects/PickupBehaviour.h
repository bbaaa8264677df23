#pragma once

#include "engine/animation/Animator.h"
#include "level/ISaveable.h"

// On the part of a pickup that is touched: moves the picture beside it, "Visual", when `PickupManager` takes
// it and counts what it is worth.
class PickupBehaviour : public Component {
public:
    void MarkAsCollected();
    void Reset();

    void OnCreate() override;

private:
    Ref<Animator> animator;
};

// A coin that is worth many.
class CoinX2Behaviour : public Component, public ISaveable {
public:
    int coinAmount = 100;

    void Load(const JsonNode& node) override;
    JsonNode Save() override;
    void Describe(Fields& fields) override;
};
