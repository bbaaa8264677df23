#pragma once

#include <vector>

#include "core/serialization/RecordKeys.h"
#include "engine/base/DateTime.h"
#include "engine/scene/EnumNames.h"

enum class RankRewardType {
    Coins = 1,
    BikeRecord = 2,
    FreeTrickets = 3,
    Shield = 4,
    Nitro = 5,
    Trickets = 6
};

struct RewardItem {
    RankRewardType itemType = RankRewardType::Coins;
    int Amount = 0;
};

// The chests of a season of ranked races.
class RankRewardManager {
public:
    static void ListKeys(RecordKeys& keys) { keys.All(_section); }

    static inline std::vector<RewardItem> currentReward;  // of the chest that is being opened
    static inline DateTime lastSunday;
    static inline DateTime LastRefreshTime;

private:
    static inline JsonNode _section = JsonNode::Object();
};
