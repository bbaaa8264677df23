#pragma once

#include "native/ALocalNotification.h"

// Reminds of the next free spin of the prize wheel.
class NotificationDailySpin : public ALocalNotification {
public:
    void CreateNotifications() override;
};
