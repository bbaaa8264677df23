#pragma once

#include <string>
#include <utility>
#include <vector>

#include "core/SingletonInstance.h"
#include "data/BoostState.h"
#include "data/LevelEventData.h"

// The boosters used in this race.
class BoostLevelTracker : public SingletonInstance<BoostLevelTracker> {
public:
    void AddUsedBoost(int type);
    int UsedBoosterOnceCount(BoostState::BoostType type) const;
    bool HasUsedAnyBoost() const { return !_boostsUsed.empty(); }
    int UsedBoosterTotalCount() const;
    std::string UsedBoostTypes() const;  // "[1,3]"
    void Reset() { _boostsUsed.clear(); }

    ::LevelEventData LevelEventCache;

private:
    std::vector<std::pair<int, int>> _boostsUsed;  // type and count, in the order of their first use
    bool _firstUseBoosts = false;
};
