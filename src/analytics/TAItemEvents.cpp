/*
 * Reports items and parts that are earned, and remembers for each kind of part which bikes have
 * had one. The memory is a list of marks for each kind, indexed by the bike's id. Initialize sizes
 * these lists, and both saving and marking call it first, so neither depends on an earlier call.
 */
#include "analytics/TAItemEvents.h"

#include "data/BikeData.h"
#include "data/BikePartData.h"
#include "data/BikeUpgradeType.h"
#include "engine/base/Text.h"

void TAItemEvents::TrackSourceItem(ItemName itemName, ItemSource source, int amount) {
    _sessionTotalItemsEarned += amount;
    Send("earn", {{"earn_id", static_cast<int>(itemName)},
                  {"earn_reason", static_cast<int>(source)},
                  {"earn_num", amount}});
}

void TAItemEvents::TrackBikeItem(int bikeId, int partType, int amount, ItemSource source) {
    auto part = BikePartManager::data().GetPartRecord(partType, bikeId);
    // Bike 2 and kind 1 give 4001 + 4 * 2 + 1 = 4010. If the caller names no source, the one set
    // beforehand is sent.
    Send("earnitem", {{"earnitem_id", PartCode(bikeId, partType)},
                      {"earnitem_num", amount},
                      {"earnitem_reason", static_cast<int>(source == None ? _source : source)},
                      {"itembalance", part ? part->Count : 0}});
}

void TAItemEvents::Initialize() {
    constexpr int kinds = 4;  // of parts
    // Place 0 is for parts that fit every bike, so 10 bikes need 11 places.
    std::size_t places = 1 + BikeLineupManager::LengthOfBikes();
    for (int kind = 0; kind < kinds; ++kind)
        if (_partUsage[kind].size() < places) _partUsage[kind].resize(places);
}

void TAItemEvents::ListKeys(RecordKeys& keys) {
    Initialize();
    for (auto& [kind, used] : _partUsage) {
        // Reading goes into a copy, so a stored list of another length can't change the size of
        // the one in use.
        std::vector<int> stored = used;
        keys.Numbers(ToText(kind).c_str(), stored);
        if (!keys.IsReading()) continue;
        // The table of bikes may have grown or shrunk since.
        for (std::size_t i = 0; i < used.size(); ++i) used[i] = i < stored.size() ? stored[i] : 0;
    }
}

void TAItemEvents::TrackItemUseEvent(int bikeId, int partType, int /*amount*/, bool generic) {
    SetPartUsedForFirstTime(generic ? 0 : bikeId, partType);
}

bool TAItemEvents::IsPartFirstTimeUse(int bikeId, int upgradeType) const {
    auto used = _partUsage.find(upgradeType);
    // An unknown kind or a bike outside the list counts as a first use.
    return used == _partUsage.end() || bikeId < 0 || bikeId >= static_cast<int>(used->second.size()) ||
           used->second[bikeId] == 0;
}

void TAItemEvents::SetPartUsedForFirstTime(int bikeId, int upgradeType) {
    Initialize();
    auto used = _partUsage.find(upgradeType);
    if (used != _partUsage.end() && bikeId >= 0 && bikeId < static_cast<int>(used->second.size()))
        used->second[bikeId] = 1;
}
