/*
 * Computes the time from the device's clock and the offset found at the server's last answer.
 * Invalidate freezes it and Update sets it going again. Before the first answer the device's clock
 * is taken as it is.
 */
#include "core/ServerTime.h"

DateTime ServerTime::Now() {
    if (!Initialized) {
        // Without a server, days still begin at midnight where the player is.
        DateTime now = DateTime::UtcNow();
        _localZoneTime = LocalOffset(now);
        return now;
    }
    return _inFocus ? DateTime::UtcNow() - _offset : _lastKnownTime;
}

DateTime ServerTime::LocalNow() {
    DateTime now = Now();  // may find the time zone
    return (now + _localZoneTime).As(DateKind::Local);
}

bool ServerTime::IsDue(const DateTime& next, const DateTime& last, const DateTime& now) {
    return now >= next || last > now + TimeSpan::Hours(24);
}

bool ServerTime::IsNewDaySince(const DateTime& time) {
    DateTime now = Now();
    return now.DayOfYear() > time.DayOfYear() || now.Year() > time.Year();
}

void ServerTime::Update(const DateTime& serverTime) {
    // If the device says 12:05 and the server 12:00, the offset is five minutes.
    _offset = DateTime::UtcNow() - serverTime;
    _inFocus = true;
    _localZoneTime = LocalOffset(Now());
    // Set before the signal, so that its listeners already get the server's time.
    Initialized = true;
    Updated();
}

void ServerTime::Invalidate() {
    if (!Initialized) return;
    // Has to come before the focus is dropped, as Now() would otherwise return the older frozen
    // time.
    _lastKnownTime = Now();
    _inFocus = false;
}
