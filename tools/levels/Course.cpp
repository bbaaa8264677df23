/*
 * Finds the piece or the road height at a given x by walking from the left, so pieces and points
 * must be ordered by x.
 */
#include "Course.h"

#include <algorithm>

const Course::Piece& Course::PieceAt(float x) const {
    auto next = std::ranges::find_if(pieces, [&](const Piece& piece) { return piece.x > x; });
    return next == pieces.begin() ? *next : *(next - 1);
}

// Across a gap it runs straight from one stretch to the next; past the last point its height
// holds.
float Course::HeightAt(float x) const {
    vec2 last = road.front().line.front();
    for (const auto& [line, surface] : road)
        for (vec2 point : line) {
            if (point.x >= x)
                return point.x - last.x < 1e-4f
                           ? point.y
                           : last.y + (point.y - last.y) * (x - last.x) / (point.x - last.x);
            last = point;
        }
    return last.y;
}

bool Course::HasRoad(float x) const {
    return std::ranges::any_of(
        road, [x](const Stretch& it) { return x >= it.line.front().x && x <= it.line.back().x; });
}
