#pragma once

// The end of a ranked race.
class TARankModelEvents {
public:
    void TrackRankRace(bool /*exitedFromLevel*/) {}
};
