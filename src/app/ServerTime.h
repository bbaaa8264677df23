#pragma once

#include "engine/base/Action.h"
#include "engine/base/DateTime.h"
#include "engine/scene/Routine.h"

// The clock that every timed reward goes by: the device's, set right by the game server. While the game is
// out of focus it stands still, and goes on with the next answer of the server.
class ServerTime {
public:
    static DateTime Now();  // UTC
    static DateTime LocalNow() { return (Now() + _localZoneTime).As(DateKind::Local); }

    static void Update(const DateTime& serverTime);
    static void Invalidate();        // the game has lost its focus
    static void UpdateServerTime();  // asks the server; a running question is given up
    static Routine GetServerTime();
    static void ServerTimeCallback(bool bSuc, const std::string& szUrl, int nResultCode,
                                   const std::string& szBody, int other);

    static bool Initialized;  // the server has answered once
    static Signal<> Updated;
    static RoutineHandle ServerTimeRequest;
    static DateTime ServerSundayTime;
    static DateTime RefreshLeaderboardTime;

private:
    static TimeSpan _offset;  // the device's clock minus the server's
    static TimeSpan _localZoneTime;
    static bool _inFocus;
    static DateTime _lastKnownTime;
};
