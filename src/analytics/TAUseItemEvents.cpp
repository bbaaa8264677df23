/*
 * Reports what is spent: both public methods work out an id and a bike, and hand them to the one
 * that sends.
 */
#include "analytics/TAUseItemEvents.h"

void TAUseItemEvents::TrackConsumption(int id, int amount, ConsumeType reason, int bikeId) {
    Send("consume", {{"consume_id", id},
                     {"consume_num", amount},
                     {"consume_reason", static_cast<int>(reason)},
                     {"consume_bike", bikeId}});
}

void TAUseItemEvents::TrackUseItemEvent(ItemName itemName, int amount, ConsumeType type,
                                        UpgradeBikeType bikeType) {
    TrackConsumption(itemName, amount, type, bikeType);
}

void TAUseItemEvents::TrackBikeItemUseEvent(int bikeId, int partType, int amount, ConsumeType consumeType,
                                            bool generic) {
    // A part that fits every bike is numbered under bike 0, but the bike it went to is still
    // reported: kind 2 on bike 3 sends 4003 with bike 3.
    TrackConsumption(TAItemEvents::PartCode(generic ? 0 : bikeId, partType), amount, consumeType, bikeId);
}
