#pragma once

#include <vector>

#include "engine/base/Math.h"

// Cuts a simple polygon into triangles, ear by ear. Only x and y count.
class Triangulate {
public:
    // Three indices a triangle, clockwise with y up. An outline that crosses itself gives what was found by
    // then.
    static std::vector<int> Points(const std::vector<vec3>& points);

    static float Area(const std::vector<vec3>& points);              // above 0 when it runs counter-clockwise
    static bool InsideTriangle(vec2 a, vec2 b, vec2 c, vec2 point);  // edges belong to it

private:
    static bool Snip(const std::vector<vec3>& points, int u, int v, int w, const std::vector<int>& rest);
};
