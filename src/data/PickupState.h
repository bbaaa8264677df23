#pragma once

#include <vector>

#include "data/CheckPointData.h"

// What the rider has collected in this race. The `PickupManager` holds the rules.
class PickupState {
public:
    static inline int CoinsCollected = 0;
    static inline std::vector<OpenedCrate> Crates;
    static inline int LandingBonuses = 0;
    static inline int StuntBonuses = 0;
    static inline bool RepeatedBonusLevel = false;  // the finished level gives no stars any more
};
