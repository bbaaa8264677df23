#pragma once

#include <array>

#include "engine/base/Math.h"

class RectTransform;

// Boxes of user-interface rectangles: what lies inside a view, and what sticks out.
namespace qvt::core::extensions::BoundsExtensions {

Bounds TryGetBounds(RectTransform& rect);                                // in its own space
Bounds TryGetBoundsRelative(RectTransform& rect, RectTransform& other);  // in that of the other

// In the plane z = 0: right bottom, left bottom, left top, right top.
std::array<vec3, 4> GetCorners(const Bounds& bounds);
bool FullyWithin(const Bounds& first, const Bounds& container);  // by its corners; edges count as inside
// How far each side of the first lies inside the container: right, bottom, left, top. Negative ones stick
// out.
std::array<float, 4> DeltaWithin(const Bounds& first, const Bounds& container);
Bounds Move(const Bounds& bounds, vec3 vector);
Bounds Move(const Bounds& bounds, vec2 vector);

}  // namespace qvt::core::extensions::BoundsExtensions
