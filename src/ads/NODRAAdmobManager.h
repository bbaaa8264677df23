#pragma once

#include <mutex>

#include "ads/NODRAAdInterface.h"
#include "core/SingletonInstance.h"

// Those who listen may come and go on any thread. They are called on the main one.
template <class... Args>
class AdSignal {
public:
    void Add(const Action<Args...>& listener) {
        std::lock_guard guard(_lock);
        _listeners.Add(listener);
    }
    void Remove(const Action<Args...>& listener) {
        std::lock_guard guard(_lock);
        _listeners.Remove(listener);
    }
    std::size_t Count() {
        std::lock_guard guard(_lock);
        return _listeners.Count();
    }
    void operator()(Args... args) {
        std::unique_lock guard(_lock);
        Signal<Args...> listeners = _listeners;
        guard.unlock();
        listeners(args...);
    }

private:
    std::mutex _lock;
    Signal<Args...> _listeners;
};

// All that the game knows of loading and showing advertisements. It never asks for one to be loaded: the
// implementation behind this sees to that.
class NODRAAdmobManager : public SingletonInstance<NODRAAdmobManager> {
public:
    // Without an id of the application there will be no advertisements.
    static void Initialize(const std::string& appid, const std::string& interstitialAdUnitId,
                           const std::string& rewardvideoAdUnitId, const std::string& bannerAdUnitId,
                           bool isAgreedGDPRPolicy, float timerInterval, bool IsUseNewApi);
    static void Initialize(const std::string& appid, bool isAgreedGDPRPolicy, float timerInterval,
                           bool IsUseNewApi) {
        Initialize(appid, "", "", "", isAgreedGDPRPolicy, timerInterval, IsUseNewApi);
    }
    static void SetGDPRAgreedStaus(bool isAgreed);  // also before there is an implementation
    static bool GetGDPRAgreedStaus();
    static void SetBannerInfo(BannerViewSize size, BannerViewPostion postion);
    static void SetnodraAdsTableName(const std::string& tableName);

    void ShowMediationTestSuite(const std::string& appid) const;  // a screen for trying them out

    // Each is passed on; while there is no implementation, the answer is no.
    void ResetInterstitialAdUnitId(const std::string& adUnitId);
    void ResetRewardVideoAdUnitId(const std::string& adUnitId);
    void ResetBannerAdUnitId(const std::string& adUnitId);
    void RequestBanner(const std::string& adUnitId, BannerViewSize size, BannerViewPostion postion);
    bool IsBannerReady() const;
    void ShowBannerView(const AdShowValues& values);
    void HiddenBannerView();
    void RequestInterstitialAd(const std::string& adUnitId, bool isRetry);
    bool IsInterstitialReady() const;
    bool IsInterstitialAdLoading() const;
    bool ShowInterstitialAd(const AdShowValues& values);
    void RequestRewardedVideoAd(const std::string& adUnitId, bool isRetry);
    bool IsRewardedVideoReady() const;
    bool IsRewardedVideoAdLoading() const;
    bool ShowRewardedVideoAd(const AdShowValues& values);

    // A reward may arrive shortly after its video has closed. This is when one stops waiting for it.
    void DelayHandleRewardBasedVideoClosed();

    static inline bool mIsUseNewApi = true;
    static inline Ref<NODRAAdInterface> mAdmobAdImpl;

    AdSignal<> NODRAAdmobInterstitialOnAdLoaded;
    AdSignal<const AdNews&> NODRAAdmobInterstitialOnAdFailedToLoad;
    AdSignal<const AdNews&> NODRAAdmobInterstitialOnAdFailedToShow;
    AdSignal<> NODRAAdmobInterstitialOnAdOpening;
    AdSignal<> NODRAAdmobInterstitialOnAdClosed;
    AdSignal<> NODRAAdmobInterstitialOnAdLeavingApplication;

    AdSignal<> NODRAAdmobRewardVideoOnAdLoaded;
    AdSignal<const AdNews&> NODRAAdmobRewardVideoOnAdFailedToLoadOldApi;
    AdSignal<const AdNews&> NODRAAdmobRewardVideoOnAdFailedToLoadNewApi;
    AdSignal<const AdNews&> NODRAAdmobRewardVideoOnAdFailedToShow;
    AdSignal<> NODRAAdmobRewardVideoOnAdOpening;
    AdSignal<> NODRAAdmobRewardVideoOnAdStarted;
    AdSignal<const NODRAAdsCustomEvent&> NODRAAdmobRewardVideoOnAdClosed;
    AdSignal<const AdNews&> NODRAAdmobRewardVideoOnAdRewarded;
    AdSignal<> NODRAAdmobRewardVideoOnAdLeavingApplication;

    AdSignal<> NODRAAdmobBannerOnAdLoaded;
    AdSignal<const AdNews&> NODRAAdmobBannerOnAdFailedToLoad;
    AdSignal<> NODRAAdmobBannerOnAdOpening;
    AdSignal<> NODRAAdmobBannerOnAdClosed;
    AdSignal<> NODRAAdmobBannerOnAdLeavingApplication;
};
