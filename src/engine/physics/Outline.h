#pragma once

#include <cmath>
#include <functional>
#include <vector>

#include "engine/base/Math.h"

class b2Shape;

// Farther out, the numbers are too coarse for wheels: a level that leads there is damaged.
constexpr float WorldEdge = 20000;
inline bool IsInWorld(vec2 place) {  // what isn't a number isn't either
    return std::abs(place.x) < WorldEdge && std::abs(place.y) < WorldEdge;
}

// Turns outlines into shapes that the physics library takes; what it would choke on is left out. False if
// nothing is left.
using AddShape = std::function<void(const b2Shape&)>;

bool AddCircle(vec2 middle, float radius, const AddShape& add);
// A line that holds from both sides; `isClosed` leads it back to its first point.
bool AddChains(std::vector<vec2> points, bool isClosed, const AddShape& add);
// An area of any outline. It is filled, but for still ones that aren't convex: they are only an edge all
// around.
bool AddArea(std::vector<vec2> outline, bool isStill, const AddShape& add);
