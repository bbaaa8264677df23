#pragma once

#include <memory>
#include <string>

#include "engine/base/Action.h"
#include "engine/base/DateTime.h"

class BikePartRecord;
struct MPOpponent;
struct ReplayData;

// The player among others: his name and points, what is open to him, and whom he races against. Some of it is
// kept in the preferences, some in the save file. The `MultiplayerManager` talks to the server about it.
class OnlineProfile {
public:
    static void SetDefaults();  // what a new player has of it

    // --- His account ---
    static void LinkAccount(const std::string& id);  // at the social network
    static void FBLogOut();
    // Listeners: a new name; a link with the social network that was made or ended.
    static inline Signal<> callbackNameDelegate;
    static inline Signal<> callbackHasFBDelegate;

    // Ranked races are open from so many stars on, those against others from a level on; both only for those
    // who are logged in.
    static constexpr int StarsToUnlock = 20;
    static bool IsLocked();
    static bool HasReachedLevel();
    static bool IsRankLocked();
    static void ChangeCanPlayState(bool canPlay);
    static void UpdateLockedState();

    // --- Name and points ---
    static std::string PlayerName();  // short enough for its places
    static void SetPlayerName(const std::string& name);
    static bool HasChangedName();

    static int Cups() { return _cups; }
    static void SetCups(int cups);  // what is won counts for the achievement
    static void SetCupsWoAchie(int cups);
    static int WeekCups() { return _weekCups; }
    static void SetWeekCups(int cups);
    static int RankScore() { return _rankScore; }  // of the week
    static void SetRankScore(int score);
    static int WeekRankScore() { return _weekRankScore; }  // of all time, whatever its name says
    static void SetWeekRankScore(int score);
    static int GetCurrentMPLevel();  // the league of his cups

    static constexpr int CoinsPerWin = 50;
    static constexpr int CoinsPerLose = 10;
    static constexpr int CoinsForLevellingUp = 2500;
    static int NumWinsInARow() { return _winsInARow; }  // since the last part was won
    static void SetWinsInARow(int wins) { _winsInARow = wins; }
    static void AddAWin() { ++_winsInARow; }
    static void ResetWinInARow() { _winsInARow = 0; }

    // --- State ---
    static inline std::shared_ptr<MPOpponent> CurrentOpponent;
    static inline std::shared_ptr<ReplayData> EnemyReplayData;
    static inline std::string FBID = "0";
    static inline std::string MPID;
    static inline std::string ThirdMPID;
    static inline std::string PlayerID;
    static inline bool HasFB = false;
    static inline bool CanPlay = false;
    static inline bool LoggedIn = false;
    static inline int Rank = 0;         // his place in the last list
    static inline int RandomLevel = 0;  // the league shown of an opponent
    static inline int MPLevel = 0;      // his own, as it was stored
    static inline int NumWins = 0;
    static inline int NumGames = 0;
    static inline int ChangedName = 0;
    static inline int CupsBefore = 0;  // as they were shown last
    static inline int WeekCupsBefore = 0;
    static inline int RankScoreBefore = 0;
    static inline std::string LastAskedForName;
    static inline std::string tempName;
    static inline std::shared_ptr<BikePartRecord> UpgradePartBonus;
    static inline DateTime UpgradePartsValidUntil;
    static inline int UpgradePartsRecieved = 0;

private:
    static void SetHasFB(bool hasFB);

    static inline std::string _name;
    static inline int _cups = 0;
    static inline int _weekCups = 0;
    static inline int _rankScore = 0;
    static inline int _weekRankScore = 0;
    static inline int _winsInARow = 0;
};
