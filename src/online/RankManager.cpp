#include "online/RankManager.h"

std::shared_ptr<RankOpponent> RankManager::currentOpponent;
int RankManager::rankCount = 0;
int RankManager::winCount = 0;
int RankManager::CurrentLevel = 1;
int RankManager::Integral = 0;
int RankManager::Section = 1;
int RankManager::RaceStart = 4;
int RankManager::BestLevel = 1;
bool RankManager::dailyFirstEnter = false;
DateTime RankRewardManager::lastSunday;
DateTime RankRewardManager::LastRefreshTime;
JsonNode RankRewardManager::_section = JsonNode::Object();

void RankManager::Init() {
    rankCount = winCount = Integral = 0;
    CurrentLevel = Section = BestLevel = 1;
    RaceStart = 4;
}

JsonNode RankManager::Serialize() {
    JsonNode section = JsonNode::Object();
    section.Set("rankCount", rankCount);
    section.Set("winCount", winCount);
    section.Set("CurrentLevel", CurrentLevel);
    section.Set("Integral", Integral);
    section.Set("Section", Section);
    section.Set("RaceStart", RaceStart);
    section.Set("BestLevel", BestLevel);
    section.Set("DailyFirstEnter", dailyFirstEnter);
    return section;
}

void RankManager::Deserialize(const JsonNode& section) {
    rankCount = section["rankCount"].AsInt();
    winCount = section["winCount"].AsInt();
    CurrentLevel = section["CurrentLevel"].AsInt();
    Integral = section["Integral"].AsInt();
    Section = section["Section"].AsInt();
    RaceStart = section["RaceStart"].AsInt();
    BestLevel = section["BestLevel"].AsInt();
    dailyFirstEnter = section["DailyFirstEnter"].AsBool();
}
