#pragma once

#include <compare>
#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>

// A length of time, in ticks of 100 nanoseconds.
struct TimeSpan {
    std::int64_t Ticks = 0;

    static constexpr std::int64_t TicksPerSecond = 10'000'000;
    static TimeSpan Seconds(double seconds) { return {static_cast<std::int64_t>(seconds * TicksPerSecond)}; }
    static TimeSpan Hours(double hours) { return Seconds(hours * 3600); }
    static TimeSpan Days(double days) { return Seconds(days * 86400); }

    double TotalSeconds() const { return static_cast<double>(Ticks) / TicksPerSecond; }
    double TotalHours() const { return TotalSeconds() / 3600; }
    double TotalDays() const { return TotalSeconds() / 86400; }
    int Days() const { return static_cast<int>(Ticks / TicksPerSecond / 86400); }
    int Hours() const { return static_cast<int>(Ticks / TicksPerSecond / 3600 % 24); }
    int Minutes() const { return static_cast<int>(Ticks / TicksPerSecond / 60 % 60); }
    int Seconds() const { return static_cast<int>(Ticks / TicksPerSecond % 60); }

    auto operator<=>(const TimeSpan&) const = default;
};

enum class DateKind { Unspecified, Utc, Local };

// A moment, in ticks since the year 1. Two of them compare by their ticks, whatever their kind.
class DateTime {
public:
    DateTime() = default;
    explicit DateTime(std::int64_t ticks, DateKind kind = DateKind::Unspecified)
        : _ticks(ticks), _kind(kind) {}
    DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0,
             DateKind kind = DateKind::Unspecified);

    static DateTime UtcNow();  // by the device's clock
    static DateTime Now() { return UtcNow().ToLocal(); }
    static void SetDeviceClock(std::function<DateTime()> clock);  // for tests; none: the real one
    static DateTime FromUnix(std::int64_t seconds);

    std::int64_t Ticks() const { return _ticks; }
    DateKind Kind() const { return _kind; }
    DateTime As(DateKind kind) const { return DateTime(_ticks, kind); }
    DateTime ToLocal() const;     // what has no kind counts as UTC
    DateTime ToUtc() const;       // what has no kind counts as local
    std::int64_t ToUnix() const;  // of its ticks as they are

    int Year() const { return Parts().year; }
    int Month() const { return Parts().month; }
    int Day() const { return Parts().day; }
    int DayOfYear() const;
    int DayOfWeek() const;  // 0: Sunday
    int Hour() const { return static_cast<int>(_ticks / TimeSpan::TicksPerSecond / 3600 % 24); }
    int Minute() const { return static_cast<int>(_ticks / TimeSpan::TicksPerSecond / 60 % 60); }
    int Second() const { return static_cast<int>(_ticks / TimeSpan::TicksPerSecond % 60); }
    int Millisecond() const { return static_cast<int>(_ticks / 10'000 % 1000); }
    DateTime Date() const;  // its midnight

    // MM dd yyyy HH mm ss; everything else stands for itself.
    std::string Format(std::string_view pattern = "MM/dd/yyyy HH:mm:ss") const;
    static std::optional<DateTime> Parse(std::string_view text);  // of that pattern

    DateTime operator+(TimeSpan span) const { return DateTime(_ticks + span.Ticks, _kind); }
    DateTime operator-(TimeSpan span) const { return DateTime(_ticks - span.Ticks, _kind); }
    TimeSpan operator-(const DateTime& other) const { return {_ticks - other._ticks}; }
    auto operator<=>(const DateTime& other) const { return _ticks <=> other._ticks; }
    bool operator==(const DateTime& other) const { return _ticks == other._ticks; }

private:
    struct Calendar {
        int year, month, day;
    };
    Calendar Parts() const;

    std::int64_t _ticks = 0;
    DateKind _kind = DateKind::Unspecified;
};

// How much later local clocks are than UTC, at that moment of UTC.
TimeSpan LocalOffset(const DateTime& utc);
