#pragma once

#include "core/SingletonInstance.h"

// Special days, as the events' server tells them.
class EventManager : public SingletonInstance<EventManager> {
public:
    void Check() {}
};
