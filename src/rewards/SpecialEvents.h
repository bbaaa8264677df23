#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/SingletonInstance.h"
#include "engine/base/Action.h"
#include "engine/base/DateTime.h"
#include "engine/scene/Routine.h"

// An event that lasts for some time.
struct EventData {
    enum class EventType { None, Attack, Raid, VillageDone };

    EventType Type = EventType::None;
    long long ValidUntil = 0;  // in seconds since 1970

    DateTime ValidUntilTime() const { return DateTime::FromUnix(ValidUntil); }
};

// Reads the events' server once in each run. Its address is set in SpecialEvents.json; without one, nobody is
// asked.
class SpecialStuffDownloader : public SingletonInstance<SpecialStuffDownloader> {
public:
    struct SpecialStuff {
        std::vector<EventData> SpecialEvents;
    };

    // Hears of the first event, at once if the answer is there already; of none if there is none.
    void Register(Action<const std::optional<EventData>&> callback);
    void Refresh();
    static SpecialStuff Read(const std::string& reply);  // empty if it is something else

private:
    Routine Download(std::string address);
    void Tell() const;

    std::optional<SpecialStuff> _latestData;
    Action<const std::optional<EventData>&> _eventCallback;
    bool _refreshing = false;
};
