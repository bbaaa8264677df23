/*
 * Builds the table of the four track boosts with their translated texts, and works out what one
 * farming costs.
 */
#include "data/BoostRecord.h"

#include <cmath>

#include "data/Localization.h"

int BoostRecord::Price() const {
    // Rounded to the nearest whole: 50 per minute for 10 seconds is 8.33, so 8.
    return static_cast<int>(std::lround(PricePerMinute / 60.0 * FarmingDuration.TotalSeconds()));
}

Data::OrderedList<std::string, BoostRecord> BoostLineupManager::DefineBoosts() {
    constexpr std::pair<const char*, const char*> boosts[] = {
        {"ice", "Ice"}, {"magnet", "Magnet"}, {"invincibility", "Invincibility"}, {"fuel", "Super fuel"}};
    Data::OrderedList<std::string, BoostRecord> records;
    for (auto [code, name] : boosts) {
        BoostRecord record;
        // Taken before the record is added, so the IDs run from 0 for "ice" to 3 for "fuel".
        record.ID = records.Count();
        record.Name = Translated(std::string("BoostName") + name);
        record.Description = Translated(std::string("BoostDescription") + name);
        records.Add(code, record);
    }
    return records;
}
