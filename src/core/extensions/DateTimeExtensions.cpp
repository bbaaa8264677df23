/*
 * Converts dates to and from Unix seconds and writes time spans as clocks or as short texts of one
 * or two units. The clock formats share Clock and differ in where whole days go: into the hours or
 * into a field of their own.
 */
#include "core/extensions/DateTimeExtensions.h"

#include "engine/base/Text.h"

namespace qvt::core::extensions::DateTimeExtensions {

namespace {

// The hours come separately, since the caller decides whether they include the days; minutes and
// seconds are taken from the span.
std::string Clock(int hours, TimeSpan span) {
    return ZeroPaddedInteger(hours, 2) + ":" + ZeroPaddedInteger(span.Minutes(), 2) + ":" +
           ZeroPaddedInteger(span.Seconds(), 2);
}

}  // namespace

DateTime FromUnixTimestamp(std::int64_t seconds) { return DateTime::FromUnix(seconds); }

std::int64_t ToUnixTimestamp(const DateTime& date) { return date.ToUtc().ToUnix(); }

// Total hours take in the days, so 1 day and 2 hours start with 26.
std::string ToShortTimeString(TimeSpan span) { return Clock(static_cast<int>(span.TotalHours()), span); }

std::string ToShortTimeStringWithDays(TimeSpan span) {
    std::string clock = Clock(span.Hours(), span);
    return span.Days() < 1 ? clock : ZeroPaddedInteger(span.Days(), 2) + ":" + clock;
}

std::string ToPrettyTimeString(TimeSpan span, bool shortVersion) {
    int months = span.Days() / 30;
    int daysOfMonth = span.Days() % 30;
    // The second unit is written even when it is zero, so two full hours read "2h 0m".
    auto pretty = [&](int first, const char* firstUnit, int second, const char* secondUnit) {
        std::string text = ToText(first) + firstUnit;
        return shortVersion ? text : text + " " + ToText(second) + secondUnit;
    };
    // Whatever is smaller than the second unit is dropped: 45 days are 1 month and 15 days, which
    // gives "1m 2w". The letter m stands for months here and for minutes further down.
    if (months >= 1) return pretty(months, "m", daysOfMonth / 7, "w");
    // 10 days give "1w 3d". Below this line the span has fewer than 7 days.
    if (daysOfMonth >= 7) return pretty(daysOfMonth / 7, "w", daysOfMonth % 7, "d");
    if (span.Days() >= 1) return pretty(span.Days(), "d", span.Hours(), "h");
    if (span.Hours() >= 1) return pretty(span.Hours(), "h", span.Minutes(), "m");
    if (span.Minutes() >= 1) return pretty(span.Minutes(), "m", span.Seconds(), "s");
    return ToText(span.Seconds()) + "s";
}

std::string ZeroPaddedInteger(int number, int length) {
    std::string text = ToText(number);
    auto wanted = static_cast<std::size_t>(length);
    // A number that is already longer stays whole: 123 at length 2 is "123".
    return text.size() < wanted ? std::string(wanted - text.size(), '0') + text : text;
}

bool GetBiggestComponent(TimeSpan span, int& value, DateTimeComponent& component) {
    const std::pair<int, DateTimeComponent> parts[] = {{span.Days(), DateTimeComponent::Day},
                                                       {span.Hours(), DateTimeComponent::Hour},
                                                       {span.Minutes(), DateTimeComponent::Minute},
                                                       {span.Seconds(), DateTimeComponent::Second}};
    // The order matters, as the first part of at least 1 wins: 3 hours 20 minutes skip the days
    // and give 3 and Hour.
    for (const auto& part : parts) {
        if (part.first < 1) continue;
        std::tie(value, component) = part;
        return true;
    }
    value = 0;
    component = DateTimeComponent::None;
    return false;
}

TimeSpan ZeroOrMore(TimeSpan span) { return Max(span, TimeSpan()); }

}  // namespace qvt::core::extensions::DateTimeExtensions
