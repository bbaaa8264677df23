/*
 * Counts the bikes that are open and keeps that number up to date in the user's properties.
 */
#include "analytics/TABikeEvents.h"

#include <algorithm>

#include "analytics/EventLibrary.h"
#include "data/BikeData.h"

int TABikeEvents::GetUnlockedBikeCount() {
    return static_cast<int>(
        std::ranges::count_if(BikeLineupManager::data().GetBikeArray(),
                              [](const auto& bike) { return !bike->IsAdBike() && !bike->IsLockedSimple(); }));
}

void TABikeEvents::TrackGetBike() {
    // The new bike is still locked and not yet counted: with 3 open, 4 is sent.
    EventLibrary::Current().UserSet({{"bike", GetUnlockedBikeCount() + 1}});
    Register();
}
