#pragma once

#include <map>
#include <string>
#include <utility>
#include <vector>

#include "core/SingletonInstance.h"
#include "data/LevelEventData.h"
#include "engine/base/JsonNode.h"

// One kind of booster, and how it stands in this race.
struct Boost {
    int Count = 0;           // how many the player owns
    float Amount = 0;        // what is left of its charge
    float DefaultValue = 0;  // its full charge
    bool Activated = false;
    int UnlocksAfter = 0;  // a chapter
    bool Bought = false;   // unlocked, whatever the chapter
    bool UsedInLevel = false;
    int FirstUse = 0;  // 0: never used; 1: in the level of its first use; 2: later
};

// The boosters that the player carries from race to race: nitro, a second life and a shield.
class BoostManager {
public:
    enum class BoostType { None, Nitro, Revive, Invincibility };

    static void InitBoosts();
    static bool IsTutorial();  // a chapter that teaches its booster gives it away

    static void ActivateBoost(BoostType type);
    static void DeactivateBoosts();
    static void DeactivateBoost(BoostType type);
    static void AddBoost(BoostType type, int count, bool unlock);
    static void ResetBoost(BoostType type);
    static void ResetAllBoosts();
    static void CompletedLevel() { _finishedLevel = true; }

    static bool CheckIfBoostActive(BoostType type) { return GetBoost(type).Activated; }
    static bool CheckIfBoostAvailable(BoostType type) { return GetBoost(type).Count > 0; }
    static bool CheckIfBoostUnlocked(BoostType type);
    static bool CheckIfBoostUsedInLevel(BoostType type) { return GetBoost(type).UsedInLevel; }
    static Boost& GetBoost(BoostType type) { return _boosts.at(static_cast<int>(type)); }
    static bool IsFirstUseOfItem() { return _firstUseItem; }

    static void Load(const JsonNode& section);
    static JsonNode Save();

private:
    static void SetBikeFlag(BoostType type, bool active);
    static void CountFirstUse(Boost& boost, bool sameLevel);

    static std::map<int, Boost> _boosts;
    static std::string _currentLevelId;
    static bool _finishedLevel;
    static bool _firstUseItem;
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
