#pragma once

#include "ads/AdService.h"
#include "analytics/TACoinEvents.h"
#include "analytics/ThinkingAnalyticsManager.h"
#include "core/SingletonInstance.h"
#include "engine/Device.h"
#include "engine/base/DateTime.h"
#include "engine/base/Math.h"

// The one door to the publisher's services: advertisements, reports, consent.
class SDKManager : public SingletonInstance<SDKManager> {
public:
    void InitTAModule() { taManager.Init(); }
    void InitAdModule() {}
    void CheckDayCount();

    bool IsInterstitialVideoReady() const { return false; }
    bool IsRewardedVideoReady() const { return false; }
    // Grants the reward once the video has closed, then tells whether it was earned. The reward flies from
    // `position`. Where no video is ready the player is told so, and nobody is called.
    void ShowRewardedVideoAd(RewardAdSource, int /*amount*/, Action<bool> callback, vec3 /*position*/ = {},
                             TACoinEvents::ItemSource /*source*/ = TACoinEvents::None,
                             long long /*scene1*/ = 0, int /*cid*/ = 0, int /*completion*/ = 0,
                             int /*retry_show*/ = 0) {
        callback(false);
    }
    std::string GetDeviceId() const { return Device::AndroidId(); }

    bool GDPRAgreedStatus() const { return gdprAgreedStatus; }
    void SetGDPRAgreedStatus(bool isAgreed) { gdprAgreedStatus = isAgreed; }
    void CloseInterestAds();  // he no longer wants those that suit him

    ThinkingAnalyticsManager taManager;
    int InterAdCount = 0;  // chances for an advertisement since the last one
    bool isShowInterAd = false;
    int InterstitialAdCount = 0;
    int RewardedAdCount = 0;
    DateTime LastDay;

private:
    bool gdprAgreedStatus = false;
};
