#pragma once

#include "garage/BoostManager.h"
#include "objects/ParameterSet.h"

// What a crate holds: coins, or boosters of one type.
class CrateBehaviour : public Component {
public:
    int count = 1;
    bool HasBooster = false;
    BoostManager::BoostType boostType = BoostManager::BoostType::None;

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
