#include "analytics/TALoginEvents.h"

#include "app/ServerTime.h"

void TALoginEvents::CheckActiveTime(bool focusGained) {
    long long now = ServerTime::Now().ToUnix();
    if (focusGained) {
        _sessionStart = now;
        return;
    }
    long long seconds = _sessionStart > 0 && now > _sessionStart ? now - _sessionStart : 0;
    _activeTimeInDay += static_cast<int>(seconds);
    _sessionDuration += static_cast<int>(seconds);
    _totalActiveTime += seconds;
}

void TALoginEvents::SetupLogin() {
    DateTime now = ServerTime::Now();
    if (DateTime::FromUnix(_refreshedTime).Date() < now.Date()) {
        _launchTimesInDay = _activeTimeInDay = 0;
        ++_totalActiveDays;
        _refreshedTime = now.ToUnix();
    }
    _sessionStart = now.ToUnix();
    ++_launchTimesInDay;
}

void TALoginEvents::ListKeys(RecordKeys& keys) {
    keys("LaunchTimesInDay", _launchTimesInDay);
    keys("ActiveTimeInDay", _activeTimeInDay);
    keys("TotalActiveDays", _totalActiveDays);
    keys("SessionDuration", _sessionDuration);
    keys("TotalActiveTime", _totalActiveTime);
    keys("RefreshedTime", _refreshedTime);
}
