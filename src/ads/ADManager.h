#pragma once

#include "ads/AdSource.h"
#include "analytics/AdEventsStruct.h"
#include "analytics/TACoinEvents.h"
#include "core/ISDK.h"
#include "engine/base/Action.h"
#include "engine/base/Math.h"

struct AdNews;
struct NODRAAdsCustomEvent;

// Shows one advertisement at a time, keeps the game quiet meanwhile, pays what a video has earned, and counts
// and reports it.
class ADManager : public ISDK {
public:
    void InitAD();
    void RegisterCallBack();
    void UnRegisterCallBack();
    bool Init() override { return true; }
    void Finish() override { UnRegisterCallBack(); }

    bool IsInterstitialReady() const;
    bool IsRewardedVideoReady() const;

    // The callback hears whether one was shown, after it or at once. Nothing is shown without one.
    void ShowInterstitialAd(Action<bool> callback, InterAdSource type, const AdShowValues& values);
    // The callback hears whether the reward was earned; it has been paid by then. Where no video is ready the
    // player is told so, and nobody is called.
    void ShowRewardedVideoAd(RewardAdSource type, int amount, Action<bool> call_back, vec3 position,
                             TACoinEvents::ItemSource source, const AdShowValues& values);

    static void GrantCoins(int amount, TACoinEvents::ItemSource source, vec3 position);

    AdEventsStruct adEvents;

private:
    void HandleInterstitialClosed();
    void HandleInterstitialFailed(const AdNews&);  // it can't be shown after all
    void EndInterstitial(bool wasShown);
    void HandleRewardedVideoClosed(const NODRAAdsCustomEvent& event);
    void HandleRewardedVideoFailed(const AdNews&);
    void EndRewardedVideo();
    void GrantReward() const;

    RewardAdSource _incentiveType = RewardAdSource::None;
    TACoinEvents::ItemSource _incentiveSource = TACoinEvents::None;
    int _incentiveAmount = 0;
    vec3 _position{0};  // where the reward comes from; 0: nowhere
    Action<bool> mRewardCallBack;
    Action<bool> mInterstitialCallBack;
    bool _completedRes = false;
};
