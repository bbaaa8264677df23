// How the game asks its server for the time.

#include "core/FromOutside.h"
#include "core/ServerTime.h"
#include "core/StartupState.h"
#include "engine/base/JsonNode.h"
#include "engine/base/Log.h"
#include "online/GameServer.h"

void ServerTime::UpdateServerTime() {
    // An earlier request still under way is given up first, so that two routines don't run side by
    // side and the handle belongs to the latest.
    ServerTimeRequest.Stop();
    ServerTimeRequest = StartupState::MB->StartRoutine(GetServerTime());
}

Routine ServerTime::GetServerTime() {
    // Hands on the routine of GameServer instead of being one itself; the answer arrives in
    // ServerTimeCallback.
    return GameServer::HttpRequest("server_time", {}, &ServerTime::ServerTimeCallback);
}

void ServerTime::ServerTimeCallback(bool bSuc, const std::string& /*szUrl*/, int nResultCode,
                                    const std::string& szBody, int /*other*/) {
    if (!bSuc)
        return Log::Warning("the server didn't tell the time: " + FromOutside::Failure(nResultCode, szBody));
    // A body that can't be parsed becomes an empty node, so it ends in the same error as an answer
    // without the time.
    JsonNode reply = JsonNode::Parse(szBody).value_or(JsonNode());
    std::optional<DateTime> time = FromOutside::Moment(reply["ServerTime"]);
    if (!time) return Log::Error("the server's answer has no time: " + FromOutside::Excerpt(szBody));
    // Reached only with a valid moment; after either failure above, the time known so far is left
    // alone.
    Update(*time);
}
