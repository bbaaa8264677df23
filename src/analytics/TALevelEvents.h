#pragma once

// The end of a race alone against the clock.
class TALevelEvents {
public:
    void TrackStage(bool /*exitedFromLevel*/) {}
    void TrackLevelEvents(bool /*exitedFromLevel*/) {}
};
