/*
 * Returns the state to the header's starting values, leaving drowned as it was.
 */
#include "bike/BikeStateData.h"

template struct Registered<BikeStateData>;

void BikeStateData::Reset() {
    invincible = dead = outOfTime = finished = stunt = false;
    stuntID = -1;
    starsEarned = 0;
}
