#pragma once

#include "native/ALocalNotification.h"

// What the device reminds the player of while he is away.

// The next prize of the daily gifts, in the afternoon.
class NotificationDailyCheckIn : public ALocalNotification {
public:
    void CreateNotifications() override;
};

// The prizes of subscribers.
class NotificationSubscription : public ALocalNotification {
public:
    void CreateNotifications() override;
};

// An event that ends soon.
class NotificationEvent : public ALocalNotification {
public:
    void CreateNotifications() override;

private:
    static constexpr int _minutesBeforeExpiring = 720;
};
