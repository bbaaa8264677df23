#pragma once

#include "ads/AdService.h"
#include "analytics/TAManager.h"
#include "core/SingletonInstance.h"
#include "engine/Device.h"
#include "engine/base/DateTime.h"
#include "engine/base/Math.h"

// The one door to the publisher's services: advertisements, reports, consent.
class SDKManager : public SingletonInstance<SDKManager> {
public:
    void InitTAModule() {}
    void InitAdModule() {}
    void CheckDayCount();
    bool IsInterstitialVideoReady() const { return false; }
    bool IsRewardedVideoReady() const { return false; }
    // Tells whether the reward is due once the video has closed. It comes from the given place.
    void ShowRewardedVideoAd(RewardAdSource, int /*amount*/, Action<bool> callback, vec3 /*position*/) {
        callback(false);
    }
    std::string GetDeviceId() const { return Device::AndroidId(); }

    bool GDPRAgreedStatus() const { return gdprAgreedStatus; }
    void SetGDPRAgreedStatus(bool isAgreed) { gdprAgreedStatus = isAgreed; }
    void CloseInterestAds();  // he no longer wants those that suit him

    TAManager& taManager = TAManager::Instance();
    int InterAdCount = 0;  // chances for an advertisement since the last one
    bool isShowInterAd = false;
    int InterstitialAdCount = 0;
    int RewardedAdCount = 0;
    DateTime LastDay;

private:
    bool gdprAgreedStatus = false;
};

class BuglyManager {
public:
    static bool Init() { return true; }
};

class NotificationModel : public SingletonInstance<NotificationModel> {
public:
    void Initialize() {}
};

enum class FBShareType { Regular, NewRecord, NewCharacter, EndgameReached };

class ShareManager {
public:
    static void ShareToFacebook(FBShareType) {}
    static void ShareToTwitter() {}
    static void ShareToFacebookForFreeCoins() {}
    static void ShareToTwitterForFreeCoins() {}

    static inline int FacebookShareCount = 0;
    static inline int ShareCoinReward = 0;
};
