/*
 * Ends a load that never answers by counting the requests refused for it.
 */
#include "ads/AdSlot.h"

#include "ads/SdkIntegrateManager.h"

bool AdSlot::CheckAdLoading() {
    constexpr int MostRefusals = 5;
    if (!isAdLoading) return false;
    // Counts 0 to 4 refuse; the sixth request finds 5 and gets through.
    if (adLoadingCount++ < MostRefusals) return true;
    SdkIntegrateManager::Log("an advertisement that never came is given up");
    SetAdLoading(false);
    return false;
}

void AdSlot::SetAdLoading(bool isLoading) {
    isAdLoading = isLoading;
    if (!isLoading) adLoadingCount = 0;
}
