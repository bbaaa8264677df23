#pragma once

#include "analytics/ReportsTracker.h"
#include "core/serialization/RecordKeys.h"

// How often and how long somebody plays.
class TALoginEvents : public ReportsTracker {
public:
    void SetupLogin();
    void CheckActiveTime(bool focusGained);
    void ListKeys(RecordKeys& keys);

    void TrackActiveLogin();
    void TrackAppOpen();
    void TrackInstallTime();

    int GetLoginsInDay() const { return _launchTimesInDay; }
    int CalculateActiveTimeInDay() const { return _activeTimeInDay; }
    int GetSessionDuration() const { return _sessionDuration; }
    int GetActiveDayTotalCount() const { return _totalActiveDays; }
    long long GetTotalActiveTime() const { return _totalActiveTime; }
    static int GetNetworkType();  // 1: a phone's, 2: a local one, 3: none

private:
    bool IsNewDay() const;

    int _launchTimesInDay = 0;
    int _activeTimeInDay = 0;  // all times in seconds
    int _totalActiveDays = 0;
    int _sessionDuration = 0;
    long long _totalActiveTime = 0;
    long long _refreshedTime = 0;   // when the day began that is being counted
    long long _focusChangedAt = 0;  // or the start, if it never did
};
