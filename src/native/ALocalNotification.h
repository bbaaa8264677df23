#pragma once

#include "engine/base/DateTime.h"
#include "native/NotificationModel.h"

// A kind of reminder, which makes its own ones. None comes at night.
class ALocalNotification {
public:
    virtual ~ALocalNotification() = default;
    virtual void CreateNotifications() = 0;

    // So many seconds from now, or later: when the next morning begins, if that is in the night.
    static int GetTimeOffset(int seconds);
    static bool IsInNightTime(int seconds);

protected:
    static constexpr const char* minTime = "08:30";  // of the player's own clock
    static constexpr const char* maxTime = "22:30";
    static TimeSpan GetMinTime();
    static TimeSpan GetMaxTime();

    static int NextId() { return NotificationModel::Instance().GetMaxID() + 1; }
    static std::shared_ptr<Notification> CreateNotification(
        int seconds, const std::string& message, const std::string& messageIOS, const std::string& title,
        const std::map<std::string, std::string>& userData, bool sound) {
        return std::make_shared<Notification>(
            Notification{NextId(), title, message, messageIOS, seconds, sound, userData});
    }
    // Silently, after so many seconds. The text is a key of the languages' files.
    static void Remind(double seconds, const std::string& text);
    static bool AddNotification(const std::shared_ptr<Notification>& notification) {
        return NotificationModel::Instance().AddNotification(notification);
    }
    static void AddRepeatingNotification(const std::shared_ptr<Notification>& notification) {
        NotificationModel::Instance().AddRepeatingNotification(notification);
    }
};
