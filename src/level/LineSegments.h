#pragma once

#include "engine/base/Math.h"

// Whether two lines between points cross, in x and y; ends that touch count. `intersection` keeps its z.
bool LineIntersection(vec3 p1, vec3 p2, vec3 p3, vec3 p4, vec3& intersection);
// The end of a line, pushed on by a length.
vec3 ExtendLineSegment(vec3 a, vec3 b, float length);
