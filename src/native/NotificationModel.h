#pragma once

#include <memory>

#include "core/SingletonInstance.h"
#include "native/Notification.h"

// Hands reminders to the device.
class NotificationModel : public SingletonInstance<NotificationModel> {
public:
    void Initialize() {}
    int GetMaxID() const { return 0; }
    bool AddNotification(const std::shared_ptr<Notification>&) { return false; }
    void AddRepeatingNotification(const std::shared_ptr<Notification>&) {}
};
