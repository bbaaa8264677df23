/*
 * Plane geometry for outlines, in x and y only: where segments cross, how a line is lengthened,
 * which way a corner turns, and whether a new line would cut a closed outline.
 */
#include "level/LineSegments.h"

#include <algorithm>
#include <cmath>

static bool IsBetween(float value, float end) {
    return end > 0 ? value >= 0 && value <= end : value <= 0 && value >= end;
}

static bool Overlap(float a1, float a2, float b1, float b2) {
    return std::max(a1, a2) >= std::min(b1, b2) && std::min(a1, a2) <= std::max(b1, b2);
}

bool LineIntersection(vec3 p1, vec3 p2, vec3 p3, vec3 p4, vec3& intersection) {
    if (!Overlap(p1.x, p2.x, p3.x, p4.x) || !Overlap(p1.y, p2.y, p3.y, p4.y)) return false;
    vec3 a = p2 - p1, b = p3 - p4, c = p1 - p3;
    // For (0,0)-(4,4) and (0,4)-(4,0), whole is -32 and along -16, so the crossing lies halfway,
    // at (2,2). Parallel lines give 0 and count as not crossing, even when they overlap.
    float whole = a.y * b.x - a.x * b.y;
    float along = c.x * b.y - c.y * b.x;
    if (whole == 0 || !IsBetween(along, whole) || !IsBetween(a.x * c.y - a.y * c.x, whole)) return false;
    intersection.x = p1.x + a.x * along / whole;
    intersection.y = p1.y + a.y * along / whole;
    return true;
}

vec3 ExtendLineSegment(vec3 a, vec3 b, float length) {
    float distance = glm::length(vec2(b - a));
    // Keeps b's z; a segment without length has no direction, so b is returned.
    return length == 0 || distance == 0 ? b : b + vec3(vec2(b - a) / distance * length, 0);
}

static vec3 At(const std::vector<vec3>& points, int index) { return points[static_cast<std::size_t>(index)]; }

bool IsRightTurn(const std::vector<vec3>& points, int a, int b, int c) {
    vec3 first = At(points, b) - At(points, a), second = At(points, c) - At(points, b);
    return first.x * second.y - first.y * second.x < 0;
}

bool IntersectsExistingLines(const std::vector<vec3>& points, int a, int b) {
    vec3 from = At(points, a), to = At(points, b), crossing;
    for (std::size_t i = 0; i < points.size(); ++i) {
        vec3 start = points[i], end = points[(i + 1) % points.size()];
        // Edges sharing an end with the new line touch it there and mustn't count.
        bool isJoined = from == start || from == end || to == start || to == end;
        if (!isJoined && LineIntersection(from, to, start, end, crossing)) return true;
    }
    return false;
}
