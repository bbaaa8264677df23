#pragma once

#include <cstdint>
#include <string>
#include <string_view>

// A colour with its opacity, each part from 0 to 1.
struct Color {
    float r = 1, g = 1, b = 1, a = 1;

    static Color Bytes(int r, int g, int b, int a = 255) {
        return {r / 255.0f, g / 255.0f, b / 255.0f, a / 255.0f};
    }
    // "RRGGBB" or "RRGGBBAA", with or without "#". Anything else is white.
    static Color Hex(std::string_view text);
    static bool IsHex(std::string_view text);

    Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
    std::uint32_t Packed() const;  // R in the lowest byte, as vertex colours want it
    std::string ToHex() const;     // "RRGGBB", or "RRGGBBAA" when not opaque

    bool operator==(const Color&) const = default;
};

inline Color operator*(const Color& a, const Color& b) {
    return {a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a};
}
inline Color Lerp(const Color& from, const Color& to, float t) {
    return {from.r + (to.r - from.r) * t, from.g + (to.g - from.g) * t, from.b + (to.b - from.b) * t,
            from.a + (to.a - from.a) * t};
}
