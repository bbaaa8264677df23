/*
 * Tells the time by the server's clock, using an offset learnt from a request, and falls back on
 * the device's UTC until an answer has come. The request's callback checks the time and gives it
 * to Update, which sets the offset and informs the listeners. Invalidate freezes the time until
 * the next Update.
 */
#include "app/ServerTime.h"

#include "core/StartupState.h"
#include "engine/base/JsonNode.h"
#include "engine/base/Log.h"
#include "online/FromOutside.h"
#include "online/MultiplayerManager.h"

DateTime ServerTime::Now() {
    if (!Initialized) {
        // Without a server, days still begin at midnight where the player is.
        DateTime now = DateTime::UtcNow();
        _localZoneTime = LocalOffset(now);
        return now;
    }
    // The offset is device minus server, so it is subtracted. If the device said 12:05 when the
    // server said 12:00, the offset is 5 minutes, and a device time of 12:15 gives 12:10.
    return _inFocus ? DateTime::UtcNow() - _offset : _lastKnownTime;
}

DateTime ServerTime::LocalNow() {
    DateTime now = Now();  // may find the time zone
    return (now + _localZoneTime).As(DateKind::Local);
}

bool ServerTime::IsDue(const DateTime& next, const DateTime& last, const DateTime& now) {
    // A last time more than a day ahead can't be right, for instance after the clock was set back,
    // and waiting for `next` could then take very long. With `last` 30 hours ahead it is due at
    // once; with 20 hours, `next` decides.
    return now >= next || last > now + TimeSpan::Hours(24);
}

void ServerTime::Update(const DateTime& serverTime) {
    _offset = DateTime::UtcNow() - serverTime;
    _inFocus = true;
    _localZoneTime = LocalOffset(Now());
    Initialized = true;
    // Comes last, so that listeners who ask for the time already get the new one.
    Updated();
}

void ServerTime::Invalidate() {
    if (!Initialized) return;
    // Must come before the focus flag falls: afterwards Now() would return the old _lastKnownTime
    // and not the running time.
    _lastKnownTime = Now();
    _inFocus = false;
}

void ServerTime::UpdateServerTime() {
    // An earlier request is stopped first, so that two don't run side by side and a late answer
    // doesn't replace a newer one.
    ServerTimeRequest.Stop();
    ServerTimeRequest = StartupState::MB->StartRoutine(GetServerTime());
}

Routine ServerTime::GetServerTime() {
    return MultiplayerManager::HttpRequest("server_time", {}, &ServerTime::ServerTimeCallback);
}

void ServerTime::ServerTimeCallback(bool bSuc, const std::string& /*szUrl*/, int nResultCode,
                                    const std::string& szBody, int /*other*/) {
    if (!bSuc)
        return Log::Warning("the server didn't tell the time: " + FromOutside::Failure(nResultCode, szBody));
    auto reply = JsonNode::Parse(szBody);
    // A reply that can't be parsed counts as 0, which is the year 1970 and fails the range check
    // below. The offset then stays as it was.
    DateTime time = DateTime::FromUnix(reply ? (*reply)["ServerTime"].AsLong() : 0);
    if (time < DateTime(2020, 1, 1) || time > DateTime(2100, 1, 1))
        return Log::Error("the server's answer has no time: " + FromOutside::Excerpt(szBody));
    Update(time);
}
