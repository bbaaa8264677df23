#pragma once

#include <memory>
#include <vector>

#include "core/SingletonInstance.h"
#include "native/Notification.h"

class LocalNotifier;

// Collects reminders, and hands them to the device.
class NotificationModel : public SingletonInstance<NotificationModel> {
public:
    NotificationModel();
    void Initialize();

    int GetMaxID() const;                                              // of those that wait here; 0: none do
    bool AddNotification(std::shared_ptr<Notification> notification);  // false: it waits already
    // Goes to the device at once, and comes again and again.
    void AddRepeatingNotification(const std::shared_ptr<Notification>& notification);
    void ScheduleNotifications();
    void CancelNotifications();  // here and on the device

private:
    static constexpr int FirstRepeatingId = 1000;  // so that no single one takes their place

    LocalNotifier& Notifier;
    std::vector<std::shared_ptr<Notification>> _notifications;
    int _repeating = 0;
};
