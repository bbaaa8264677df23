#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Color.h"
#include "engine/base/Math.h"

// How level files and saved data write small values: as numbers with commas between them. Damaged texts read
// as the default, or as the value that the type has by itself.
namespace JSONHelper {

std::string Vector2ToJSONString(vec2 value);      // two decimals
std::string Vector2ToJSONStringPrec(vec2 value);  // five
std::string Vector3ToJSONString(vec3 value);
std::string Vector3ToJSONStringPrec(vec3 value);  // five, and two for z
std::string QuaternionToJSONString(const quat& value);
std::string ColorToJSONString(const Color& value);    // parts from 0 to 1
std::string Color32ToJSONString(const Color& value);  // parts from 0 to 255
std::string ColorToHex(const Color& value);           // "RRGGBB"

std::string IntArrayToCSVString(const std::vector<int>& values);
std::string LongArrayToCSVString(const std::vector<long long>& values);
std::string DoubleArrayToCSVString(const std::vector<double>& values);

vec2 Vector2FromJSONString(std::string_view text, vec3 defaultValue = vec3(0));
vec3 Vector3FromJSONString(std::string_view text, vec3 defaultValue = vec3(0));
quat QuaternionFromJSONString(std::string_view text);
Color ColorFromJSONString(std::string_view text);
Color Color32FromJSONString(std::string_view text);
Color HexToColor(std::string_view text);  // the first six digits

}  // namespace JSONHelper
