#pragma once

#include "native/ALocalNotification.h"

// Reminds somebody who has been away for hours, days, and then every few days.
class NotificationGeneric : public ALocalNotification {
public:
    void CreateNotifications() override;

private:
    static constexpr int SecondsPerHour = 3600;
    static constexpr int HourDelayOne = 3;
    static constexpr int HourDelayTwo = 24;
    static constexpr int HourDelayThree = 48;
    static constexpr int HourIntervalRepeat = 96;
};

// The prizes for coming back speak for themselves.
class NotificationReturningReward : public ALocalNotification {
public:
    void CreateNotifications() override {}
};
