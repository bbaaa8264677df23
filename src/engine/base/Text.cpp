/*
 * Turns numbers into text and back independent of the locale, splits, joins and compares strings,
 * and converts between UTF-8 and code points. Three templates do the work behind the ToText and
 * Parse functions. Case and blanks are ASCII only, so the bytes of longer signs pass through
 * unchanged. A failed read gives an empty optional, and broken UTF-8 gives U+FFFD.
 */
#include "engine/base/Text.h"

#include <algorithm>
#include <charconv>
#include <cmath>

namespace {

template <class T>
std::string Write(T value) {
    char text[64];
    auto result = std::to_chars(text, text + sizeof text, value);
    return {text, result.ptr};
}

// The shortest that reads back the same, but 100000 and not 1e+05: players get to see it.
template <class T>
std::string WriteDecimal(T value) {
    if (!std::isfinite(value)) return "0";
    T size = std::abs(value);
    // Outside this range the exponent form keeps the text short: written in full, a double near
    // 1e308 would not fit the 64 bytes. Zero lies below the lower limit and needs its own test.
    bool isPlain = size == 0 || (size >= T(1e-5) && size < T(1e15));
    char text[64];
    auto result = std::to_chars(text, text + sizeof text, value,
                                isPlain ? std::chars_format::fixed : std::chars_format::scientific);
    return {text, result.ptr};
}

template <class T>
std::optional<T> Read(std::string_view text) {
    // Trim returns a new string, which must live as long as the view into it.
    std::string trimmed = Trim(text);
    std::string_view rest = trimmed;
    // from_chars accepts no leading plus. In "+-5" the plus stays, so that the text is refused.
    if (rest.starts_with('+') && !rest.starts_with("+-")) rest.remove_prefix(1);
    // "nan" and "inf" are no numbers that anybody could go on with.
    if (rest.empty() || rest.find_first_not_of("0123456789.eE+-") != std::string_view::npos) return {};
    T value{};
    auto result = std::from_chars(rest.data(), rest.data() + rest.size(), value);
    // The number must use up the whole text: "12-3" stops after 12 and gives nothing, and so does
    // a value out of range.
    if (result.ec != std::errc() || result.ptr != rest.data() + rest.size()) return {};
    return value;
}

char Lower(char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c + 32) : c; }

}  // namespace

std::string ToText(int value) { return Write(value); }
std::string ToText(long long value) { return Write(value); }
std::string ToText(double value) { return WriteDecimal(value); }
std::string ToText(float value) { return WriteDecimal(value); }
std::string ToText(bool value) { return value ? "true" : "false"; }

std::string ToFixed(double value, int decimals) {
    if (!std::isfinite(value)) value = 0;
    // Rounded by hand first: the library would send an exact half to the even neighbour.
    double scale = std::pow(10.0, decimals);
    double scaled = std::abs(value) * scale;
    // The small extra lifts values that fall just short of a half: 1.005 with two decimals scales
    // to 100.49999999999999 and still becomes 1.01. From 1e15 on the value goes to the library as
    // it is.
    if (scaled < 1e15) value = std::copysign(std::floor(scaled + 0.5 + scaled * 1e-15) / scale, value);
    // The largest double has 309 digits before its point; the rest is for the sign, the point and
    // the decimals.
    char text[400];
    auto result = std::to_chars(text, text + sizeof text, value, std::chars_format::fixed, decimals);
    std::string written(text, result.ptr);
    // With one decimal -0.04 would come out as "-0.0"; the sign is dropped.
    bool isZero = written.find_first_of("123456789") == std::string::npos;
    return isZero && written.starts_with('-') ? written.substr(1) : written;
}

double RoundEven(double value, int decimals) {
    double scale = std::pow(10.0, decimals);
    // Under the default rounding mode an exact half goes to the even neighbour, so 2.5 becomes 2
    // and 3.5 becomes 4.
    return std::nearbyint(value * scale) / scale;
}

std::optional<int> ParseInt(std::string_view text) { return Read<int>(text); }
std::optional<long long> ParseLong(std::string_view text) { return Read<long long>(text); }
std::optional<double> ParseDouble(std::string_view text) { return Read<double>(text); }
std::optional<float> ParseFloat(std::string_view text) { return Read<float>(text); }

// Gives at least one part: "a,,b" has an empty one in the middle, and an empty text gives a single
// empty part. An empty separator leaves the text whole.
std::vector<std::string> Split(std::string_view text, std::string_view separator) {
    std::vector<std::string> parts;
    for (;;) {
        std::size_t at = separator.empty() ? std::string_view::npos : text.find(separator);
        parts.emplace_back(text.substr(0, at));
        if (at == std::string_view::npos) return parts;
        text.remove_prefix(at + separator.size());
    }
}

std::string Join(const std::vector<std::string>& parts, std::string_view separator) {
    std::string joined;
    for (std::size_t i = 0; i < parts.size(); ++i) {
        if (i > 0) joined += separator;
        joined += parts[i];
    }
    return joined;
}

