#include "ads/SDKManager.h"

#include "ads/GDPRManager.h"
#include "ads/NODRAAdmobManager.h"
#include "core/ServerTime.h"

void SDKManager::CheckDayCount() {
    DateTime now = ServerTime::Now();
    if (now.DayOfYear() <= LastDay.DayOfYear() && now.Year() <= LastDay.Year()) return;
    InterstitialAdCount = RewardedAdCount = 0;
    LastDay = now;
}

void SDKManager::ShowInterstitialAd(Action<bool> callback, InterAdSource type, long long scene1, int cid,
                                    int completion, int retry_show) {
    adManager.ShowInterstitialAd(std::move(callback), type, {scene1, cid, completion, retry_show});
}

void SDKManager::ShowRewardedVideoAd(RewardAdSource type, int amount, Action<bool> call_back, vec3 position,
                                     TACoinEvents::ItemSource source, long long scene1, int cid,
                                     int completion, int retry_show) {
    adManager.ShowRewardedVideoAd(type, amount, std::move(call_back), position, source,
                                  {scene1, cid, completion, retry_show});
}

void SDKManager::SetGDPRAgreedStatus(bool isAgreed) {
    gdprAgreedStatus = isAgreed;
    NODRAAdmobManager::SetGDPRAgreedStaus(isAgreed);
}

void SDKManager::CloseInterestAds() { GDPRManager::Instance().CloseSpecialAD(false); }
