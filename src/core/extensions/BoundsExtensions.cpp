/*
 * Turns user-interface rectangles into axis-aligned boxes and compares them. The corners pass from
 * world space into the local space of one object, so two boxes can be compared only if both were
 * measured relative to the same one.
 */
#include "core/extensions/BoundsExtensions.h"

#include <algorithm>

#include "engine/ui/RectTransform.h"

namespace qvt::core::extensions::BoundsExtensions {

Bounds TryGetBounds(RectTransform& rect) { return TryGetBoundsRelative(rect, rect); }

Bounds TryGetBoundsRelative(RectTransform& rect, RectTransform& other) {
    vec3 corners[4];
    rect.WorldCorners(corners);
    for (vec3& corner : corners) corner = other.Object().ToLocal(corner);
    // Starts at a real corner, because an empty box at zero would stretch the result to the
    // origin.
    Bounds bounds{corners[0], corners[0]};
    for (vec3 corner : corners) bounds.Include(corner);
    return bounds;
}

std::array<vec3, 4> GetCorners(const Bounds& bounds) {
    return {vec3(bounds.max.x, bounds.min.y, 0), vec3(bounds.min.x, bounds.min.y, 0),
            vec3(bounds.min.x, bounds.max.y, 0), vec3(bounds.max.x, bounds.max.y, 0)};
}

bool FullyWithin(const Bounds& first, const Bounds& container) {
    auto corners = GetCorners(first);
    // The corners have z = 0, so a container whose depth doesn't reach 0 holds nothing.
    return std::all_of(corners.begin(), corners.end(), [&](vec3 corner) {
        return glm::all(glm::greaterThanEqual(corner, container.min)) &&
               glm::all(glm::lessThanEqual(corner, container.max));
    });
}

std::array<float, 4> DeltaWithin(const Bounds& first, const Bounds& container) {
    // With x from 2 to 12 in a container from 0 to 10, right is -2 and left is 2.
    return {container.max.x - first.max.x, first.min.y - container.min.y, first.min.x - container.min.x,
            container.max.y - first.max.y};
}

Bounds Move(const Bounds& bounds, vec3 vector) { return {bounds.min + vector, bounds.max + vector}; }
Bounds Move(const Bounds& bounds, vec2 vector) { return Move(bounds, vec3(vector, 0)); }

}  // namespace qvt::core::extensions::BoundsExtensions
