#pragma once

#include <optional>

#include "core/SingletonInstance.h"
#include "rewards/SpecialEvents.h"

// The special event that is on, if the events' server tells of one.
class EventManager : public SingletonInstance<EventManager> {
public:
    void Check();  // asks for it
    void UpdateEventData(const std::optional<EventData>& event);
    const std::optional<EventData>& GetEvent() const { return _currentEvent; }

private:
    std::optional<EventData> _currentEvent;
};
