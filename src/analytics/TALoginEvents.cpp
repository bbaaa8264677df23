/*
 * Counts launches, days and seconds of play, and reports the first launch and the active days.
 * SetupLogin begins a day and a stretch of play; CheckActiveTime adds the stretch when focus is
 * lost. TrackActiveLogin asks the same question about the day, so on one object it has to run
 * before SetupLogin, which moves _refreshedTime and turns the answer to no.
 */
#include "analytics/TALoginEvents.h"

#include "analytics/EventLibrary.h"
#include "core/ServerTime.h"
#include "data/DataManager.h"
#include "engine/Device.h"
#include "engine/storage/Preferences.h"

// A _refreshedTime of 0 means 1970, so the very first launch counts as a new day.
bool TALoginEvents::IsNewDay() const { return ServerTime::IsNewDaySince(DateTime::FromUnix(_refreshedTime)); }

// Time at play is measured by the device's clock: the server's stands still while the game is away, and jumps
// when the server first answers.
static long long DeviceTime() { return DateTime::UtcNow().ToUnix(); }

void TALoginEvents::SetupLogin() {
    if (IsNewDay()) {
        // Just the day's own numbers start again; the session and the totals run on.
        _launchTimesInDay = _activeTimeInDay = 0;
        ++_totalActiveDays;
        _refreshedTime = ServerTime::Now().ToUnix();
    }
    _focusChangedAt = DeviceTime();
    ++_launchTimesInDay;
}

void TALoginEvents::CheckActiveTime(bool focusGained) {
    long long now = DeviceTime();
    if (focusGained) {
        // Gaining focus only marks the start: gained at 100 and lost at 160 adds 60 seconds.
        _focusChangedAt = now;
        return;
    }
    // The clock may have been set back, or the game left before it was up.
    long long seconds = _focusChangedAt > 0 ? std::max(now - _focusChangedAt, 0LL) : 0;
    // The whole stretch goes to the day that SetupLogin last began, even if it ran past midnight.
    _activeTimeInDay += static_cast<int>(seconds);
    _sessionDuration += static_cast<int>(seconds);
    _totalActiveTime += seconds;
}

void TALoginEvents::ListKeys(RecordKeys& keys) {
    keys("LaunchTimesInDay", _launchTimesInDay);
    keys("ActiveTimeInDay", _activeTimeInDay);
    keys("TotalActiveDays", _totalActiveDays);
    keys("SessionDuration", _sessionDuration);
    keys("TotalActiveTime", _totalActiveTime);
    keys("RefreshedTime", _refreshedTime);
}

void TALoginEvents::TrackActiveLogin() {
    if (!IsNewDay()) return;
    PropertySet installTime = {{"installtime", ConversionTimeStamp(ServerTime::Now().ToUnix())}};
    EventLibrary::Current().Track("active", installTime);
    // The event above carries the time itself; this gives it to the ones that follow.
    EventLibrary::Current().SetSuperProperties(installTime);
}

void TALoginEvents::TrackAppOpen() { Preferences::SetInt("AppOpened", 1); }

void TALoginEvents::TrackInstallTime() {
    std::string firstLaunch = ConversionTimeStamp(DataManager::FirstLaunchTimestamp.ToUnix());
    EventLibrary::Current().UserSetOnce({{"appopen", firstLaunch}});
    EventLibrary::Current().UserSet({{"lastopen", firstLaunch}});
    Register();
}

int TALoginEvents::GetNetworkType() {
    switch (Device::Network()) {
        case Reachability::Mobile: return 1;
        case Reachability::Lan: return 2;
        default: return 3;
    }
}
