#include "bike/BikeStateData.h"

static const Registered<BikeStateData> registered("BikeStateData");

void BikeStateData::Reset() {
    invincible = dead = outOfTime = finished = stunt = false;
    stuntID = -1;
    starsEarned = 0;
}
