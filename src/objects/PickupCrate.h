#pragma once

#include "data/BoostState.h"
#include "objects/ParameterSet.h"

// What a crate holds: coins, or boosters of one type.
class CrateBehaviour : public Component {
public:
    int count = 1;
    bool HasBooster = false;
    BoostState::BoostType boostType = BoostState::BoostType::None;

    void Describe(Fields& fields) override;
};

class PSCrate : public ParameterSet {
public:
    void Describe(Fields& fields) override;
    void OnStart() override;

protected:
    void ListKeys(RecordKeys& keys) override;

private:
    Ref<CrateBehaviour> _crate;
};

// An older crate of coins keeps its number itself. No template has it yet.
class CoinCrateBehaviour : public Component {
public:
    int coinCount = 10;
    void Describe(Fields& fields) override;
};

// Hands the number on to the child "CoinCrate". No template has it yet.
class PSCoinCrate : public Component, public ISaveable {
public:
    void Load(const JsonNode& node) override;
    JsonNode Save() override;
    void OnEnable() override;

private:
    int coinCount = 1;
};
