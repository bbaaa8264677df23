#pragma once

#include <map>
#include <vector>

#include "analytics/ReportsTracker.h"
#include "core/serialization/RecordKeys.h"

// Items and bike parts that are earned, and which parts have ever been used.
class TAItemEvents : public ReportsTracker {
public:
    enum ItemName { Coins = 1001, Tickets = 2001, Revival = 3001, Invincibility = 3002, Nitro = 3003 };
    enum ItemSource {
        None = 0,  // as `SetItemEarnSource` said
        Star_chest = 1,
        Level_chest = 2,
        Premium_spin = 3,
        Daily_spin = 4,
        Single_mode = 5,
        Multiplayer = 6,
        Subscribe = 7,
        Ad = 9,
        Achievements = 10,
        Other = 11,
        Daily_spin_double = 12,
        Single_modeX2 = 13,
    };

    // --- Those that send ---
    void TrackSourceItem(ItemName itemName, ItemSource source, int amount);
    void TrackBikeItem(int bikeId, int partType, int amount, ItemSource source);

    // --- The quiet ones ---
    void Initialize();  // makes room for all bikes that there are
    void ListKeys(RecordKeys& keys);
    void SetItemEarnSource(ItemSource itemSource) { _source = itemSource; }
    void TrackItemEarnEvent(int /*bikeId*/, int /*partType*/, int amount, ItemSource /*source*/) {
        _sessionTotalItems += amount;
    }
    void TrackItemUseEvent(int bikeId, int partType, int amount, bool generic);
    bool IsPartFirstTimeUse(int bikeId, int upgradeType) const;
    void SetPartUsedForFirstTime(int bikeId, int upgradeType);

    // How reports number a part; bike 0 is for those that fit every bike.
    static int PartCode(int bikeId, int partType) { return 4001 + 4 * bikeId + partType; }

private:
    ItemSource _source = None;
    int _sessionTotalItems = 0;
    int _sessionTotalItemsEarned = 0;
    std::map<int, std::vector<int>> _partUsage;  // by the kind of part: 1 for each bike that has had one
};
