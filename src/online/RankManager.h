#pragma once

#include <memory>
#include <string>

#include "core/AsyncProcessor.h"
#include "core/serialization/RecordKeys.h"
#include "data/RankOpponent.h"
#include "data/RankState.h"
#include "engine/base/Action.h"
#include "online/GameServer.h"

// Ranked races: points to win and lose, from which the rank follows, against opponents that the server picks
// by how well the player does. A season lasts a week.
class RankManager : public RankState {
public:
    static void Init();
    static void ResetRank();  // for a new season
    static void ListKeys(RecordKeys& keys);
    static void Save();

    // --- The rank ---
    static int getCurrenLevelByIntegral();  // from 1 to 9; with less than no points it stays as it was
    static void GetRankTypeByLevel();
    static void GetMapByRankType();
    static double getWinRate();

    // --- Finding an opponent ---
    // The answer tells whether there is one, with his ride.
    static void GetRankGame(Action<bool> resultCallback);
    static bool ValidateOpponent(const JsonNode& reply, std::shared_ptr<RankOpponent>& opponent);
    static void HandleRankGameFailure(const ServerReply& reply);
    static Routine GetRankFile(std::string fileUrl, std::string fileName, Action<bool> callBack);
    // Strong players get into higher sections. Whoever has won three races at most is spared; after the
    // fourth he rises step by step.
    static int getSectionByRaceCount();
    static int getSectionByWinRate(double rate, int limit);

    // --- After the race ---
    // Counts it once, with its points (1 won, 0 draw, -1 lost), and opens the chest of a new best rank.
    static void CountRace(int outcome);
    // Sends the ride of this moment; the answer is "ok" or "notok".
    static void RankPostGame(const std::string& track, int result, const std::string& time, int integralWin,
                             int integralLose, Action<std::string> callback = {});
    // Sends a ride once. Any other method fails, with no request.
    static Routine RankRequest(std::string method, WebForm form, GameServer::WebAction SuccessCallBack,
                               GameServer::WebAction FailureCallBack);
    static void RankUpdateIntegral(int pkID, bool isWin);  // the server's points are what counts
    static void GetSundayTime(Action<> callback = {});     // asks when the season ends
    // As the `GameServer`'s, but without the player's account at the social network.
    static Routine HttpRequest(std::string method, RequestFields data,
                               W7::HttpNative::HttpCallbackDelegate callback);

    static inline Ref<AsyncProcessor> mb;  // hosts the requests
};
