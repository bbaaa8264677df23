#pragma once

#include <memory>
#include <vector>

#include "native/ALocalNotification.h"

// Holds one of each kind of reminder. They are set while the game is in the background, if the player wants
// any.
class NotificationManager : public SingletonInstance<NotificationManager> {
public:
    NotificationManager();
    void ChangeFocus(bool focused);

private:
    std::vector<std::unique_ptr<ALocalNotification>> _notifications;
};
