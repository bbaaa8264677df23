#pragma once

#include <nlohmann/json.hpp>
#include <string>
#include <vector>

#include "engine/base/Math.h"

using Json = nlohmann::ordered_json;

// The records that the files of levels are made of.
namespace records {

constexpr float RidePlane = 1;
constexpr float RoadFront = -0.2f;
// The drawn edge of the road lies over what the wheels roll on.
constexpr float DrawnEdge = 0.075f;

std::string Text(vec2 point);
std::string Text(vec3 point);

Json Object(const std::string& name, vec3 place, float turn = 0, vec3 scale = vec3(1));
// A copy of a template of "Prefabs/InteractiveObject", with the keys of its parameter sets.
Json Placed(const std::string& templateName, vec2 place, Json parameters = Json::array(), float turn = 0);
Json Zone(const std::string& tag, int layer, const std::vector<vec2>& outline, vec2 place = vec2(0));
Json Picture(const std::string& sheet, const std::string& sprite, vec3 place, vec3 scale,
             vec3 turn = vec3(0));

}  // namespace records
