#pragma once

#include "analytics/VersusTracker.h"

// The end of a race against another player's ride.
class TAMultiplayerEvents : public VersusTracker {
public:
    void TrackMultiplayerRace(bool exitedFromLevel);
    void TrackMultiplayerEvents(bool exitedFromLevel);  // of the quiet set: remembers the race

protected:
    std::optional<Stakes> GetStakes() const override;
};
