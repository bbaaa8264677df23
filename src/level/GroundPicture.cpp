/*
 * Maps a ground point into its picture: divided by scale, turned counterclockwise, then moved back
 * by Position; scale 0 takes the origin.
 */
#include "level/GroundPicture.h"

#include <cmath>

vec2 GroundPicture::At(vec2 point) const {
    float turn = Rotation * DegreesToRadians;
    vec2 place = Scale == 0 ? vec2(0) : point / Scale;
    return vec2(place.x * std::cos(turn) - place.y * std::sin(turn),
                place.x * std::sin(turn) + place.y * std::cos(turn)) -
           Position;
}
