#pragma once

#include "engine/base/Math.h"

// Quadratic curves, by which outlines of ground and track are bent.
class Bezier {
public:
    static vec3 Curve(vec3 from, vec3 control, vec3 to, float t);
    // The control point with which the curve bulges right up to the handle.
    static vec3 Control(vec3 from, vec3 to, vec3 handle);
    // How many points a bent stretch gets: one every `detail` of its way.
    static int Steps(float detail);
};
