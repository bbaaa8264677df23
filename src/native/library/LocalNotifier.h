#pragma once

#include <functional>
#include <map>
#include <string>

// The device's service for reminders. Here they are shown on the desktop, by a timer in the game: so they
// only come while it runs. One with the id of an earlier one takes its place.
class LocalNotifier {
public:
    struct Reminder {
        int Id = 0;
        std::string Title;
        std::string Message;
        std::map<std::string, std::string> UserData;
    };

    std::function<void()> InitializeFinished;
    // Its time has come while the game runs. Called on the notifier's own thread.
    std::function<void(const Reminder&)> Received;

    virtual ~LocalNotifier() = default;
    virtual bool IsInitialized() const = 0;
    virtual void Initialize(bool willHandleReceived, int firstId, bool incrementalId) = 0;
    virtual void Schedule(double seconds, const Reminder& reminder) = 0;
    virtual void ScheduleRepeating(double seconds, double interval, const Reminder& reminder) = 0;
    virtual void CancelAll() = 0;

    static LocalNotifier& Current();
    static void Use(LocalNotifier* notifier);  // none: the usual one
};
