#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Action.h"
#include "engine/base/DateTime.h"
#include "engine/scene/Component.h"
#include "online/GameServer.h"
#include "online/MPOpponent.h"

class BikePartRecord;
class SpriteRenderer;
struct ReplayData;

// The player among others. He can't play online yet, so all that needs a server is locked; what the save file
// keeps of him is kept.
class MultiplayerManager : public GameServer {
public:
    static void Init();  // takes his profile from the preferences
    static void MPStartup() {}
    static void CleanUpOldFiles() {}
    static void FBConnect() {}
    static void FBLogOut();
    static void ButtonFBInvite() {}
    static void QuitGame() {}
    static void MPNameChange() {}
    static void MPUpdateCups(int /*pkID*/, bool /*isWin*/) {}
    static void GetPicture(const std::string&, Ref<SpriteRenderer>, Action<bool> callback) {
        callback(false);
    }

    // Asks the server for an opponent; the answer tells whether there is one.
    static void GetLeagueGameCandidates(Action<bool> resultCallback) { resultCallback(false); }
    static void RandomLevelSelection() {}

    static bool IsLocked() { return true; }
    static bool IsRankLocked() { return true; }
    static void UpdateLockedState() {}
    static int NumWinsInARow() { return _winsInARow; }
    static void SetWinsInARow(int wins) { _winsInARow = wins; }

    static std::string PlayerName();
    static void SetPlayerName(const std::string& name);
    static bool HasChangedName();
    static int Cups() { return _cups; }
    static void SetCups(int cups);

    // Listeners: the answer of a log-in; a new name; a link with the social network that was made or ended.
    static inline Signal<bool> callbackDelegate;
    static inline Signal<> callbackNameDelegate;
    static inline Signal<> callbackHasFBDelegate;

    static inline std::vector<std::shared_ptr<MPOpponent>> LeagueCandidateOpponents{1};
    static inline std::shared_ptr<MPOpponent> CurrentOpponent;
    static inline std::shared_ptr<ReplayData> EnemyReplayData;
    static inline std::string FBID = "0";
    static inline std::string MPID;
    static inline std::string ThirdMPID;
    static inline std::string PlayerID;
    static inline bool HasFB = false;
    static inline bool CanPlay = false;
    static inline bool LoggedIn = false;
    static inline int RandomLevel = 0;  // the league shown of an opponent
    static inline int NumWins = 0;
    static inline int NumGames = 0;
    static inline int ChangedName = 0;
    static inline int MPLevel = 1;
    static inline int WeekCups = 0;
    static inline int RankScore = 0;
    static inline int CupsBefore = 0;  // as they were shown last
    static inline int WeekCupsBefore = 0;
    static inline int RankScoreBefore = 0;
    static constexpr int CoinsPerWin = 50;
    static constexpr int CoinsPerLose = 10;
    static inline std::string LastAskedForName;
    static inline std::string tempName;
    static inline std::shared_ptr<BikePartRecord> UpgradePartBonus;
    static inline DateTime UpgradePartsValidUntil;
    static inline int UpgradePartsRecieved = 0;

private:
    static inline int _cups = 0;
    static inline int _winsInARow = 0;
};
