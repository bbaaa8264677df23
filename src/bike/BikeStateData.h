#pragma once

#include "engine/scene/Component.h"

// How a bike stands in the race.
class BikeStateData : public Component {
public:
    bool invincible = false;
    bool dead = false;
    bool drowned = false;    // outlives a restart, until the rider's animation has been reset
    bool outOfTime = false;  // died as the race took too long
    bool finished = false;
    bool stunt = false;  // inside a stunt zone
    int stuntID = -1;
    int starsEarned = 0;

    void Reset();
};
