#pragma once

#include <cstdint>
#include <string>

#include "engine/base/DateTime.h"

namespace qvt::core::extensions {

enum class DateTimeComponent { None, Second, Minute, Hour, Day };

// Unix times, and the countdowns that timed rewards, offers and seasons show.
namespace DateTimeExtensions {

DateTime FromUnixTimestamp(std::int64_t seconds);
std::int64_t ToUnixTimestamp(const DateTime& date);  // what isn't marked as UTC counts as local time

std::string ToShortTimeString(TimeSpan span);                      // 26:03:04
std::string ToShortTimeStringWithDays(TimeSpan span);              // 01:02:03:04
std::string ToPrettyTimeString(TimeSpan span, bool shortVersion);  // 1d 2h, or 1d; a month has 30 days
std::string ZeroPaddedInteger(int number, int length);

// The largest unit of which the span holds at least one. False if that is less than a second.
bool GetBiggestComponent(TimeSpan span, int& value, DateTimeComponent& component);

// Of two dates or two spans.
template <class T>
T Min(const T& a, const T& b) {
    return a < b ? a : b;
}
template <class T>
T Max(const T& a, const T& b) {
    return a > b ? a : b;
}
TimeSpan ZeroOrMore(TimeSpan span);

}  // namespace DateTimeExtensions
}  // namespace qvt::core::extensions
