#pragma once

#include <functional>
#include <vector>

#include "engine/base/Math.h"

class b2Shape;

// Turns outlines into shapes that the physics library takes; what it would choke on is left out. False if
// nothing is left.
using AddShape = std::function<void(const b2Shape&)>;

// A line that holds from both sides; `isClosed` leads it back to its first point.
bool AddChains(std::vector<vec2> points, bool isClosed, const AddShape& add);
// A filled area of any outline.
bool AddConvexPieces(std::vector<vec2> outline, const AddShape& add);
