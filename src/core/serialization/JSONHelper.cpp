/*
 * Converts vectors, rotations, colours and number lists to texts with commas, and the small values
 * back. The writers share Write and WriteList; the readers share ReadNumbers, which yields all the
 * numbers asked for or nothing, so a result is never half read and half default.
 */
#include "core/serialization/JSONHelper.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <cmath>
#include <optional>

#include "engine/base/Text.h"

namespace JSONHelper {

namespace {

constexpr float Farthest = 1e6f;  // no place, size or colour of the game is that large

// The first so many parts between commas, if all of them are numbers that make sense.
template <std::size_t Count>
std::optional<std::array<float, Count>> ReadNumbers(std::string_view text) {
    std::array<float, Count> numbers;
    for (std::size_t i = 0; i < Count; ++i) {
        std::size_t comma = text.find(',');
        std::optional<float> number = ParseFloat(text.substr(0, comma));
        // Written as a negated <= so that NaN, for which each comparison is false, is refused as
        // well. A missing part fails too: "1" can't give two numbers. Parts after the last one
        // wanted are ignored, so "1,2,3" read as two gives 1 and 2.
        if (!number || !(std::fabs(*number) <= Farthest) ||
            (comma == std::string_view::npos && i + 1 < Count))
            return {};
        numbers[i] = *number;
        text.remove_prefix(comma == std::string_view::npos ? text.size() : comma + 1);
    }
    return numbers;
}

std::string Write(std::initializer_list<float> numbers, int decimals = 2) {
    std::string text;
    // The text is empty only before the first number, so that is the one without a comma.
    for (float number : numbers) text += (text.empty() ? "" : ",") + ToFixed(number, decimals);
    return text;
}

template <class Number, class ToString>
std::string WriteList(const std::vector<Number>& values, ToString toString) {
    std::string text;
    for (Number value : values) text += (text.empty() ? "" : ",") + toString(value);
    return text;
}

// At most 15 digits, and for very large and small numbers an exponent: 1E+15.
std::string GeneralText(double value) {
    char text[40];
    auto end = std::to_chars(text, text + sizeof text, value, std::chars_format::general, 15).ptr;
    std::replace(text, end, 'e', 'E');
    return {text, end};
}

}  // namespace

std::string Vector2ToJSONString(vec2 value) { return Write({value.x, value.y}); }
std::string Vector2ToJSONStringPrec(vec2 value) { return Write({value.x, value.y}, 5); }
std::string Vector3ToJSONString(vec3 value) { return Write({value.x, value.y, value.z}); }
std::string Vector3ToJSONStringPrec(vec3 value) {
    return Vector2ToJSONStringPrec(value) + "," + ToFixed(value.z, 2);
}
std::string QuaternionToJSONString(const quat& value) { return Write({value.x, value.y, value.z, value.w}); }
std::string ColorToJSONString(const Color& value) { return Write({value.r, value.g, value.b, value.a}); }
std::string Color32ToJSONString(const Color& value) {
    return Write({value.r * 255, value.g * 255, value.b * 255, value.a * 255}, 0);
}
// Alpha is set to 1 first, so colours that differ only in alpha give the same text.
std::string ColorToHex(const Color& value) { return value.WithAlpha(1).ToHex(); }

std::string IntArrayToCSVString(const std::vector<int>& values) {
    return WriteList(values, [](int value) { return ToText(value); });
}
std::string LongArrayToCSVString(const std::vector<long long>& values) {
    return WriteList(values, [](long long value) { return ToText(value); });
}
std::string DoubleArrayToCSVString(const std::vector<double>& values) {
    return WriteList(values, GeneralText);
}

vec2 Vector2FromJSONString(std::string_view text, vec3 defaultValue) {
    auto numbers = ReadNumbers<2>(text);
    // If either part is bad, both come from the default, whose z is dropped.
    return numbers ? vec2((*numbers)[0], (*numbers)[1]) : vec2(defaultValue);
}

vec3 Vector3FromJSONString(std::string_view text, vec3 defaultValue) {
    auto numbers = ReadNumbers<3>(text);
    return numbers ? vec3((*numbers)[0], (*numbers)[1], (*numbers)[2]) : defaultValue;
}

quat QuaternionFromJSONString(std::string_view text) {
    auto numbers = ReadNumbers<4>(text);
    if (!numbers) return quat();
    auto [x, y, z, w] = *numbers;
    // The text has w last, but the constructor wants it first: "0,0,0,1" becomes quat(1, 0, 0, 0).
    return quat(w, x, y, z);
}

Color ColorFromJSONString(std::string_view text) {
    auto numbers = ReadNumbers<4>(text);
    if (!numbers) return {};
    auto [r, g, b, a] = *numbers;
    return {r, g, b, a};
}

Color Color32FromJSONString(std::string_view text) {
    auto numbers = ReadNumbers<4>(text);
    if (!numbers) return {};
    auto [r, g, b, a] = *numbers;
    // Undoes the scaling of Color32ToJSONString: 0.2 is written as 51, and 51 / 255 is 0.2 again.
    // Nothing is clamped here.
    return {r / 255, g / 255, b / 255, a / 255};
}

// Cuts off alpha digits: "FF8000CC" is read as "FF8000".
Color HexToColor(std::string_view text) { return Color::Hex(text.substr(0, 6)); }

}  // namespace JSONHelper
