#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/base/Action.h"

namespace qvt::core::extensions {

namespace NumberExtensions {

// 1,234,567; numbers below `showAbove` stay plain.
std::string PrettyString(long long value, int showAbove);
std::string PrettyString(int value);  // from 10,000 on

}  // namespace NumberExtensions

namespace StringExtensions {

inline bool IsNullOrEmpty(std::string_view text) { return text.empty(); }
std::optional<std::string> EmptyToNull(std::string text);
std::string TruncateLongString(std::string_view text, int maxLength);  // counts signs, not bytes

}  // namespace StringExtensions

namespace RandomExtensions {

// False if there is nothing to call.
template <class... Args>
bool TryInvoke(const Action<Args...>& action, std::type_identity_t<Args>... args) {
    if (!action) return false;
    action(args...);
    return true;
}
constexpr long long HoursToDays(long long hours) { return hours / 24; }

}  // namespace RandomExtensions
}  // namespace qvt::core::extensions

namespace Extensions {
namespace StringExtensions = qvt::core::extensions::StringExtensions;
}
