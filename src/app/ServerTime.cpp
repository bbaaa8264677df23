#include "app/ServerTime.h"

#include <utility>

#include "core/StartupState.h"
#include "engine/base/JsonNode.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "online/MultiplayerManager.h"

DateTime ServerTime::Now() {
    static bool isTold = false;
    if (!Initialized) {
        if (!std::exchange(isTold, true)) Log::Info("Using ServerTime.Now before it's initialized!");
        return DateTime::UtcNow();
    }
    return _inFocus ? DateTime::UtcNow() - _offset : _lastKnownTime;
}

void ServerTime::Update(const DateTime& serverTime) {
    _offset = DateTime::UtcNow() - serverTime;
    _inFocus = true;
    _localZoneTime = LocalOffset(Now());
    Initialized = true;
    Updated();
}

void ServerTime::Invalidate() {
    if (!Initialized) return;
    _lastKnownTime = Now();
    _inFocus = false;
}

void ServerTime::UpdateServerTime() {
    ServerTimeRequest.Stop();
    ServerTimeRequest = StartupState::MB->StartRoutine(GetServerTime());
}

Routine ServerTime::GetServerTime() {
    return MultiplayerManager::HttpRequest("server_time", {}, &ServerTime::ServerTimeCallback);
}

void ServerTime::ServerTimeCallback(bool bSuc, const std::string& /*szUrl*/, int nResultCode,
                                    const std::string& szBody, int /*other*/) {
    if (!bSuc) return Log::Error("服务器返回状态码:" + ToText(nResultCode) + "," + szBody);
    auto reply = JsonNode::Parse(szBody);
    long long seconds = reply ? (*reply)["ServerTime"].AsLong() : 0;
    if (seconds <= 0) return Log::Error("the server's answer has no time");
    Update(DateTime::FromUnix(seconds));
}
