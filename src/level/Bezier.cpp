/*
 * Turns key points into a closed outline with quadratic bends.
 */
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
    // The foot of the handle on the chord. The curve rises only half as high as its control point,
    // hence the doubling: from (0,0), to (10,0) and handle (3,2) give control (3,4), and a peak of
    // 2.
    vec3 foot = from + direction * (direction.x * offset.x + direction.y * offset.y + direction.z * offset.z);
    return foot + (handle - foot) * 2.0f;
}

int Bezier::Steps(float detail) {
    // A missing value reads as 0, which would never end.
    if (detail == 0 || !std::isfinite(detail)) detail = 0.1f;
    // Rounded up, so 0.3 gives 4 steps, and capped at 1000.
    return static_cast<int>(std::fmin(std::ceil(1 / detail), 1000.0f));
}

std::vector<vec3> Bezier::Outline(const std::vector<vec3>& keyPoints, const std::vector<bool>& isCurve,
                                  const std::vector<vec3>& handles, float detail, std::vector<int>* keys) {
    std::vector<vec3> points;
    if (keys) keys->clear();
    for (std::size_t i = 0; i < keyPoints.size(); ++i) {
        vec3 from = keyPoints[i], to = keyPoints[(i + 1) % keyPoints.size()];
        bool bulges = i < isCurve.size() && isCurve[i] && i < handles.size();
        vec3 control = bulges ? Control(from, to, handles[i]) : from;
        int steps = bulges ? Steps(detail) : 1;
        for (int k = 0; k < steps; ++k) {
            // The share k / steps stays below 1, because the end point is added as the start of
            // the next stretch and would otherwise appear twice.
            points.push_back(Curve(from, control, to, static_cast<float>(k) / static_cast<float>(steps)));
            if (keys) keys->push_back(static_cast<int>(i));
        }
    }
    return points;
}
