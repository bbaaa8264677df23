/*
 * Cuts a polygon by walking round the outline that is left and taking off corners until fewer than
 * three points remain. Points first uses Area to bring the indices into counter-clockwise order,
 * because Snip and InsideTriangle judge a corner by the sign of Cross. A cut only takes an index
 * out of the list; the points themselves stay as they are.
 */
#include "engine/base/Triangulate.h"

#include <algorithm>
#include <limits>

namespace {

float Cross(vec2 from, vec2 to, vec2 point) {
    return (to.x - from.x) * (point.y - from.y) - (to.y - from.y) * (point.x - from.x);
}

}  // namespace

float Triangulate::Area(const std::vector<vec3>& points) {
    float doubled = 0;
    // Without points the first index wraps round, but the loop doesn't run and the area is 0.
    for (std::size_t previous = points.size() - 1, i = 0; i < points.size(); previous = i++)
        doubled += points[previous].x * points[i].y - points[i].x * points[previous].y;
    return doubled * 0.5f;
}

bool Triangulate::InsideTriangle(vec2 a, vec2 b, vec2 c, vec2 point) {
    return Cross(b, c, point) >= 0 && Cross(a, b, point) >= 0 && Cross(c, a, point) >= 0;
}

bool Triangulate::Snip(const std::vector<vec3>& points, int u, int v, int w, const std::vector<int>& rest) {
    vec2 a(points[rest[u]]), b(points[rest[v]]), c(points[rest[w]]);
    // Cross is twice the corner's area here: a flat or inward corner is no ear.
    if (Cross(a, b, c) < std::numeric_limits<float>::denorm_min()) return false;
    for (int i = 0; i < static_cast<int>(rest.size()); ++i)
        if (i != u && i != v && i != w && InsideTriangle(a, b, c, vec2(points[rest[i]]))) return false;
    return true;
}

std::vector<int> Triangulate::Points(const std::vector<vec3>& points) {
    std::vector<int> triangles;
    if (points.size() < 3) return triangles;

    // The outline that is still to be cut, counter-clockwise.
    std::vector<int> rest(points.size());
    for (std::size_t i = 0; i < rest.size(); ++i) rest[i] = static_cast<int>(i);
    if (Area(points) <= 0) std::reverse(rest.begin(), rest.end());

    int v = static_cast<int>(rest.size()) - 1;
    // Two rounds without an ear end the search; each cut starts the count anew.
    int attemptsLeft = 2 * static_cast<int>(rest.size());
    while (rest.size() >= 3) {
        if (attemptsLeft-- <= 0) return triangles;
        int count = static_cast<int>(rest.size());
        int u = v >= count ? 0 : v;
        v = u + 1 >= count ? 0 : u + 1;
        int w = v + 1 >= count ? 0 : v + 1;
        if (!Snip(points, u, v, w, rest)) continue;
        triangles.insert(triangles.end(), {rest[u], rest[v], rest[w]});
        rest.erase(rest.begin() + v);
        attemptsLeft = 2 * static_cast<int>(rest.size());
    }
    // A square 0, 1, 2, 3 is cut into 3 0 1 and 1 2 3, and leaves as 3 2 1 and 1 0 3.
    std::reverse(triangles.begin(), triangles.end());
    return triangles;
}
