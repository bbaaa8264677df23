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
    float whole = a.y * b.x - a.x * b.y;
    float along = c.x * b.y - c.y * b.x;
    if (whole == 0 || !IsBetween(along, whole) || !IsBetween(a.x * c.y - a.y * c.x, whole)) return false;
    intersection.x = p1.x + a.x * along / whole;
    intersection.y = p1.y + a.y * along / whole;
    return true;
}

vec3 ExtendLineSegment(vec3 a, vec3 b, float length) {
    float distance = glm::length(vec2(b - a));
    return length == 0 || distance == 0 ? b : b + vec3(vec2(b - a) / distance * length, 0);
}
