#include "analytics/TABikeEvents.h"

#include <algorithm>

#include "data/BikeData.h"
#include "data/BikeRecord.h"
#include "native/SDKManager.h"

int TABikeEvents::GetUnlockedBikeCount() {
    return static_cast<int>(
        std::ranges::count_if(BikeLineupManager::data().GetBikeArray(),
                              [](const auto& bike) { return !bike->IsAdBike() && !bike->IsLockedSimple(); }));
}

void TABikeEvents::TrackGetBike() {
    SDKManager::Instance().taManager.UserSet({{"bike", GetUnlockedBikeCount() + 1}});
    Register();
}
