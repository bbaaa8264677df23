/*
 * Measures play by the server's clock and moves the login counts to and from a section of JSON.
 * SetupLogin starts the stretch that CheckActiveTime closes when focus is lost. Deserialize
 * overwrites the counts, so it belongs before SetupLogin, or the launch just counted is gone.
 */
#include "analytics/TAManager.h"

#include "app/ServerTime.h"

void TALoginEvents::CheckActiveTime(bool focusGained) {
    long long now = ServerTime::Now().ToUnix();
    if (focusGained) {
        _sessionStart = now;
        return;
    }
    // With no start, or a clock that went back, nothing is added: a start at 500 and a now of 480
    // give 0.
    long long seconds = _sessionStart > 0 && now > _sessionStart ? now - _sessionStart : 0;
    _activeTimeInDay += static_cast<int>(seconds);
    _sessionDuration += static_cast<int>(seconds);
    _totalActiveTime += seconds;
}

void TALoginEvents::SetupLogin() {
    DateTime now = ServerTime::Now();
    // Calendar dates are compared, not hours: 23:59 and then 00:01 make a new day.
    if (DateTime::FromUnix(_refreshedTime).Date() < now.Date()) {
        _launchTimesInDay = _activeTimeInDay = 0;
        ++_totalActiveDays;
        _refreshedTime = now.ToUnix();
    }
    _sessionStart = now.ToUnix();
    ++_launchTimesInDay;
}

JsonNode TALoginEvents::Serialize() const {
    JsonNode section = JsonNode::Object();
    section.Set("LaunchTimesInDay", _launchTimesInDay);
    section.Set("ActiveTimeInDay", _activeTimeInDay);
    section.Set("TotalActiveDays", _totalActiveDays);
    section.Set("SessionDuration", _sessionDuration);
    section.Set("TotalActiveTime", _totalActiveTime);
    section.Set("RefreshedTime", _refreshedTime);
    return section;
}

void TALoginEvents::Deserialize(const JsonNode& section) {
    // The names have to match those in Serialize letter for letter.
    _launchTimesInDay = section["LaunchTimesInDay"].AsInt();
    _activeTimeInDay = section["ActiveTimeInDay"].AsInt();
    _totalActiveDays = section["TotalActiveDays"].AsInt();
    _sessionDuration = section["SessionDuration"].AsInt();
    _totalActiveTime = section["TotalActiveTime"].AsLong();
    _refreshedTime = section["RefreshedTime"].AsLong();
}
