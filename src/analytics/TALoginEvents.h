#pragma once

#include "core/serialization/RecordKeys.h"

// How often and how long somebody plays.
class TALoginEvents {
public:
    void CheckActiveTime(bool focusGained);
    void SetupLogin();
    void TrackActiveLogin() {}
    void TrackAppOpen() {}
    void TrackInstallTime() {}
    void ListKeys(RecordKeys& keys);

private:
    int _launchTimesInDay = 0;
    int _activeTimeInDay = 0;
    int _totalActiveDays = 0;
    int _sessionDuration = 0;
    long long _totalActiveTime = 0;
    long long _refreshedTime = 0;
    long long _sessionStart = 0;
};
