// What the game server hears of ranked races.

#include "core/GameVersionManager.h"
#include "data/BikeData.h"
#include "engine/Device.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "online/MultiplayerManager.h"
#include "online/RaceReports.h"
#include "online/RankManager.h"
#include "online/RankRewardManager.h"
#include "online/RequestError.h"
#include "race/GameManager.h"

// RankRequest turns down a request under another name, so caller and check share this one
// constant.
static constexpr const char* RideMethod = "post_a_game_ranked";

// The ride is taken at the call: a moment later the level may be gone, or the next race begun.
void RankManager::RankPostGame(const std::string& track, int result, const std::string& time,
                               int /*integralWin*/, int /*integralLose*/, Action<std::string> callback) {
    WebForm form;
    std::string name, ride;
    // When no ride can be saved, the form goes out without a file, and the result and time are
    // still reported.
    if (GameManager::SaveGameRank(name, ride)) {
        form.AddFile("RideFile", ride, "RideFile.dat");
        form.Add("RideFileName", name);
    }
    auto bike = BikeLineupManager::data().GetSelected();
    form.Add("device_id", MultiplayerManager::ThirdMPID);
    form.Add("Track", track);
    // With no bike selected the server is told -1 rather than the race being dropped.
    form.Add("BikeID", ToText(bike ? bike->ID() : -1));
    form.Add("MPVersion", "1");
    form.Add("Time", time);
    form.Add("name", MultiplayerManager::PlayerName());
    form.Add("api_version", "1");
    form.Add("Result", ToText(result));

    // The answer comes after this method has returned, so both handlers hold their own copy of the
    // callback. It hears "ok" or "notok".
    mb->StartRoutine(RankRequest(
        RideMethod, form, [callback](const WebRequest&) { callback("ok"); },
        [callback](const WebRequest& request) {
            Log::Error("the ranked ride can't be sent: " + request.Error());
            // The sentence is only kept here; no popup is opened for a ride that couldn't be sent.
            RequestError::Keep(RequestError::Of(request.Error()));
            callback("notok");
        }));
}

// The parameters are taken by value because the routine goes on after its caller has returned;
// references could dangle across the waits.
Routine RankManager::RankRequest(std::string method, WebForm form, GameServer::WebAction SuccessCallBack,
                                 GameServer::WebAction FailureCallBack) {
    if (method != RideMethod) {
        // This failure is reported at once with an empty request, so a handler must cope with one
        // that has no error text.
        FailureCallBack({});
        co_return;
    }
    form.Add("UID", Device::UniqueId());
    form.Add("Version", GameVersionManager::V);
    form.Add("Name", MultiplayerManager::PlayerName());
    form.Add("Method", method);
    form.Add("RankTypeUlock", GameServer::UnlockType());
    form.Add("RankVersion", "1");
    form.Add("OSType", "0");
    // Signing comes after the last field: one added below would not yet be in the form when it is
    // signed.
    GameServer::SignRequest(form);
    WebRequest request = WebRequest::Post(GameServer::Address(method), form);
    co_await request.Finished();
    if (request.Error().empty()) {
        SuccessCallBack(request);
        co_return;
    }
    bool isServers = request.Error().find("Internal Server Error") != std::string::npos;
    // The failure is held back for 1.2 seconds after an internal server error and 0.5 seconds
    // otherwise, so whoever tries again from the handler doesn't do so immediately.
    co_await RealSeconds(isServers ? 1.2 : 0.5);
    FailureCallBack(request);
}

Routine RankManager::HttpRequest(std::string method, RequestFields data,
                                 W7::HttpNative::HttpCallbackDelegate callback) {
    // The answer goes to the callback. The routine itself ends about a second after sending, so
    // its end doesn't mean that an answer has come.
    GameServer::Send(method, data, MultiplayerManager::PlayerName(), callback, false);
    co_await Seconds(1);
}

void RankManager::RankUpdateIntegral(int pkID, bool isWin) { RaceReports::Tell(true, pkID, isWin); }

void RankManager::GetSundayTime(Action<> callback) {
    RankRewardManager::GetServerSundayTime("get_weekly_time", callback);
}
