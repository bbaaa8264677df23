#include "rewards/TimedRewards.h"

#include "app/ServerTime.h"
#include "data/DataManager.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"

static DateTime DateOr(const JsonNode& node, const DateTime& fallback) {
    return DateTime::Parse(node.AsText()).value_or(fallback);
}

// --- Chests ---

int RewardChestManager::StarChest = 0;
int RewardChestManager::LevelChest = 0;
RewardChestType RewardChestManager::ClaimType = RewardChestType::Star;
Action<> RewardChestManager::Claimed;

JsonNode RewardChestManager::Serialize() {
    JsonNode section = JsonNode::Object();
    section.Set("Stars", StarChest);
    section.Set("Level", LevelChest);
    return section;
}

void RewardChestManager::Deserialize(const JsonNode& section) {
    StarChest = section["Stars"].AsInt();
    LevelChest = section["Level"].AsInt();
}

void RewardChestManager::SetClaimPanel(RewardChestType type, Action<> callback) {
    ClaimType = type;
    Claimed = std::move(callback);
}

// --- Daily check-in ---

JsonNode DailyCheckInManager::Serialize() const {
    JsonNode section = JsonNode::Object();
    section.Set("RewardDay", RewardDay);
    section.Set("LastCollect", LastCollect.Format());
    section.Set("NextCollect", NextCollect.Format());
    return section;
}

void DailyCheckInManager::Deserialize(const JsonNode& section) {
    RewardDay = section["RewardDay"].AsInt();
    if (section.Has("LastCollect")) LastCollect = DateOr(section["LastCollect"], ServerTime::LocalNow());
    if (section.Has("NextCollect")) NextCollect = DateOr(section["NextCollect"], ServerTime::LocalNow());
}

// --- Offers ---

int SpecialOfferManager::SpecialOfferId = 1;
long long SpecialOfferManager::SpecialOfferTime = 0;

void SpecialOfferManager::Init() { SpecialOfferId = 1; }

JsonNode SpecialOfferManager::Serialize() {
    JsonNode section = JsonNode::Object();
    section.Set("SpecialOfferId", SpecialOfferId);
    section.Set("SpecialOfferTime", SpecialOfferTime);
    return section;
}

void SpecialOfferManager::Deserialize(const JsonNode& section) {
    SpecialOfferId = section["SpecialOfferId"].AsInt();
    SpecialOfferTime = section["SpecialOfferTime"].AsLong();
}

// --- Subscriber prizes ---

void SubscriptionService::SetDefaults() {
    LastDaily = LastWeekly = ServerTime::LocalNow() - TimeSpan::Hours(24);
}

JsonNode SubscriptionService::Serialize() const {
    JsonNode section = JsonNode::Object();
    section.Set("LastDaily", LastDaily.Format());
    section.Set("LastWeekly", LastWeekly.Format());
    return section;
}

void SubscriptionService::Deserialize(const JsonNode& section) {
    DateTime yesterday = ServerTime::LocalNow() - TimeSpan::Hours(24);
    if (section.Has("LastDaily")) LastDaily = DateOr(section["LastDaily"], yesterday);
    if (section.Has("LastWeekly")) LastWeekly = DateOr(section["LastWeekly"], yesterday);
}

// --- Daily missions ---

void DailyMissionData::Init() {
    for (auto& [key, progress] : taskProgress) progress = 0;
    for (auto& [key, isTaken] : getReward) isTaken = false;
    HasDailyReward = false;
    FinishCount = BubbleCount = 0;
}

bool DailyMissionData::IsRefreshMission() const { return ServerTime::Now() >= NextRefresh; }

void DailyMissionData::RefreshNextTime() {
    LastRefresh = ServerTime::Now();
    NextRefresh = (LastRefresh + TimeSpan::Hours(24)).Date();
    DataManager::Flush();
}

void DailyMissionData::AddMissionProgress(const std::string& key) { ++taskProgress[key]; }

JsonNode DailyMissionData::Serialize() const {
    JsonNode section = JsonNode::Object();
    section.Set("LastRefresh", LastRefresh.Format());
    section.Set("NextRefresh", NextRefresh.Format());
    section.Set("KeyCurFinishCount", FinishCount);
    section.Set("KeyGetDailyReward", HasDailyReward ? "True" : "False");
    section.Set("KeyMissionBubbleCount", BubbleCount);
    return section;
}

void DailyMissionData::Deserialize(const JsonNode& section) {
    if (section.Has("LastRefresh")) LastRefresh = DateOr(section["LastRefresh"], ServerTime::Now());
    if (section.Has("NextRefresh")) NextRefresh = DateOr(section["NextRefresh"], ServerTime::Now());
    if (section.Has("KeyCurFinishCount")) FinishCount = section["KeyCurFinishCount"].AsInt();
    if (section.Has("KeyGetDailyReward")) HasDailyReward = section["KeyGetDailyReward"].AsBool();
    if (section.Has("KeyMissionBubbleCount"))
        BubbleCount = std::max(section["KeyMissionBubbleCount"].AsInt(), 0);
}
