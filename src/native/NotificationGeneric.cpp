#include "native/NotificationGeneric.h"

#include "data/Localization.h"

void NotificationGeneric::CreateNotifications() {
    std::string title = Localization::Instance().Get("Kelvarox");
    std::string text = Localization::Instance().Get("TimeToHitTheTrack");
    auto after = [&](int hours) {
        return CreateNotification(hours * SecondsPerHour, text, text, title, {}, true);
    };
    for (int hours : {HourDelayOne, HourDelayTwo, HourDelayThree}) AddNotification(after(hours));
    AddRepeatingNotification(after(HourIntervalRepeat));
}
