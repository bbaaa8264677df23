#include "bike/BikeStateData.h"

static const Registered<BikeStateData> registered("BikeStateData");

void BikeStateData::Reset() {
    invincible = dead = finished = stunt = false;
    stuntID = -1;
    starsEarned = 0;
}
