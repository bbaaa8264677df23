/*
 * Converts colours between float parts, hex text and packed 32-bit numbers. Both ways out go
 * through ToByte, so they clamp and round alike.
 */
#include "engine/base/Color.h"

#include <algorithm>
#include <cmath>
#include <cstdio>

namespace {

// Rounding, not cutting off, brings a colour made from bytes back to the same bytes; 0.5 gives
// 127.5 and so 128.
int ToByte(float part) { return static_cast<int>(std::lround(std::clamp(part, 0.0f, 1.0f) * 255)); }

int HexDigit(char c) {
    if (c >= '0' && c <= '9') return c - '0';
    if (c >= 'a' && c <= 'f') return c - 'a' + 10;
    if (c >= 'A' && c <= 'F') return c - 'A' + 10;
    return -1;
}

}  // namespace

bool Color::IsHex(std::string_view text) {
    if (!text.empty() && text[0] == '#') text.remove_prefix(1);
    return (text.size() == 6 || text.size() == 8) &&
           std::all_of(text.begin(), text.end(), [](char c) { return HexDigit(c) >= 0; });
}

Color Color::Hex(std::string_view text) {
    if (!IsHex(text)) return {};
    // IsHex has made sure that there is a first character.
    if (text[0] == '#') text.remove_prefix(1);
    // Opacity stays at 255 when only six digits are given.
    int bytes[4] = {0, 0, 0, 255};
    for (std::size_t i = 0; i < text.size() / 2; ++i)
        bytes[i] = HexDigit(text[i * 2]) * 16 + HexDigit(text[i * 2 + 1]);
    return Bytes(bytes[0], bytes[1], bytes[2], bytes[3]);
}

std::uint32_t Color::Packed() const {
    // Opacity is made unsigned before the shift, as 255 << 24 doesn't fit a signed int.
    return static_cast<std::uint32_t>(ToByte(r) | ToByte(g) << 8 | ToByte(b) << 16) |
           static_cast<std::uint32_t>(ToByte(a)) << 24;
}

std::string Color::ToHex() const {
    // Eight digits and the closing zero.
    char text[9];
    int length = std::snprintf(text, sizeof text, "%02X%02X%02X", ToByte(r), ToByte(g), ToByte(b));
    if (ToByte(a) < 255) std::snprintf(text + length, sizeof text - length, "%02X", ToByte(a));
    return text;
}
