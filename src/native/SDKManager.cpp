/*
 * Sets both advertisement counts to zero when the server's date passes LastDay; an earlier date
 * changes nothing.
 */
#include "native/SDKManager.h"

#include "app/ServerTime.h"
#include "native/GDPRManager.h"

void SDKManager::CheckDayCount() {
    DateTime now = ServerTime::Now();
    if (now.Date() <= LastDay.Date()) return;
    InterstitialAdCount = RewardedAdCount = 0;
    LastDay = now;
}

void SDKManager::CloseInterestAds() { GDPRManager::Instance().SetGDPRAgreedAdStayInformed(false); }
