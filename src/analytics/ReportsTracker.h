#pragma once

#include <algorithm>

#include "analytics/PropertySet.h"

// What all trackers have in common that send reports.
class ReportsTracker {
public:
    PropertySet GetDynamicSuperProperties() const;  // what every event tells of the player as he is now

    // Since the player first started the game.
    static bool InFirstDayPass();
    static bool InWeekPass();

    static int GetTopLevelId();  // the number of the last unlocked level; 0 if it has none
    static int TopLevel() { return std::max(GetTopLevelId() - 1, 0); }
    // Seconds since 1970 as "2024/03/05 07:08:09".
    static std::string ConversionTimeStamp(long long seconds);

protected:
    void Send(const char* eventName, const PropertySet& properties);  // and registers
    void Register();  // from now on, events carry this tracker's dynamic properties
};
