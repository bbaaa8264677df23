#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/AsyncProcessor.h"
#include "engine/base/Action.h"
#include "engine/base/DateTime.h"
#include "engine/render/Sprite.h"
#include "online/GameServer.h"
#include "online/LeaderboardList.h"
#include "online/MPOpponent.h"

class BikePartRecord;
class Image;
class SpriteRenderer;
struct ReplayData;

// The player among others: who he is to the game server, whom he races against, and what he has won. Some of
// his profile is kept in the preferences, some in the save file.
class MultiplayerManager : public GameServer {
public:
    // --- Logging in ---
    static void Init();         // takes his profile from the preferences
    static void SetDefaults();  // what a new player has of it
    static void MPStartup();    // the game is online
    static void MPConnect();
    static void FBConnect();  // by his account at the social network
    static void FBLogOut();
    static void UpdateMPID();

    // Ranked races are open from so many stars on, those against others from a level on; both only for those
    // who are logged in.
    static constexpr int StarsToUnlock = 20;
    static bool IsLocked();
    static bool HasReachedLevel();
    static bool IsRankLocked();
    static void ChangeCanPlayState(bool canPlay);
    static void UpdateLockedState();

    // Listeners: the answer of a log-in; a new name; a link with the social network that was made or ended.
    static inline Signal<bool> callbackDelegate;
    static inline Signal<> callbackNameDelegate;
    static inline Signal<> callbackHasFBDelegate;

    // --- Name and points ---
    static std::string PlayerName();  // short enough for its places
    static void SetPlayerName(const std::string& name);
    static bool HasChangedName();
    static void MPNameChange();  // to `tempName`, if the server takes it
    static void ShowNoNetwork();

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

    // --- Opponents ---
    // Asks the server for an opponent and loads his ride; the answer tells whether there is one.
    static void GetLeagueGameCandidates(Action<bool> resultCallback);
    static bool ValidateOpponent(const JsonNode& reply, std::shared_ptr<MPOpponent>& opponent);
    static void HandleLeagueGameFailure(const ServerReply& reply);
    static void GetRide(const std::string& fileUrl, const std::string& fileName, Action<bool> callback);
    static void RandomLevelSelection();

    // Portraits of players, by their id at the social network. What can't be had leaves everything as it is.
    static void GetPicture(const std::string& url, const std::string& fbid, Ref<Image> image,
                           Action<bool> callback = {});
    static void GetPicture(const std::string& fbid, Ref<SpriteRenderer> image, Action<bool> callback);
    static void GetPictureWithCallback(const std::string& fbid, Action<std::string, Ref<Sprite>> callback);
    static void CleanUpOldFiles();

    // --- After the race ---
    static constexpr int CoinsPerWin = 50;
    static constexpr int CoinsPerLose = 10;
    static constexpr int CoinsForLevellingUp = 2500;
    // Sends the ride of this moment; the answer is "ok" or "notok".
    static void MPPostGame(const std::string& track, int result, const std::string& time, int cupsWin,
                           int cupsLose, Action<std::string> FinishCallback = {});
    static void MPUpdateCups(int pkID, bool isWin);
    static void QuitGame();
    static int NumWinsInARow() { return _winsInARow; }  // since the last part was won
    static void SetWinsInARow(int wins) { _winsInARow = wins; }
    static void AddAWin() { ++_winsInARow; }
    static void ResetWinInARow() { _winsInARow = 0; }

    // --- Friends and leaderboards ---
    static void ButtonFBInvite();
    static Routine OpenInvitePopupASAP();  // as soon as he is logged in
    static void GetInviteBonus();
    // Asks for a list unless it is fresh; the callback tells that it can be shown.
    static void GetLeaderboard(LeaderboardTypes type, const std::string& method, const std::string& model,
                               const std::string& cupType, Action<> callback);

    static inline LeaderboardList Leaderboard;
    static inline int Rank = 0;  // his place in the last list

    // --- State ---
    static inline Ref<AsyncProcessor> mb;  // hosts the requests
    static inline std::vector<std::shared_ptr<MPOpponent>> LeagueCandidateOpponents{1};
    static inline std::shared_ptr<MPOpponent> CurrentOpponent;
    static inline std::shared_ptr<ReplayData> EnemyReplayData;
    static inline std::string FBID = "0";
    static inline std::string MPID;
    static inline std::string ThirdMPID;
    static inline std::string PlayerID;
    static inline std::string PlayerPicture;
    static inline bool HasFB = false;
    static inline bool CanPlay = false;
    static inline bool LoggedIn = false;
    static inline bool useDebug = false;
    static inline int RandomLevel = 0;  // the league shown of an opponent
    static inline int MPLevel = 0;      // his own, as it was stored
    static inline int NumWins = 0;
    static inline int NumGames = 0;
    static inline int ChangedName = 0;
    static inline int CupsBefore = 0;  // as they were shown last
    static inline int WeekCupsBefore = 0;
    static inline int RankScoreBefore = 0;
    static inline int WeekRankScoreBefore = 0;
    static inline std::string LastAskedForName;
    static inline std::string tempName;
    static inline std::shared_ptr<BikePartRecord> UpgradePartBonus;
    static inline DateTime UpgradePartsValidUntil;
    static inline int UpgradePartsRecieved = 0;

private:
    static void SetHasFB(bool hasFB);
    static void ConnectAccount();
    static void LinkAccount();  // of whoever is logged in at the social network
    static void LoginCallback(bool isSuccess, const std::string& url, int code, const std::string& body, int);
    static void CallChangeNameCallback();
    static Routine LoadRide(std::string fileUrl, std::string fileName, Action<bool> callback);

    static inline std::string _name;
    static inline int _cups = 0;
    static inline int _weekCups = 0;
    static inline int _rankScore = 0;
    static inline int _weekRankScore = 0;
    static inline int _winsInARow = 0;
    static inline bool _isInviteWaiting = false;
};
