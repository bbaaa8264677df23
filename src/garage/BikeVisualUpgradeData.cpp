/*
 * Reads a table of display figures once, in the constructor, and keeps one record per bike.
 * Performance looks up the record by the bike's id and turns its upgrade levels into a translated
 * "current/total" text.
 */
#include "garage/BikeVisualUpgradeData.h"

#include <nlohmann/json.hpp>
#include <numeric>

#include "core/persistance/SaveLoadPipeline.h"
#include "core/serialization/CsvCollectionSerializer.h"
#include "core/serialization/JsonDataExtensions.h"
#include "data/BikeUpgrades.h"
#include "data/Localization.h"
#include "engine/base/Text.h"

using namespace qvt::core;
using namespace qvt::core::serialization::universal;

ConstBikeVisualUpgradeData ConstBikeVisualUpgradeData::Serializer::Deserialize(
    const DocumentValue& row) const {
    ConstBikeVisualUpgradeData record;
    // Columns count from 1 and the vector from 0: U1 lands in Upgrades[0], U10 in Upgrades[9].
    for (int i = 1; i <= TotalUpgrades; ++i)
        record.Upgrades.push_back(JsonDataExtensions::TryInt(row.at(KeyUpgrade + ToText(i)), 0));
    record.ID = JsonDataExtensions::TryInt(JsonDataExtensions::GetByKey(row, KeyId), 0);
    record.StartingValue = JsonDataExtensions::TryInt(row.at(KeyStarting), 0);
    return record;
}

BikeVisualUpgradeData::BikeVisualUpgradeData() {
    using Record = ConstBikeVisualUpgradeData;
    CsvCollectionSerializer<Record> serializer('|', std::make_shared<Record::Serializer>());
    std::vector<Record> records;
    persistance::ReadTable(persistance::EnginePath::Resources("bikes/bikesPerformanceVisual"), serializer,
                           records);
    for (Record& record : records) _records.Add(std::make_shared<Record>(std::move(record)));
}

std::string BikeVisualUpgradeData::Performance(const BikeUpgrades& bike, bool justMin) const {
    int current = 0, total = 0;
    // A bike without a record shows 0/0.
    if (auto record = _records.GetByID(bike.Id())) {
        // Sums the first `level` steps. The level must lie between 0 and the number of steps, as
        // nothing checks it here.
        auto upTo = [&](int level) {
            return std::accumulate(record->Upgrades.begin(), record->Upgrades.begin() + level, 0);
        };
        current = record->StartingValue;
        // Every type shares the same steps. With a start of 100 and steps that sum to 50, the
        // total is 100 + 4 * 50 = 300.
        total =
            record->StartingValue + BikeUpgradeTypeCount * upTo(static_cast<int>(record->Upgrades.size()));
        // With steps 5, 7, ... and levels 2, 0, 0, 1 this adds 12 + 0 + 0 + 5.
        for (int i = 0; i < BikeUpgradeTypeCount && !justMin; ++i) current += upTo(bike.GetCurrentLevel(i));
    }
    return Translated("UI:Performance") + ": " + ToText(current) + "/" + ToText(total);
}
