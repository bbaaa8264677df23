#include "level/Bezier.h"

#include <cmath>

vec3 Bezier::Curve(vec3 from, vec3 control, vec3 to, float t) {
    float a = 1 - t;
    return to * t * t + (from * a * a + (control + control) * a * t);
}

vec3 Bezier::Control(vec3 from, vec3 to, vec3 handle) {
    vec3 way = to - from;
    float length = std::sqrt(way.x * way.x + way.y * way.y + way.z * way.z);
    vec3 direction = length < 0.00001f ? vec3(0) : way / length;
    vec3 offset = handle - from;
    vec3 foot = from + direction * (direction.x * offset.x + direction.y * offset.y + direction.z * offset.z);
    return foot + (handle - foot) * 2.0f;
}

int Bezier::Steps(float detail) {
    // A missing value reads as 0, which would never end.
    if (detail == 0 || !std::isfinite(detail)) detail = 0.1f;
    return static_cast<int>(std::fmin(std::ceil(1 / detail), 1000.0f));
}
