#pragma once

#include <memory>

#include "core/serialization/RecordKeys.h"
#include "engine/base/Action.h"
#include "online/RankOpponent.h"

// Ranked races: locked until there is a server for them.
class RankManager {
public:
    static void Init();
    static void GetSundayTime() {}
    // Asks the server for an opponent; the answer tells whether there is one.
    static void GetRankGame(Action<bool> resultCallback) { resultCallback(false); }
    static void RankUpdateIntegral(int /*pkID*/, bool /*state*/) {}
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
