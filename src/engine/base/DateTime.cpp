/*
 * Converts between ticks, calendar dates, Unix seconds, local time and text. Ticks are the one
 * stored form: the constructor builds them from a date by way of std::chrono's days since 1970,
 * and Parts goes the same way back. The kind only decides whether ToLocal and ToUtc shift the
 * ticks. The clock set for the device is shared by the whole program.
 */
#include "engine/base/DateTime.h"

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <ctime>

using std::chrono::days;
using std::chrono::sys_days;
using std::chrono::year_month_day;

static constexpr std::int64_t UnixStart = 621'355'968'000'000'000;  // 1970-01-01
static constexpr std::int64_t TicksPerDay = 86400 * TimeSpan::TicksPerSecond;
static std::function<DateTime()> deviceClock;

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second, DateKind kind)
    : _kind(kind) {
    // A day past the end of its month runs on into the next: 31 April becomes 1 May. Parse
    // therefore checks its numbers before it comes here.
    sys_days date = std::chrono::year(year) / month / day;
    _ticks = UnixStart + date.time_since_epoch().count() * TicksPerDay +
             (hour * 3600LL + minute * 60 + second) * TimeSpan::TicksPerSecond;
}

DateTime DateTime::UtcNow() {
    if (deviceClock) return deviceClock().As(DateKind::Utc);
    auto since = std::chrono::system_clock::now().time_since_epoch();
    // A tick is 100 nanoseconds, hence the division.
    return DateTime(UnixStart + std::chrono::duration_cast<std::chrono::nanoseconds>(since).count() / 100,
                    DateKind::Utc);
}

void DateTime::SetDeviceClock(std::function<DateTime()> clock) { deviceClock = std::move(clock); }

// Damaged numbers still give a date that can be written and read.
DateTime DateTime::FromUnix(std::int64_t seconds) {
    // The limits are the start of year 1 and midnight at the start of 9999-12-31. Clamping comes
    // before the multiplication, which huge numbers would overflow.
    static const std::int64_t first = DateTime().ToUnix(), last = DateTime(9999, 12, 31).ToUnix();
    return DateTime(UnixStart + std::clamp(seconds, first, last) * TimeSpan::TicksPerSecond, DateKind::Utc);
}

// Division cuts towards zero, so 1.5 seconds before 1970 gives -1.
std::int64_t DateTime::ToUnix() const { return (_ticks - UnixStart) / TimeSpan::TicksPerSecond; }

// Takes the ticks as UTC whatever their kind. The offset includes summer time if it holds at that
// moment.
TimeSpan LocalOffset(const DateTime& utc) {
    std::time_t seconds = utc.ToUnix();
    std::tm local{};
    localtime_r(&seconds, &local);
    return TimeSpan::Seconds(static_cast<double>(local.tm_gmtoff));
}

DateTime DateTime::ToLocal() const {
    if (_kind == DateKind::Local) return *this;
    return (*this + LocalOffset(*this)).As(DateKind::Local);
}

DateTime DateTime::ToUtc() const {
    if (_kind == DateKind::Utc) return *this;
    // The offset belongs to the moment in UTC, so guess that first.
    DateTime guess = *this - LocalOffset(*this);
    // Say clocks go from one hour ahead to two at 01:00 UTC. Local 01:30, read as UTC, gives two
    // hours and the guess 23:30 the day before; there the offset is one hour, so the result is
    // 00:30 UTC.
    return (*this - LocalOffset(guess)).As(DateKind::Utc);
}

DateTime::Calendar DateTime::Parts() const {
    // Moves the day count from year 1 to 1970, where sys_days begins: tick 0 becomes day -719162.
    std::int64_t day = _ticks / TicksPerDay - UnixStart / TicksPerDay;
    year_month_day date{sys_days(days(day))};
    return {static_cast<int>(date.year()), static_cast<int>(static_cast<unsigned>(date.month())),
            static_cast<int>(static_cast<unsigned>(date.day()))};
}

int DateTime::DayOfYear() const { return (Date() - DateTime(Year(), 1, 1)).Days() + 1; }

// Day 0, 1 January of year 1, was a Monday in this calendar, so adding 1 makes Sunday 0.
int DateTime::DayOfWeek() const { return static_cast<int>((_ticks / TicksPerDay + 1) % 7); }

DateTime DateTime::Date() const { return DateTime(_ticks - _ticks % TicksPerDay, _kind); }

std::string DateTime::Format(std::string_view pattern) const {
    struct Part {
        std::string_view name;
        int value;
    };
    Calendar date = Parts();
    const Part parts[] = {{"yyyy", date.year}, {"MM", date.month}, {"dd", date.day},
                          {"HH", Hour()},      {"mm", Minute()},   {"ss", Second()}};
    std::string text;
    while (!pattern.empty()) {
        const Part* found = nullptr;
        // No name begins with another and case counts, so at most one fits: "MM" is the month,
        // "mm" the minute.
        for (const Part& part : parts)
            if (pattern.starts_with(part.name)) found = &part;
        if (!found) {
            text += pattern.front();
            pattern.remove_prefix(1);
            continue;
        }
        char number[8];
        // The length of the name is the width, filled with zeros: month 3 under "MM" gives "03".
        // The remainder keeps the number to four digits, within the buffer.
        std::snprintf(number, sizeof number, "%0*d", static_cast<int>(found->name.size()),
                      found->value % 10000);
        text += number;
        pattern.remove_prefix(found->name.size());
    }
    return text;
}

std::optional<DateTime> DateTime::Parse(std::string_view text) {
    int month, day, year, hour, minute, second;
    char rest;
    std::string copy(text);
    // Exactly six values must be read. Any character after the seconds fills rest, makes it seven
    // and is refused. The copy is there because sscanf needs a closing zero, which a string_view
    // may lack.
    if (std::sscanf(copy.c_str(), "%2d/%2d/%4d %2d:%2d:%2d%c", &month, &day, &year, &hour, &minute, &second,
                    &rest) != 6)
        return {};
    // ok() refuses dates such as 02/30, but it accepts year 0, which lies before the first tick.
    if (!(std::chrono::year(year) / month / day).ok() || year < 1 || hour < 0 || hour > 23 || minute < 0 ||
        minute > 59 || second < 0 || second > 59)
        return {};
    return DateTime(year, month, day, hour, minute, second);
}
