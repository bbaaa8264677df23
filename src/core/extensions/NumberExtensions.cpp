/*
 * Turns numbers into short display text; digit grouping is passed on to the function of the same
 * name in qvt::core::extensions.
 */
#include "core/extensions/NumberExtensions.h"

#include <array>
#include <cstdio>

#include "core/extensions/TextExtensions.h"

std::string NumberExtensions::PrettyString(long long value, int showAbove) {
    return qvt::core::extensions::NumberExtensions::PrettyString(value, showAbove);
}

static std::string SevenDigits(float value) {
    std::array<char, 32> text{};
    // %g drops trailing zeros, so 1500 divided by 1000 becomes 1.5 and 2000 becomes 2.
    std::snprintf(text.data(), text.size(), "%.7g", static_cast<double>(value));
    return text.data();
}

std::string NumberExtensions::BigValueString(float value) {
    // Negative numbers pass both tests by and are never shortened.
    if (value >= 1000000) return SevenDigits(value / 1000000) + "M";
    if (value >= 1000) return SevenDigits(value / 1000) + "K";
    return SevenDigits(value);
}
