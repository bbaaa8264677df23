#include "rewards/DailyMissionData.h"

#include "app/ServerTime.h"
#include "data/DataManager.h"

void DailyMissionData::Init() {
    for (auto& [key, progress] : taskProgress) progress = 0;
    for (auto& [key, isTaken] : getReward) isTaken = false;
    HasDailyReward = false;
    FinishCount = BubbleCount = 0;
}

bool DailyMissionData::IsRefreshMission() const { return ServerTime::IsDue(NextRefresh, LastRefresh); }

void DailyMissionData::RefreshNextTime() {
    LastRefresh = ServerTime::Now();
    NextRefresh = (LastRefresh + TimeSpan::Hours(24)).Date();
    DataManager::Flush();
}

void DailyMissionData::AddMissionProgress(const std::string& key) { ++taskProgress[key]; }

void DailyMissionData::ListKeys(RecordKeys& keys) {
    std::string hasReward = HasDailyReward ? "True" : "False";  // only this one is written so
    keys.Date("LastRefresh", LastRefresh, {}, ServerTime::Now());
    keys.Date("NextRefresh", NextRefresh, {}, ServerTime::Now());
    keys("KeyCurFinishCount", FinishCount);
    keys("KeyGetDailyReward", hasReward);
    keys("KeyMissionBubbleCount", BubbleCount);
    HasDailyReward = JsonNode(hasReward).AsBool();
    BubbleCount = std::max(BubbleCount, 0);
}
