/*
 * Builds one object for each kind of reminder and, at every change of focus, clears what was
 * scheduled, setting it anew only when focus is lost and the player's setting allows it.
 */
#include "rewards/NotificationManager.h"

#include "data/SettingsData.h"
#include "native/NotificationGeneric.h"
#include "rewards/RewardReminders.h"
#include "rewards/wheel/NotificationDailySpin.h"

NotificationManager::NotificationManager() {
    _notifications.push_back(std::make_unique<NotificationDailySpin>());
    _notifications.push_back(std::make_unique<NotificationGeneric>());
    _notifications.push_back(std::make_unique<NotificationEvent>());
    _notifications.push_back(std::make_unique<NotificationDailyCheckIn>());
    _notifications.push_back(std::make_unique<NotificationSubscription>());
}

void NotificationManager::ChangeFocus(bool focused) {
    NotificationModel& model = NotificationModel::Instance();
    // Cancelling comes before the check, so returning to the game or switching the setting off
    // also clears earlier reminders.
    model.CancelNotifications();
    if (focused || !SettingsManager::data().GetNotification()) return;
    for (const auto& kind : _notifications) kind->CreateNotifications();
    model.ScheduleNotifications();
}
