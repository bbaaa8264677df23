#pragma once

#include "analytics/VersusTracker.h"

// The end of a ranked race.
class TARankModelEvents : public VersusTracker {
public:
    void TrackRankRace(bool exitedFromLevel);

protected:
    std::optional<Stakes> GetStakes() const override;
};
