/*
 * Tidies outlines until Box2D can take them and hands each finished shape to the caller's
 * function. Points that are out of the world or too near the one before go first. An area is then
 * cut into triangles, which grow back together into convex pieces as large as the library allows;
 * a still area that needs several pieces becomes a pair of chains instead. The shapes are locals,
 * so the function must copy what it wants to keep.
 */
#include "engine/physics/Outline.h"

#include <box2d/box2d.h>

#include <algorithm>
#include <cmath>

#include "engine/base/Triangulate.h"

namespace {

constexpr float LeastDistance = 0.006f;  // the library takes nearer points for one
constexpr float LeastArea = 1e-5f;
constexpr std::size_t MostCorners = b2_maxPolygonVertices;

float Distance(vec2 a, vec2 b) { return std::hypot(a.x - b.x, a.y - b.y); }

// Positive when the way from a over b to c turns left: (0, 0), (1, 0), (1, 1) gives 1.
float Cross(vec2 a, vec2 b, vec2 c) { return (b.x - a.x) * (c.y - b.y) - (b.y - a.y) * (c.x - b.x); }

// Compares with the last point kept, not the last one seen: of points 0.004 apart every second one
// stays. The first and last aren't compared, which the callers do where an outline closes.
void DropRepeated(std::vector<vec2>& points) {
    std::vector<vec2> kept;
    for (vec2 point : points)
        if (IsInWorld(point) && (kept.empty() || Distance(kept.back(), point) > LeastDistance))
            kept.push_back(point);
    points = std::move(kept);
}

using Piece = std::vector<int>;

bool IsConvex(const Piece& piece, const std::vector<vec2>& points) {
    for (std::size_t i = 0; i < piece.size(); ++i) {
        vec2 a = points[piece[i]], b = points[piece[(i + 1) % piece.size()]];
        // The small tolerance lets corners on a straight line pass despite rounding.
        if (Cross(a, b, points[piece[(i + 2) % piece.size()]]) < -1e-6f) return false;
    }
    return true;
}

// Both counter-clockwise; empty if they share no edge or the whole wouldn't do.
Piece Merge(const Piece& a, const Piece& b, const std::vector<vec2>& points) {
    // The two corners of the shared edge occur in both pieces: two triangles make 3 + 3 - 2 = 4.
    if (a.size() + b.size() - 2 > MostCorners) return {};
    for (std::size_t i = 0; i < a.size(); ++i) {
        for (std::size_t j = 0; j < b.size(); ++j) {
            // Pieces that turn the same way run along a shared edge in opposite directions.
            if (a[i] != b[(j + 1) % b.size()] || a[(i + 1) % a.size()] != b[j]) continue;
            Piece merged;
            // For {0, 1, 2} and {0, 2, 3} the shared edge is 2-0: all of the first piece gives 0,
            // 1, 2, then the second adds only its 3.
            for (std::size_t k = 0; k < a.size(); ++k) merged.push_back(a[(i + 1 + k) % a.size()]);
            for (std::size_t k = 0; k + 2 < b.size(); ++k) merged.push_back(b[(j + 2 + k) % b.size()]);
            if (IsConvex(merged, points)) return merged;
        }
    }
    return {};
}

std::vector<Piece> ConvexPieces(const std::vector<vec2>& outline) {
    std::vector<vec3> points;
    for (vec2 point : outline) points.emplace_back(point, 0);
    std::vector<int> triangles = Triangulate::Points(points);
    std::vector<Piece> pieces;
    // The corners are taken backwards because Merge and AddPiece need them counter-clockwise.
    for (std::size_t i = 0; i + 2 < triangles.size(); i += 3)
        pieces.push_back({triangles[i + 2], triangles[i + 1], triangles[i]});

    for (std::size_t i = 0; i < pieces.size(); ++i) {
        for (std::size_t j = i + 1; j < pieces.size(); ++j) {
            Piece merged = Merge(pieces[i], pieces[j], outline);
            if (merged.empty()) continue;
            pieces[i] = std::move(merged);
            pieces.erase(pieces.begin() + static_cast<std::ptrdiff_t>(j));
            j = i;  // the larger one may now fit others
        }
    }
    return pieces;
}

bool AddPiece(const Piece& piece, const std::vector<vec2>& points, const AddShape& add) {
    std::vector<vec2> corners;
    for (int index : piece) corners.push_back(points[index]);
    DropRepeated(corners);
    while (corners.size() > 1 && Distance(corners.front(), corners.back()) <= LeastDistance)
        corners.pop_back();
    float area = 0, length = 0;
    for (std::size_t i = 2; i < corners.size(); ++i) {
        // Adds up twice the area of a fan around the first corner, so a unit square gives 2.
        // Clockwise corners come out negative and fail the test below, which for a length of 10
        // asks for at least 0.0001.
        area += Cross(corners[0], corners[i - 1], corners[i]);
        length = std::max(length, Distance(corners[0], corners[i]));
    }
    // The longer it is, the less is known of its width.
    if (corners.size() < 3 || area < std::max(LeastArea, 1e-6f * length * length)) return false;
    std::vector<b2Vec2> vertices;
    for (vec2 corner : corners) vertices.emplace_back(corner.x, corner.y);
    b2PolygonShape shape;
    shape.Set(vertices.data(), static_cast<int>(vertices.size()));
    add(shape);
    return true;
}

}  // namespace

bool AddCircle(vec2 middle, float radius, const AddShape& add) {
    // Written as a negated range so that a radius that isn't a number fails too.
    if (!(radius > 0.001f && radius < WorldEdge) || !IsInWorld(middle)) return false;
    b2CircleShape shape;
    shape.m_radius = radius;
    shape.m_p = {middle.x, middle.y};
    add(shape);
    return true;
}

bool AddChains(std::vector<vec2> points, bool isClosed, const AddShape& add) {
    DropRepeated(points);
    // A line whose ends meet becomes a loop. It needs more than three points, so that three are
    // left for the loop without the last.
    if (points.size() > 3 && Distance(points.front(), points.back()) <= LeastDistance) {
        isClosed = true;
        points.pop_back();
    }
    if (points.size() < (isClosed ? 3u : 2u)) return false;
    std::vector<b2Vec2> line;
    for (vec2 point : points) line.emplace_back(point.x, point.y);
    // A chain holds only from the right of its way, so another one runs back.
    for (int way = 0; way < 2; ++way) {
        b2ChainShape chain;
        int count = static_cast<int>(line.size());
        if (isClosed) {
            chain.CreateLoop(line.data(), count);
        } else {
            // The extra points carry the line straight on past its ends: from (0, 0) to (1, 0)
            // they are (-1, 0) and (2, 0).
            chain.CreateChain(line.data(), count, line[0] + (line[0] - line[1]),
                              line[count - 1] + (line[count - 1] - line[count - 2]));
        }
        add(chain);
        std::reverse(line.begin(), line.end());
    }
    return true;
}

bool AddArea(std::vector<vec2> outline, bool isStill, const AddShape& add) {
    DropRepeated(outline);
    if (isStill && outline.size() > MostCorners) return AddChains(outline, true, add);
    std::vector<Piece> pieces = ConvexPieces(outline);
    // Wheels would feel the seams between the pieces.
    if (isStill && pieces.size() > 1) return AddChains(outline, true, add);
    bool any = false;
    // Pieces too thin to use are left out; one that holds is enough for success.
    for (const Piece& piece : pieces) any |= AddPiece(piece, outline, add);
    return any;
}
