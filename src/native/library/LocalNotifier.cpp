/*
 * Shows reminders through the desktop's notification service on D-Bus. Scheduling gives each
 * reminder a shared flag and queues it on the worker; when its time comes the worker checks the
 * flag, shows it, calls Received and, if it repeats, queues it again. Cancelling or replacing only
 * clears the flag, so the queued work stays and ends by itself. InitializeFinished must be set
 * before Initialize, and Received before the first reminder is due.
 */
#include "native/library/LocalNotifier.h"

#include <dbus/dbus.h>

#include <atomic>
#include <memory>
#include <utility>

#include "native/library/Worker.h"

namespace {

// Talks to the desktop on a thread of its own, since an answer may take its time.
class DesktopNotifier : public LocalNotifier {
public:
    bool IsInitialized() const override { return _isInitialized; }
    void Initialize(bool, int, bool) override {
        _isInitialized = true;
        if (InitializeFinished) InitializeFinished();
    }
    void Schedule(double seconds, const Reminder& reminder) override {
        // An interval of 0 means once: Wait does not queue it again.
        ScheduleRepeating(seconds, 0, reminder);
    }
    void ScheduleRepeating(double seconds, double interval, const Reminder& reminder) override {
        auto isWanted = std::make_shared<std::atomic<bool>>(true);
        // For a new id the map gives an empty pointer; for a known one the earlier flag is cleared
        // and its work comes to nothing.
        if (auto earlier = std::exchange(_scheduled[reminder.Id], isWanted)) *earlier = false;
        Wait(seconds, interval, reminder, isWanted);
    }
    void CancelAll() override {
        for (auto& [id, isWanted] : _scheduled) *isWanted = false;
        _scheduled.clear();
    }

private:
    using Wish = std::shared_ptr<std::atomic<bool>>;

    void Wait(double seconds, double interval, const Reminder& reminder, const Wish& isWanted) {
        _worker.Do(
            [=, this] {
                if (!*isWanted) return;
                Show(reminder);
                if (Received) Received(reminder);
                // Counted from the end of this showing: 10 and 60 come after about 10, 70 and 130
                // seconds. If it was cancelled meanwhile, the next round finds the flag cleared.
                if (interval > 0) Wait(interval, interval, reminder, isWanted);
            },
            seconds);
    }

    void Show(const Reminder& reminder) {
        DBusConnection* bus = dbus_bus_get(DBUS_BUS_SESSION, nullptr);
        if (!bus) return;  // a device without a desktop
        // The library would otherwise end the whole process when the bus goes away.
        dbus_connection_set_exit_on_disconnect(bus, false);
        constexpr const char* place = "/org/freedesktop/Notifications";
        constexpr const char* service = "org.freedesktop.Notifications";
        DBusMessage* call = dbus_message_new_method_call(service, place, service, "Notify");
        if (Fill(*call, reminder)) {
            constexpr int milliseconds = 2000;
            // Blocks the worker for up to two seconds, so later reminders wait behind it.
            DBusMessage* answer = dbus_connection_send_with_reply_and_block(bus, call, milliseconds, nullptr);
            if (answer) {
                // The desktop's number goes back to it in the next call for this id, to replace
                // the old bubble; the first time it is 0, which asks for a new one.
                dbus_message_get_args(answer, nullptr, DBUS_TYPE_UINT32, &_shown[reminder.Id],
                                      DBUS_TYPE_INVALID);
                dbus_message_unref(answer);
            }
        }
        dbus_message_unref(call);
        dbus_connection_unref(bus);
    }

    // Notify takes its eight arguments in just this order and these types; an append fails when
    // memory runs out.
    bool Fill(DBusMessage& call, const Reminder& reminder) {
        const char *game = "Dirtwing", *icon = "", *title = reminder.Title.c_str(),
                   *text = reminder.Message.c_str();
        dbus_int32_t asLongAsUsual = -1;
        DBusMessageIter all, list;
        dbus_message_iter_init_append(&call, &all);
        bool isFilled = dbus_message_iter_append_basic(&all, DBUS_TYPE_STRING, &game) &&
                        dbus_message_iter_append_basic(&all, DBUS_TYPE_UINT32, &_shown[reminder.Id]) &&
                        dbus_message_iter_append_basic(&all, DBUS_TYPE_STRING, &icon) &&
                        dbus_message_iter_append_basic(&all, DBUS_TYPE_STRING, &title) &&
                        dbus_message_iter_append_basic(&all, DBUS_TYPE_STRING, &text);
        for (const char* kind : {"s", "{sv}"})  // no buttons, no hints
            isFilled = isFilled && dbus_message_iter_open_container(&all, DBUS_TYPE_ARRAY, kind, &list) &&
                       dbus_message_iter_close_container(&all, &list);
        return isFilled && dbus_message_iter_append_basic(&all, DBUS_TYPE_INT32, &asLongAsUsual);
    }

    bool _isInitialized = false;
    std::map<int, Wish> _scheduled;
    std::map<int, dbus_uint32_t> _shown;  // the desktop's own number of each; only for the worker
    Worker _worker;                       // the last one, so that it ends first: its work needs the others
};

LocalNotifier* currentNotifier = nullptr;

}  // namespace

LocalNotifier& LocalNotifier::Current() {
    static DesktopNotifier usual;
    return currentNotifier ? *currentNotifier : usual;
}
void LocalNotifier::Use(LocalNotifier* notifier) { currentNotifier = notifier; }
