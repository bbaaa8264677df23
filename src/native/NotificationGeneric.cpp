/*
 * Plans three single reminders and one that repeats, all with the same title and text, at times
 * counted in seconds: 3 hours become 10800.
 */
#include "native/NotificationGeneric.h"

#include "data/Localization.h"

void NotificationGeneric::CreateNotifications() {
    std::string title = Translated("Kelvarox");
    std::string text = Translated("TimeToHitTheTrack");
    auto after = [&](int hours) {
        return CreateNotification(hours * SecondsPerHour, text, text, title, {}, true);
    };
    for (int hours : {HourDelayOne, HourDelayTwo, HourDelayThree}) AddNotification(after(hours));
    AddRepeatingNotification(after(HourIntervalRepeat));
}
