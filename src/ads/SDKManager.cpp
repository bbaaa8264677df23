/*
 * Starts the advertisement counts anew each day and hands the player's consent choices on to the
 * managers concerned.
 */
#include "ads/SDKManager.h"

#include "ads/GDPRManager.h"
#include "ads/NODRAAdmobManager.h"
#include "core/ServerTime.h"

void SDKManager::CheckDayCount() {
    if (!ServerTime::IsNewDaySince(LastDay)) return;
    InterstitialAdCount = RewardedAdCount = 0;
    // Moves only with a reset, so further calls that day keep the counts.
    LastDay = ServerTime::Now();
}

void SDKManager::SetGDPRAgreedStatus(bool isAgreed) {
    gdprAgreedStatus = isAgreed;
    NODRAAdmobManager::SetGDPRAgreedStaus(isAgreed);
}

void SDKManager::CloseInterestAds() { GDPRManager::Instance().CloseSpecialAD(false); }
