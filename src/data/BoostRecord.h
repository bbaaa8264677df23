#pragma once

#include <string>

#include "core/collections/OrderedList.h"
#include "engine/base/DateTime.h"

// A boost that lies on the track, as an older kind of crate gave it.
struct BoostRecord {
    int ID = 0;
    std::string Name;
    std::string Description;
    int PricePerMinute = 50;
    int Number = 0;
    bool Discovered = false;
    bool Selected = false;
    bool Active = false;
    DateTime FarmingTimestamp;
    TimeSpan FarmingDuration = TimeSpan::Seconds(10);
    int NumberPerFarming = 5;

    int Price() const;  // of one farming
};

class BoostLineupManager {
public:
    static Data::OrderedList<std::string, BoostRecord> DefineBoosts();  // by "ice", "magnet", ..
};
