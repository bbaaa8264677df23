#pragma once

#include "analytics/TAItemEvents.h"

// Items and bike parts that are spent.
class TAUseItemEvents : public ReportsTracker {
public:
    using ItemName = TAItemEvents::ItemName;
    enum ConsumeType {
        Single_Consume = 1,
        Multiplayer_Consume = 2,
        UpgradeBike = 3,
        BuyBike = 4,
        Spin_lottery = 5
    };
    enum UpgradeBikeType : int { NotUpgrade = 0 };  // else the id of the bike

    void TrackUseItemEvent(ItemName itemName, int amount, ConsumeType type, UpgradeBikeType bikeType);
    void TrackBikeItemUseEvent(int bikeId, int partType, int amount, ConsumeType consumeType, bool generic);

private:
    void TrackConsumption(int id, int amount, ConsumeType reason, int bikeId);
};
