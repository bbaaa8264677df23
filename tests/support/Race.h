#pragma once

#include "race/GameManager.h"
#include "support/Journey.h"

// A level with the bike at its start, ridden without fingers on the screen.
class Race {
public:
    explicit Race(const std::string& level = "1");

    void Ride(float seconds);      // from the screen before the race, or on from a pause
    void Do(GameCommand command);  // a restart, until the bike stands ready

    Journey Game;
};
