#pragma once

#include <memory>

#include "engine/base/DateTime.h"
#include "engine/base/JsonNode.h"
#include "online/MultiplayerManager.h"

// Ranked races: locked until there is a server for them. Their sections of the save file are kept as they
// were.
class RankManager {
public:
    static void Init();
    static void GetSundayTime() {}
    static JsonNode Serialize();
    static void Deserialize(const JsonNode& section);

    static std::shared_ptr<RankOpponent> currentOpponent;
    static int rankCount;
    static int winCount;
    static int CurrentLevel;
    static int Integral;
    static int Section;
    static int RaceStart;
    static int BestLevel;
    static bool dailyFirstEnter;
};

class RankRewardManager {
public:
    static JsonNode Serialize() { return _section; }
    static void Deserialize(const JsonNode& section) { _section = section ? section : JsonNode::Object(); }

    static DateTime lastSunday;
    static DateTime LastRefreshTime;

private:
    static JsonNode _section;
};
