#pragma once

#include "engine/base/Math.h"

// How a repeated picture lies on a piece of ground, as level files say it.
struct GroundPicture {
    vec2 Position{0};
    float Scale = 1;     // units that one picture covers
    float Rotation = 0;  // degrees

    vec2 At(vec2 point) const;  // what of the picture lies there
};
