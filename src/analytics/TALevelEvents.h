#pragma once

#include "analytics/ReportsTracker.h"

class LevelRecord;

// The end of a race alone against the clock.
class TALevelEvents : public ReportsTracker {
public:
    enum LevelResult { Success = 1, Fail = 2, Exited = 3 };

    void TrackStage(bool exitedFromLevel);
    void TrackLevelEvents(bool exitedFromLevel);  // of the quiet set: marks that boosters were used

    static int GetLevelResult(bool levelPassed, bool exitedFromLevel);

private:
    void CountTries(const LevelRecord& level);

    bool firstPass = false;
    bool firstTryLevel = false;
};
