/*
 * Resets the daily things together or not at all: a refusal comes before any change, so a later
 * call can still do it.
 */
#include "rewards/RollOverDay.h"

#include "data/DataManager.h"
#include "data/RankState.h"
#include "rewards/AdService.h"
#include "rewards/DailyMissionData.h"
#include "rewards/wheel/SpinManager.h"

bool RollOverDay() {
    DailyMissionData& missions = DailyMissionData::Instance();
    SpinManager& spins = SpinManager::Instance();
    if (!missions.IsRefreshMission() || spins.IsPrizeWaiting()) return false;
    missions.Init();
    // Set, not added: an unused free spin isn't carried over.
    spins.FreeTickesDaily = 1;
    if (spins.PurchasedPremium) spins.PurchasedPremium = false;
    RankState::dailyFirstEnter = false;
    AdService::Instance().Reset();
    missions.RefreshNextTime();
    return true;
}
