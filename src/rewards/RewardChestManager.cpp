#include "rewards/RewardChestManager.h"

void RewardChestManager::ListKeys(RecordKeys& keys) {
    keys("Stars", StarChest);
    keys("Level", LevelChest);
}

void RewardChestManager::SetClaimPanel(RewardChestType type, Action<> callback) {
    ClaimType = type;
    Claimed = std::move(callback);
}
