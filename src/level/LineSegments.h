#pragma once

#include <vector>

#include "engine/base/Math.h"

// Whether two lines between points cross, in x and y; ends that touch count. `intersection` keeps its z.
bool LineIntersection(vec3 p1, vec3 p2, vec3 p3, vec3 p4, vec3& intersection);
// The end of a line, pushed on by a length.
vec3 ExtendLineSegment(vec3 a, vec3 b, float length);

// Of a closed outline: whether the way from a over b to c turns right, and whether a straight way from a to b
// would cross it. Lines that only share an end don't cross.
bool IsRightTurn(const std::vector<vec3>& points, int a, int b, int c);
bool IntersectsExistingLines(const std::vector<vec3>& points, int a, int b);
