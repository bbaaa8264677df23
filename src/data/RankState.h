#pragma once

#include <memory>

struct RankOpponent;

// The tiers of ranked races, as players see their names.
enum class RankType { Iron = 1, Bronze, Silver, Gold, Platnum, Diamond, Master, Guru, King };

// Where the player stands in this season's ranked races. The `RankManager` holds their rules.
class RankState {
public:
    static inline std::shared_ptr<RankOpponent> currentOpponent;
    static inline int raceCount = 0;
    static inline int winCount = 0;
    static inline bool lastGameWin = false;
    static inline int Integral = 0;   // his points
    static inline int BestLevel = 1;  // of this season
    static inline int currentLevel = 1;
    static inline RankType currentRankType = RankType::Iron;
    static inline int requestSection = 1;
    static inline int RaceStart = 4;  // races before the fourth win
    static inline int mapLimit = 0;   // how hard the tracks may be, from 1 to 4
    static inline int mapVersion = 1;
    static inline bool hasRefresh = true;        // a new season may begin
    static inline bool dailyFirstEnter = false;  // he has been here today
};
