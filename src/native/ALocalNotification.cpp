/*
 * Tells day from night on the player's clock, counting from the server's time, and moves a moment
 * in the night to the next morning. Remind takes its seconds as they are, so shifting them with
 * GetTimeOffset is up to the caller.
 */
#include "native/ALocalNotification.h"

#include <cstdio>

#include "core/ServerTime.h"
#include "data/Localization.h"

static TimeSpan TimeOfDay(const char* text) {
    int hours = 0, minutes = 0;
    std::sscanf(text, "%d:%d", &hours, &minutes);
    return TimeSpan::Seconds(hours * 3600 + minutes * 60);
}

TimeSpan ALocalNotification::GetMinTime() { return TimeOfDay(minTime); }
TimeSpan ALocalNotification::GetMaxTime() { return TimeOfDay(maxTime); }

static TimeSpan TimeOfDayIn(int seconds) {
    DateTime then = (ServerTime::Now() + TimeSpan::Seconds(seconds)).ToLocal();
    return then - then.Date();
}

bool ALocalNotification::IsInNightTime(int seconds) {
    TimeSpan time = TimeOfDayIn(seconds);
    // 08:30 and 22:30 themselves still belong to the day.
    return time < GetMinTime() || time > GetMaxTime();
}

int ALocalNotification::GetTimeOffset(int seconds) {
    if (!IsInNightTime(seconds)) return seconds;
    TimeSpan time = TimeOfDayIn(seconds);
    double left = GetMinTime().TotalSeconds() - time.TotalSeconds();
    // Before midnight the morning is tomorrow's: 23:00 gives -14.5 hours, and a day more makes
    // 9.5.
    if (left < 0) left += TimeSpan::Days(1).TotalSeconds();
    return seconds + static_cast<int>(left);
}

void ALocalNotification::Remind(double seconds, const std::string& text) {
    std::string message = Translated(text);
    AddNotification(
        CreateNotification(static_cast<int>(seconds), message, message, Translated("Kelvarox"), {}, false));
}
