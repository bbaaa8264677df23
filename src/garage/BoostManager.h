#pragma once

#include <map>
#include <string>
#include <utility>
#include <vector>

#include "core/SingletonInstance.h"
#include "core/serialization/RecordKeys.h"
#include "data/LevelEventData.h"
#include "garage/BoostState.h"

// The boosters that the player carries from race to race: nitro, a second life and a shield.
class BoostManager : public BoostState {
public:
    static void InitBoosts();
    static bool IsTutorial();  // a chapter that teaches its booster gives it away

    static void ActivateBoost(BoostType type);
    static void DeactivateBoosts();
    static void DeactivateBoost(BoostType type);
    static void AddBoost(BoostType type, int count, bool unlock);
    static void ResetBoost(BoostType type);
    static void ResetAllBoosts();
    static void CompletedLevel() { _finishedLevel = true; }

    static bool CheckIfBoostUnlocked(BoostType type);
    static bool IsFirstUseOfItem() { return _firstUseItem; }

    static void ListKeys(RecordKeys& keys);

private:
    static void SetBikeFlag(BoostType type, bool active);
    static void CountFirstUse(Boost& boost, bool sameLevel);

    static inline std::string _currentLevelId;
    static inline bool _finishedLevel = false;
    static inline bool _firstUseItem = false;
};

// The boosters used in this race, for the reports.
class BoostLevelTracker : public SingletonInstance<BoostLevelTracker> {
public:
    void AddUsedBoost(int type);
    int UsedBoosterOnceCount(BoostManager::BoostType type) const;
    bool HasUsedAnyBoost() const { return !_boostsUsed.empty(); }
    int UsedBoosterTotalCount() const;
    std::string UsedBoostTypes() const;  // "[1,3]"
    void Reset() { _boostsUsed.clear(); }

    ::LevelEventData LevelEventCache;

private:
    std::vector<std::pair<int, int>> _boostsUsed;  // type and count, in the order of their first use
    bool _firstUseBoosts = false;
};
