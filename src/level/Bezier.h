#pragma once

#include <vector>

#include "engine/base/Math.h"

// Quadratic curves, by which outlines of ground and track are bent.
class Bezier {
public:
    static vec3 Curve(vec3 from, vec3 control, vec3 to, float t);
    // The control point with which the curve bulges right up to the handle.
    static vec3 Control(vec3 from, vec3 to, vec3 handle);
    // How many points a bent stretch gets: one every `detail` of its way.
    static int Steps(float detail);
    // A closed outline. From each marked key point to the next it bulges up to the key point's handle. `keys`
    // tells for each point from which key point it comes.
    static std::vector<vec3> Outline(const std::vector<vec3>& keyPoints, const std::vector<bool>& isCurve,
                                     const std::vector<vec3>& handles, float detail,
                                     std::vector<int>* keys = nullptr);
};
