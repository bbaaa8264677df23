#pragma once

#include "engine/base/Action.h"
#include "engine/base/DateTime.h"
#include "engine/scene/Routine.h"

// The clock that every timed reward goes by: the device's, set right by the game server. While the game is
// out of focus it stands still, and goes on with the next answer of the server.
class ServerTime {
public:
    static DateTime Now();  // UTC
    static DateTime LocalNow();

    // Is something due that comes again? A clock that was ahead once leaves a last time in the future: that
    // counts as well, or it would stand still until then.
    static bool IsDue(const DateTime& next, const DateTime& last, const DateTime& now = Now());

    // Has a day begun since? A clock that was set back within the year doesn't make one.
    static bool IsNewDaySince(const DateTime& time);

    static void Update(const DateTime& serverTime);
    static void Invalidate();        // the game has lost its focus
    static void UpdateServerTime();  // asks the server; a running question is given up
    static Routine GetServerTime();
    static void ServerTimeCallback(bool bSuc, const std::string& szUrl, int nResultCode,
                                   const std::string& szBody, int other);

    static inline bool Initialized = false;  // the server has answered once
    static inline Signal<> Updated;
    static inline RoutineHandle ServerTimeRequest;
    static inline DateTime ServerSundayTime;
    static inline DateTime RefreshLeaderboardTime;

private:
    static inline TimeSpan _offset;  // the device's clock minus the server's
    static inline TimeSpan _localZoneTime;
    static inline bool _inFocus = false;
    static inline DateTime _lastKnownTime;
};
