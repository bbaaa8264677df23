#pragma once

#include <memory>

#include "core/serialization/RecordKeys.h"
#include "engine/base/DateTime.h"
#include "online/MultiplayerManager.h"

// Ranked races: locked until there is a server for them. Their sections of the save file are kept as they
// were.
class RankManager {
public:
    static void Init();
    static void GetSundayTime() {}
    static void ListKeys(RecordKeys& keys);

    static inline std::shared_ptr<RankOpponent> currentOpponent;
    static inline int rankCount = 0;
    static inline int winCount = 0;
    static inline int CurrentLevel = 1;
    static inline int Integral = 0;
    static inline int Section = 1;
    static inline int RaceStart = 4;
    static inline int BestLevel = 1;
    static inline bool dailyFirstEnter = false;
};

class RankRewardManager {
public:
    static void ListKeys(RecordKeys& keys) { keys.All(_section); }

    static inline DateTime lastSunday;
    static inline DateTime LastRefreshTime;

private:
    static inline JsonNode _section = JsonNode::Object();
};
