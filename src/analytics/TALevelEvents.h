#pragma once

#include "analytics/ReportsTracker.h"

class LevelRecord;

// The end of a race alone against the clock.
class TALevelEvents : public ReportsTracker {
public:
    enum LevelResult { Success = 1, Fail = 2, Exited = 3 };

    void TrackStage(bool exitedFromLevel);
    void TrackLevelEvents(bool exitedFromLevel);  // sends nothing: marks that boosters were used

    static int GetLevelResult(bool levelPassed, bool exitedFromLevel);

private:
    void CountTries(const LevelRecord& level);
    PropertySet DescribeStage(const LevelRecord& level, bool exitedFromLevel) const;

    bool firstPass = false;
    bool firstTryLevel = false;
};
