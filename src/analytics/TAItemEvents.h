#pragma once

#include "core/serialization/RecordKeys.h"

// Items and bike parts that are earned, and the parts that have been used once.
class TAItemEvents {
public:
    enum ItemName { Coins = 1001, Tickets = 2001, Revival = 3001, Invincibility = 3002, Nitro = 3003 };
    enum ItemSource {
        None = 0,
        Star_chest = 1,
        Level_chest = 2,
        Premium_spin = 3,
        Daily_spin = 4,
        Single_mode = 5,
        Multiplayer = 6,
        Ad = 9,
        Achievements = 10,
        Other = 11,
        Daily_spin_double = 12,
        Single_modeX2 = 13,
    };

    void Initialize() {}
    void TrackSourceItem(ItemName /*itemName*/, ItemSource /*source*/, int /*amount*/) {}
    void TrackBikeItem(int /*bikeId*/, int /*partType*/, int /*amount*/, ItemSource /*source*/) {}

    void SetItemEarnSource(ItemSource /*itemSource*/) {}
    void TrackItemEarnEvent(int /*bikeId*/, int /*partType*/, int /*amount*/, ItemSource /*source*/) {}
    void TrackItemUseEvent(int /*bikeId*/, int /*partType*/, int /*amount*/, bool /*generic*/) {}
    void ListKeys(RecordKeys& keys) { keys.All(_partUsage); }

private:
    JsonNode _partUsage = JsonNode::Object();
};
