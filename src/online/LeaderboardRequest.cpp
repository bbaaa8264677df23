// How the game asks its server for a leaderboard.

#include <stdexcept>

#include "core/FromOutside.h"
#include "core/ServerTime.h"
#include "engine/base/Log.h"
#include "online/MultiplayerManager.h"
#include "online/RequestError.h"
#include "ui/UIManager.h"

static void Tell(const std::string& error) {
    if (!UIManager::IsScreenActive(GameScreenType::Leaderboard)) return;  // he didn't wait for it
    UIManager::ToggleScreen(GameScreenType::PopupLoading, false);
    RequestError::Show(error);
}

void MultiplayerManager::GetLeaderboard(LeaderboardTypes type, const std::string& method,
                                        const std::string& model, const std::string& cupType,
                                        Action<> callback) {
    // Within half a second of the last fill the callback runs at once and no request goes out.
    if (!Leaderboard.Of(type).IsTimeForNew()) return callback();
    // Each type has its own counter, so a request for one list doesn't outdate that for the other.
    // They are static because the answer refers to its counter after this function has returned.
    static std::array<int, 2> questions{};
    int& newest = questions[static_cast<std::size_t>(type)];
    int question = ++newest;
    auto take = [=](const JsonNode& reply) {
        // Checked before anything is taken over, so a reply without a list changes neither the
        // rank nor the rows.
        if (reply["friends"].Type() != JsonNode::Kind::List) throw std::runtime_error("it has no list");
        Rank = reply["self_rank"].AsInt();
        ServerTime::RefreshLeaderboardTime = FromOutside::Moment(reply["count_down"]).value_or(DateTime());
        Leaderboard.Of(type).NewList(reply["friends"], type, model, cupType);
    };
    auto answered = [=, &newest](bool isSuccess, const std::string&, int code, const std::string& body, int) {
        // If requests 1 and 2 are both under way, the answer to 1 finds the counter at 2 and is
        // dropped, without callback or message, even if it failed.
        if (question != newest) return;  // he has chosen another list meanwhile
        if (!isSuccess) {
            Log::Error("the leaderboard can't be loaded: " + FromOutside::Failure(code, body));
            return Tell(RequestError::Of(code));
        }
        if (!ServerReply::Read(body, take)) return Tell(RequestError::Offline());
        callback();
    };
    RequestFields fields;
    fields.Set("Type", type == LeaderboardTypes::GLOBAL ? "global" : "local");
    fields.Set("PlayerID", PlayerID);
    mb->StartRoutine(HttpRequest(method, fields, answered));
}
