#pragma once

#include <map>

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

// How the boosters stand. The `BoostManager` holds their rules.
class BoostState {
public:
    enum class BoostType { None, Nitro, Revive, Invincibility };

    static bool CheckIfBoostActive(BoostType type) { return GetBoost(type).Activated; }
    static bool CheckIfBoostAvailable(BoostType type) { return GetBoost(type).Count > 0; }
    static bool CheckIfBoostUsedInLevel(BoostType type) { return GetBoost(type).UsedInLevel; }
    static bool IsFirstUseOfItem() { return _firstUseItem; }
    static Boost& GetBoost(BoostType type) { return _boosts.at(static_cast<int>(type)); }

protected:
    static inline std::map<int, Boost> _boosts;
    static inline bool _firstUseItem = false;  // a booster was used for the first time in this level
};
