#pragma once

#include <string>

#include "engine/base/Math.h"
#include "engine/base/Ref.h"

class Template;

// As the location of the level has it, with its letters before the name, or else as all have it.
Ref<Template> FindProp(const std::string& folder, const std::string& name);

// Degrees by which a piece of road between two points is turned, if `way` leads back to the first one.
float AngleToRoad(vec3 way);
float RandomPropSize();  // many small ones, few large ones
