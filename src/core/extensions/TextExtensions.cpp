/*
 * Formats whole numbers and trims text; both PrettyString overloads end in one grouping loop.
 */
#include "core/extensions/TextExtensions.h"

#include "engine/base/Text.h"

namespace qvt::core::extensions {

std::string NumberExtensions::PrettyString(long long value, int showAbove) {
    std::string text = ToText(value);
    if (value < showAbove) return text;
    // Works from the end: 1234567 gets a comma at 4, then at 1. Stopping at three or fewer keeps
    // 123456 from starting with one.
    for (std::size_t left = text.size(); left > 3;) text.insert(left -= 3, 1, ',');
    return text;
}

std::string NumberExtensions::PrettyString(int value) { return PrettyString(value, 10000); }

std::optional<std::string> StringExtensions::EmptyToNull(std::string text) {
    if (text.empty()) return {};
    return text;
}

std::string StringExtensions::TruncateLongString(std::string_view text, int maxLength) {
    return FromSigns(ToSigns(text).substr(0, static_cast<std::size_t>(maxLength)));
}

}  // namespace qvt::core::extensions
