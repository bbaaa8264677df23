#pragma once

#include "analytics/PropertySet.h"

// What all trackers have in common that send reports.
class ReportsTracker {
public:
    PropertySet GetDynamicSuperProperties() const;  // what every event tells of the player as he is now

    // Since the player first started the game.
    static bool InFirstDayPass();
    static bool InWeekPass();

protected:
    void Send(const char* eventName, const PropertySet& properties);  // and registers
    void Register();  // from now on, events carry this tracker's dynamic properties
};
