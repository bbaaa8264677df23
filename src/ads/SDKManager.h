#pragma once

#include "ads/ADManager.h"
#include "analytics/TACoinEvents.h"
#include "analytics/ThinkingAnalyticsManager.h"
#include "core/SingletonInstance.h"
#include "engine/base/DateTime.h"
#include "engine/base/Math.h"
#include "native/NodraNativeUtil.h"

// The one door to the publisher's services: advertisements, reports, consent.
class SDKManager : public SingletonInstance<SDKManager> {
public:
    void InitTAModule() { taManager.Init(); }
    void InitAdModule() { adManager.InitAD(); }
    void CheckDayCount();  // a new day counts anew

    void Track(const std::string& eventName, const PropertySet& properties) {
        taManager.Track(eventName, properties);
    }
    int GetTopLevelId() const { return ReportsTracker::TopLevel(); }
    static std::string ConversionTimeStamp(long long dif) { return ReportsTracker::ConversionTimeStamp(dif); }

    bool IsInterstitialVideoReady() const { return adManager.IsInterstitialReady(); }
    bool IsRewardedVideoReady() const { return adManager.IsRewardedVideoReady(); }
    // The callback hears whether one was shown, after it or at once.
    void ShowInterstitialAd(Action<bool> callback, InterAdSource type, const AdShowValues& values = {}) {
        adManager.ShowInterstitialAd(std::move(callback), type, values);
    }
    // Grants the reward once the video has closed, then tells whether it was earned. The reward flies from
    // `position`. Where no video is ready the player is told so, and nobody is called.
    void ShowRewardedVideoAd(RewardAdSource type, int amount, Action<bool> call_back, vec3 position = {},
                             TACoinEvents::ItemSource source = TACoinEvents::None,
                             const AdShowValues& values = {}) {
        adManager.ShowRewardedVideoAd(type, amount, std::move(call_back), position, source, values);
    }
    std::string GetDeviceId() const { return NodraNativeUtil::Instance().getAndroidId(); }

    bool GDPRAgreedStatus() const { return gdprAgreedStatus; }
    void SetGDPRAgreedStatus(bool isAgreed);
    void CloseInterestAds();  // he no longer wants those that suit him

    ADManager adManager;
    ThinkingAnalyticsManager& taManager = ThinkingAnalyticsManager::Instance();
    int InterAdCount = 0;  // chances for an advertisement since the last one
    bool isShowInterAd = false;
    int InterstitialAdCount = 0;
    int RewardedAdCount = 0;
    DateTime LastDay;

private:
    bool gdprAgreedStatus = false;
};
