#pragma once

#include <string>
#include <vector>

#include "engine/scene/Fields.h"

// A rank in the list of the season's chests, as the settings describe it.
struct ItemConfig {
    int index = 0;  // of its chest; above 7 there is none
    std::string bgimg;
    std::string icon;
    std::string level;
    std::string Color;
    std::string integral;  // from so many points on
    std::string boxName;
    bool isCompleted = false;  // the chest is unlocked

    void Describe(Fields& fields);
};

// The same with what the player has done with it.
struct RankedRewardViewData : ItemConfig {
    bool hasReceived = false;
};

// The rows of that list, from the highest rank down.
class RankItemManager {
public:
    static void Init();
    static RankedRewardViewData GetItem(int index);  // beyond the end everything is empty
    static int Count() { return static_cast<int>(configs.size()); }

    static inline std::vector<ItemConfig> configs;
};
