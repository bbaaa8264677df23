#pragma once

#include "engine/base/Math.h"

// Degrees by which a piece of road between two points is turned, if `way` leads back to the first one.
float AngleToRoad(vec3 way);
float RandomPropSize();  // many small ones, few large ones
