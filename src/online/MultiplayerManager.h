#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/AsyncProcessor.h"
#include "data/MPOpponent.h"
#include "data/OnlineProfile.h"
#include "engine/render/Sprite.h"
#include "online/GameServer.h"
#include "online/LeaderboardList.h"

class Image;
class SpriteRenderer;

// What the game asks the game server about the player and his opponents.
class MultiplayerManager : public GameServer, public OnlineProfile {
public:
    // --- Logging in ---
    static void Init();  // takes his profile from the preferences
    static void UpdateMPID();
    static void MPStartup();  // the game is online
    static void MPConnect();
    static void FBConnect();                      // by his account at the social network
    static inline Signal<bool> callbackDelegate;  // the answer of a log-in

    static void MPNameChange();  // to `tempName`, if the server takes it
    static void ShowNoNetwork();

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
    // Sends the ride of this moment; the answer is "ok" or "notok".
    static void MPPostGame(const std::string& track, int result, const std::string& time, int cupsWin,
                           int cupsLose, Action<std::string> FinishCallback = {});
    static void MPUpdateCups(int pkID, bool isWin);
    static void QuitGame();

    // --- Friends and leaderboards ---
    static void ButtonFBInvite();
    static Routine OpenInvitePopupASAP();  // as soon as he is logged in
    static void GetInviteBonus();
    // Asks for a list unless it is fresh; the callback tells that it can be shown.
    static void GetLeaderboard(LeaderboardTypes type, const std::string& method, const std::string& model,
                               const std::string& cupType, Action<> callback);
    static inline LeaderboardList Leaderboard;

    // --- State ---
    static inline Ref<AsyncProcessor> mb;  // hosts the requests
    static inline std::vector<std::shared_ptr<MPOpponent>> LeagueCandidateOpponents{1};
    static inline bool useDebug = false;

private:
    static void ConnectAccount();
    static Routine AskForProfile();
    static void LoginCallback(bool isSuccess, const std::string& url, int code, const std::string& body, int);
    static Routine LoadRide(std::string fileUrl, std::string fileName, Action<bool> callback);

    static inline bool _isInviteWaiting = false;
};
