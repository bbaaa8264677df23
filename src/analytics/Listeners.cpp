// Reports what the game tells of by itself: lower parts know nothing of reports.

#include "analytics/TAManager.h"
#include "analytics/ThinkingAnalyticsManager.h"
#include "data/BikeRecord.h"
#include "race/BoostManager.h"

static void ReportBoost(BoostState::BoostType type) {
    using Item = TAItemEvents::ItemName;
    // Indexed by the boost's value, so the order must follow BoostType: 1 is Nitro, 2 Revival, 3
    // Invincibility. A new type needs its entry here.
    static constexpr Item items[] = {Item{}, Item::Nitro, Item::Revival, Item::Invincibility};
    ThinkingAnalyticsManager::Instance().useItemEvents.TrackUseItemEvent(
        items[static_cast<int>(type)], 1, TAUseItemEvents::Single_Consume, TAUseItemEvents::NotUpgrade);
}

static void ReportBike(const BikeRecord& bike, BikeUnlockReason reason) {
    TABikeEvents& events = TAManager::Instance().BikeEvents;
    // Set first, because the tracking call below takes no arguments.
    events.SetUnlockStats(reason, bike.ID());
    events.TrackBikeUnlockEvents();
    ThinkingAnalyticsManager::Instance().bikeEvents.TrackGetBike();
}

// Exists for its initialiser, which adds both listeners once during static initialisation.
static const bool listens = [] {
    BoostManager::Used.Add(ReportBoost);
    BikeRecord::Unlocking.Add(ReportBike);
    return true;
}();
