/*
 * Keeps single reminders in a list until ScheduleNotifications hands them over, while repeating
 * ones go straight to the notifier and are not listed. Initialize sets its handlers first, since
 * the notifier may call InitializeFinished before its own Initialize returns.
 */
#include "native/NotificationModel.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "native/ALocalNotification.h"
#include "native/library/LocalNotifier.h"

// The notifier is chosen once, here: a later LocalNotifier::Use does not reach this model.
NotificationModel::NotificationModel() : Notifier(LocalNotifier::Current()) {}

void NotificationModel::Initialize() {
    if (Notifier.IsInitialized()) return;
    Notifier.InitializeFinished = [] { Log::Info("reminders can come"); };
    Notifier.Received = [](const LocalNotifier::Reminder& reminder) {
        Log::Info("a reminder came: " + reminder.Title);
    };
    Notifier.Initialize(true, 0, false);
}

int NotificationModel::GetMaxID() const {
    int most = 0;
    for (const auto& notification : _notifications) most = std::max(most, notification->Id);
    return most;
}

bool NotificationModel::AddNotification(std::shared_ptr<Notification> notification) {
    // Compares pointers, not contents, so two reminders with equal text both get in.
    if (std::ranges::find(_notifications, notification) != _notifications.end()) return false;
    _notifications.push_back(std::move(notification));
    return true;
}

static LocalNotifier::Reminder ToReminder(const Notification& notification) {
    return {notification.Id, notification.Title, notification.Message(), notification.UserData};
}

void NotificationModel::AddRepeatingNotification(const std::shared_ptr<Notification>& notification) {
    // Writes 1000, 1001 and so on into the caller's object, whatever Id it had.
    notification->Id = FirstRepeatingId + _repeating++;
    Notifier.ScheduleRepeating(ALocalNotification::GetTimeOffset(notification->Seconds),
                               notification->Seconds, ToReminder(*notification));
}

// The list stays filled, so a second call hands the same ids over again.
void NotificationModel::ScheduleNotifications() {
    for (const auto& notification : _notifications)
        Notifier.Schedule(ALocalNotification::GetTimeOffset(notification->Seconds),
                          ToReminder(*notification));
}

void NotificationModel::CancelNotifications() {
    _notifications.clear();
    _repeating = 0;
    Notifier.CancelAll();
}
