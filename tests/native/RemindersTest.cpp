/*
 * Moves the device clock about and checks which reminders are planned when the game loses focus
 * and that they vanish when it returns. A notifier that only writes down its calls is used for the
 * planning. The later tests use the real one, with its session bus made unreachable, to see that
 * reminders arrive and that one in progress doesn't spoil the exit.
 */
#include <gtest/gtest.h>

#include <atomic>
#include <thread>

#include "data/SettingsData.h"
#include "engine/base/DateTime.h"
#include "engine/base/Text.h"
#include "native/library/LocalNotifier.h"
#include "rewards/NotificationManager.h"
#include "rewards/wheel/SpinManager.h"

namespace {

struct Notifier : LocalNotifier {
    std::vector<std::string> Scheduled;  // "id after seconds", and how often

    bool IsInitialized() const override { return false; }
    void Initialize(bool, int, bool) override {}
    void Schedule(double seconds, const Reminder& reminder) override {
        Scheduled.push_back(ToText(reminder.Id) + " after " + ToText(seconds));
    }
    void ScheduleRepeating(double seconds, double interval, const Reminder& reminder) override {
        Scheduled.push_back(ToText(reminder.Id) + " after " + ToText(seconds) + " every " + ToText(interval));
    }
    void CancelAll() override { Scheduled.clear(); }
};

void SetClock(int hour) {
    DateTime::SetDeviceClock([hour] { return DateTime(2024, 3, 5, hour, 0, 0, DateKind::Utc); });
}

}  // namespace

TEST(Reminders, ComeByDayWhileTheGameIsAway) {
    // Local time must equal the UTC clock set below, or the hours would shift with the machine's
    // time zone.
    setenv("TZ", "UTC", 1);
    // Reminders due at night wait until 8:30: from 23:00 that is 9.5 hours or 34200 seconds, from
    // 7:00 it is 5400, and at noon nothing.
    for (auto [hour, wait] : {std::pair{23, 34200}, {7, 5400}, {12, 0}}) {
        SetClock(hour);
        EXPECT_EQ(ALocalNotification::GetTimeOffset(0), wait) << hour;
    }
    Notifier notifier;
    LocalNotifier::Use(&notifier);
    NotificationManager& manager = NotificationManager::Instance();
    manager.ChangeFocus(false);
    // The clock stands at noon, so the first is due at 15:00 and the others after one and two
    // days. The repeating one comes every four days.
    EXPECT_EQ(notifier.Scheduled, (std::vector<std::string>{"1000 after 345600 every 345600", "1 after 10800",
                                                            "2 after 86400", "3 after 172800"}));
    SetClock(21);
    manager.ChangeFocus(false);
    // Three hours after 21:00 is midnight, so it moves to 8:30, which is 11.5 hours or 41400
    // seconds away.
    EXPECT_EQ(notifier.Scheduled[1], "1 after 41400") << "it would have been midnight";
    // Still four, not eight: leaving clears the earlier plan before it makes a new one.
    EXPECT_EQ(notifier.Scheduled.size(), 4u);

    SetClock(12);
    SpinManager& spins = SpinManager::Instance();
    spins.FreeTickesDaily = 0;
    // Five hours are 18000 seconds, which replace the usual three hours of the first reminder.
    spins.NextSpinTime = ServerTime::Now() + TimeSpan::Hours(5);
    manager.ChangeFocus(false);
    EXPECT_EQ(notifier.Scheduled[1], "1 after 18000") << "the wheel can be spun again";
    spins.NextSpinTime = ServerTime::Now() - TimeSpan::Hours(1);
    manager.ChangeFocus(false);
    EXPECT_EQ(notifier.Scheduled.size(), 4u) << "not as he leaves";
    manager.ChangeFocus(true);
    EXPECT_TRUE(notifier.Scheduled.empty());
    SettingsManager::data().ToggleNotification();
    manager.ChangeFocus(false);
    EXPECT_TRUE(notifier.Scheduled.empty());

    auto reminder = std::make_shared<Notification>();
    EXPECT_TRUE(NotificationModel::Instance().AddNotification(reminder));
    EXPECT_FALSE(NotificationModel::Instance().AddNotification(reminder));
    // The notifier lives on this test's stack, so it must be taken out of use before the test
    // ends.
    LocalNotifier::Use(nullptr);
}

TEST(Reminders, TellTheGameWhenTheyCome) {
    setenv("DBUS_SESSION_BUS_ADDRESS", "none:", 1);     // whether or not there is a desktop
    auto came = std::make_shared<std::atomic<int>>(0);  // the notifier may outlive this test
    LocalNotifier& notifier = LocalNotifier::Current();
    notifier.Received = [came](const LocalNotifier::Reminder& reminder) { came->store(reminder.Id); };
    notifier.Schedule(0, {7, "Come back!", "", {}});
    for (int i = 0; i < 1000 && *came == 0; ++i) std::this_thread::sleep_for(std::chrono::milliseconds(5));
    EXPECT_EQ(*came, 7);
}

// One that comes again is shown at the very moment at which the game ends.
TEST(Reminders, HoldNobodyWhoLeaves) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");  // in a process that has no notifier yet
    auto leave = [] {
        setenv("DBUS_SESSION_BUS_ADDRESS", "none:", 1);
        LocalNotifier& notifier = LocalNotifier::Current();
        // std::exit doesn't unwind the stack, so this flag stays valid for a callback that is
        // still running.
        std::atomic<bool> isShown = false;
        notifier.Received = [&](const LocalNotifier::Reminder&) {
            isShown = true;
            // Keeps the callback busy while the main thread is already leaving.
            std::this_thread::sleep_for(std::chrono::milliseconds(50));
        };
        notifier.ScheduleRepeating(0, 1, {7, "Come back!", "", {}});
        while (!isShown) std::this_thread::yield();
        std::exit(0);
    };
    EXPECT_EXIT(leave(), testing::ExitedWithCode(0), "");
}
