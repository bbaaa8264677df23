/*
 * Names the saved values of the timed rewards and holds the small state changes around them. Each
 * ListKeys ties a key to a field, and RecordKeys does the transfer. Daily missions have the most
 * logic: IsRefreshMission compares the server clock with NextRefresh, RefreshNextTime moves that
 * on and saves, and Init clears the progress.
 */
#include "rewards/TimedRewards.h"

#include "app/ServerTime.h"
#include "data/DataManager.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"

// --- Chests ---

void RewardChestManager::ListKeys(RecordKeys& keys) {
    keys("Stars", StarChest);
    keys("Level", LevelChest);
}

// There is one type and one callback for all chests, so a second call replaces the first.
void RewardChestManager::SetClaimPanel(RewardChestType type, Action<> callback) {
    ClaimType = type;
    Claimed = std::move(callback);
}

// --- Daily check-in ---

void DailyCheckInManager::ListKeys(RecordKeys& keys) {
    keys("RewardDay", RewardDay);
    keys.Date("LastCollect", LastCollect, {}, ServerTime::LocalNow());
    keys.Date("NextCollect", NextCollect, {}, ServerTime::LocalNow());
}

// --- Offers ---

void SpecialOfferManager::Init() {
    SpecialOfferId = 1;
    SpecialOfferTime = 0;
}

void SpecialOfferManager::ListKeys(RecordKeys& keys) {
    keys("SpecialOfferId", SpecialOfferId);
    keys("SpecialOfferTime", SpecialOfferTime);
}

// --- Subscriber prizes ---

void SubscriptionService::SetDefaults() {
    LastDaily = LastWeekly = ServerTime::LocalNow() - TimeSpan::Hours(24);
}

void SubscriptionService::ListKeys(RecordKeys& keys) {
    DateTime yesterday = ServerTime::LocalNow() - TimeSpan::Hours(24);
    keys.Date("LastDaily", LastDaily, yesterday);
    keys.Date("LastWeekly", LastWeekly, yesterday);
}

// --- Daily missions ---

void DailyMissionData::Init() {
    // Zeroes the values but keeps the keys, so the known missions stay listed. The refresh dates
    // aren't touched.
    for (auto& [key, progress] : taskProgress) progress = 0;
    for (auto& [key, isTaken] : getReward) isTaken = false;
    HasDailyReward = false;
    FinishCount = BubbleCount = 0;
}

bool DailyMissionData::IsRefreshMission() const { return ServerTime::Now() >= NextRefresh; }

void DailyMissionData::RefreshNextTime() {
    LastRefresh = ServerTime::Now();
    // Comes out as the next midnight, not a full day later: refreshed on 3 May at 18:40, it is 4
    // May 00:00.
    NextRefresh = (LastRefresh + TimeSpan::Hours(24)).Date();
    DataManager::Flush();
}

// A mission without an entry gets one at 0 first, so its first call leaves 1.
void DailyMissionData::AddMissionProgress(const std::string& key) { ++taskProgress[key]; }

void DailyMissionData::ListKeys(RecordKeys& keys) {
    std::string hasReward = HasDailyReward ? "True" : "False";  // only this one is written so
    // These dates go by Now, while those of the check-in go by LocalNow.
    keys.Date("LastRefresh", LastRefresh, {}, ServerTime::Now());
    keys.Date("NextRefresh", NextRefresh, {}, ServerTime::Now());
    keys("KeyCurFinishCount", FinishCount);
    keys("KeyGetDailyReward", hasReward);
    keys("KeyMissionBubbleCount", BubbleCount);
    // Has to follow the key call above, which may have replaced the text.
    HasDailyReward = JsonNode(hasReward).AsBool();
    BubbleCount = std::max(BubbleCount, 0);
}
