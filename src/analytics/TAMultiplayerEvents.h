#pragma once

// The end of a race against another player's ride.
class TAMultiplayerEvents {
public:
    void TrackMultiplayerEvents(bool /*exitedFromLevel*/) {}
    void TrackMultiplayerRace(bool /*exitedFromLevel*/) {}
};
