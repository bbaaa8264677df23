#pragma once

#include "core/serialization/RecordKeys.h"
#include "engine/base/Action.h"

enum class RewardChestType { None = -1, Star = 0, Level = 1 };

// The chests that stars and finished levels open.
class RewardChestManager {
public:
    static void ListKeys(RecordKeys& keys);
    static bool CanClaim(RewardChestType) { return false; }
    static void SetClaimPanel(RewardChestType type, Action<> callback);

    static inline int StarChest = 0;  // the next one's place in its row
    static inline int LevelChest = 0;
    static inline RewardChestType ClaimType = RewardChestType::None;
    static inline Action<> Claimed;
};