std::string Trim(std::string_view text) {
    constexpr std::string_view blanks = " \t\r\n\f\v";
    std::size_t first = text.find_first_not_of(blanks);
    if (first == std::string_view::npos) return {};
    return std::string(text.substr(first, text.find_last_not_of(blanks) - first + 1));
}

std::string ToLower(std::string_view text) {
    std::string lower(text);
    std::transform(lower.begin(), lower.end(), lower.begin(), Lower);
    return lower;
}

std::string ReplaceAll(std::string_view text, std::string_view from, std::string_view to) {
    // The text put in is not searched again, so it may itself contain what is being replaced.
    return from.empty() ? std::string(text) : Join(Split(text, from), to);
}

bool EqualsIgnoringCase(std::string_view a, std::string_view b) {
    return std::equal(a.begin(), a.end(), b.begin(), b.end(),
                      [](char x, char y) { return Lower(x) == Lower(y); });
}

// Puts arguments in place of their numbers in braces: "{1} of {0}" with a and b gives "b of a".
// Braces without a valid number stay as written, and braces inside an argument are not filled.
std::string Fill(std::string_view pattern, const std::vector<std::string>& arguments) {
    std::string filled;
    for (std::size_t i = 0; i < pattern.size(); ++i) {
        std::size_t end = pattern[i] == '{' ? pattern.find('}', i) : std::string_view::npos;
        std::optional<int> index;
        if (end != std::string_view::npos) index = ParseInt(pattern.substr(i + 1, end - i - 1));
        if (index && *index >= 0 && *index < static_cast<int>(arguments.size())) {
            filled += arguments[static_cast<std::size_t>(*index)];
            i = end;
        } else {
            filled += pattern[i];
        }
    }
    return filled;
}

// Leaves out the surrogate halves and whatever lies beyond the last code point, 0x10FFFF.
static bool IsSign(char32_t sign) { return sign < 0xD800 || (sign >= 0xE000 && sign < 0x110000); }

// Needs `at` to be inside the text, and moves it by at least one byte even on broken input, so
// loops over a text come to an end.
char32_t NextSign(std::string_view text, std::size_t& at) {
    constexpr char32_t smallest[] = {0, 0x80, 0x800, 0x10000};  // with so many bytes after the first
    auto first = static_cast<unsigned char>(text[at++]);
    // 0x80 to 0xBF only continue a sign, and 0xC0 and 0xC1 could only begin one that fits a single
    // byte.
    int more = first < 0x80                    ? 0
               : first >= 0xF0 && first < 0xF8 ? 3
               : first >= 0xE0 && first < 0xF0 ? 2
               : first >= 0xC2 && first < 0xE0 ? 1
                                               : -1;
    if (more < 0) return 0xFFFD;
    // The mask keeps the payload of the first byte: 0x1F, 0x0F or 0x07 for one, two or three more.
    // E2 82 AC starts with 2 and grows to 0x82, then 0x20AC.
    char32_t sign = more == 0 ? first : first & (0x3Fu >> more), least = smallest[more];
    for (; more > 0; --more) {
        // The byte that does not fit is left unread, since it may begin the next sign.
        if (at >= text.size() || (static_cast<unsigned char>(text[at]) & 0xC0) != 0x80) return 0xFFFD;
        sign = sign << 6 | (static_cast<unsigned char>(text[at++]) & 0x3Fu);
    }
    // Refuses signs written with more bytes than they need, such as E0 80 80 for 0.
    return sign >= least && IsSign(sign) ? sign : 0xFFFD;
}

std::u32string ToSigns(std::string_view text) {
    std::u32string signs;
    for (std::size_t at = 0; at < text.size();) signs += NextSign(text, at);
    return signs;
}

std::string FromSigns(std::u32string_view signs) {
    std::string text;
    for (char32_t sign : signs) {
        if (!IsSign(sign)) sign = 0xFFFD;
        auto add = [&](char32_t byte) { text += static_cast<char>(byte); };
        if (sign < 0x80) {
            add(sign);
        } else if (sign < 0x800) {
            // The upper bits go into the first byte and six into each that follows: 0xE9 becomes
            // C3 A9.
            add(0xC0 | sign >> 6);
            add(0x80 | (sign & 0x3F));
        } else if (sign < 0x10000) {
            add(0xE0 | sign >> 12);
            add(0x80 | (sign >> 6 & 0x3F));
            add(0x80 | (sign & 0x3F));
        } else {
            add(0xF0 | sign >> 18);
            add(0x80 | (sign >> 12 & 0x3F));
            add(0x80 | (sign >> 6 & 0x3F));
            add(0x80 | (sign & 0x3F));
        }
    }
    return text;
}

std::size_t SignCount(std::string_view text) { return ToSigns(text).size(); }
