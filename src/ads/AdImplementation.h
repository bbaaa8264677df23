#pragma once

#include "ads/AdAutoTestHelper.h"
#include "ads/AdReporter.h"
#include "ads/NODRAAdInterface.h"

// What an implementation was told before it began. Each has its own.
struct AdSetup {
    std::string s_AdmobAppid, s_ISAdUnitId, s_RVAdUnitId, s_BannerAdUnitId;
    BannerViewSize s_BannerViewSize = BannerViewSize::Normal;
    BannerViewPostion s_BannerViewPostion = BannerViewPostion::Bottom;
    std::string s_adsTableName;
    bool isAgreeGDPR = true;
    float s_timerInterval = 0;  // seconds between new tries; 0: none
};

// What both ways to load and show have in common: all but the rewarded videos. Keeps an advertisement of each
// kind loaded, tries again when that fails, and reports every step.
class AdImplementation : public NODRAAdInterface {
public:
    void RequestBanner(const std::string& adUnitId, BannerViewSize size, BannerViewPostion postion) override;
    bool IsBannerReady() const override { return _banner.IsReady(); }
    void ShowBannerView(const AdShowValues& values) override;
    void HiddenBannerView() override;
    void ResetBannerAdUnitId(const std::string& adUnitId) override { _banner.adUnitId = adUnitId; }
    void setBannerAdLoading(bool value) { _banner.SetAdLoading(value); }

    void RequestInterstitialAd(const std::string& adUnitId, bool isRetry) override;
    bool IsInterstitialReady() const override { return _interstitial.IsReady(); }
    bool IsInterstitialAdLoading() const override { return _interstitial.isAdLoading; }
    bool ShowInterstitialAd(const AdShowValues& values) override;
    void ResetInterstitialAdUnitId(const std::string& adUnitId) override {
        _interstitial.adUnitId = adUnitId;
    }
    void setInterstitialAdLoading(bool value) { _interstitial.SetAdLoading(value); }

    bool IsHasRewarded() const override { return _hasRewarded; }
    void setHasRewarded(bool has) override { _hasRewarded = has; }
    const NODRAAdsCustomEvent* getVideoCloseEventArgs() const override { return &_videoCloseEventArgs; }
    const AdNews* getvideoRewardedEventArgs() const override { return &_videoRewardedEventArgs; }

    void ReportRewardVideoBtnAvailable(bool available) const;
    void onNetWorkAviable(const std::string& networkType);

    void OnCreate() override;
    void OnStart() override;
    void OnPause(bool paused) override;
    void OnQuit() override;
    void OnMessage(const std::string& method, const std::string& text) override;

protected:
    using Sender = std::shared_ptr<Advertisement>;

    static constexpr int MostRetries = 3;  // right after a load has failed; then the timer takes over

    AdImplementation(AdSetup& setup, bool isNewer) : _setup(setup), _reports(setup.s_adsTableName, isNewer) {}

    // What the rewarded videos do.
    virtual void HearRewardedVideo(const Sender& sender, const AdNews& news) = 0;
    virtual void RefreshRewardedVideo() = 0;  // what hasn't come yet is asked for anew
    virtual const std::string& RewardedVideoAdUnitId() const = 0;

    Sender Create(AdKind kind, const BannerPlace& place = {});
    AdRequest CreateAdRequest() const;

    // The steps of a request: it is reported, perhaps refused, and else it loads.
    void BeginRequest(AdSlot& slot, const std::string& adUnitId) const;
    bool IsRefused(AdSlot& slot) const;
    void Load(AdSlot& slot, const std::string& adUnitId) const;
    bool Show(AdSlot& slot, const AdShowValues& values) const;               // false: there is none
    void TellShown(const AdSlot& slot, AdStep step, AdAction action) const;  // also to a test server

    void StartAdTimer();
    void StopAdTimer() { _adTimer.Stop(); }
    void TryRequestAdsTimed();

    void BeginRewardedShow() { _hasRewarded = _hasClosed = false; }
    bool HearReward(const AdNews& reward);  // is its video still open?
    // It has closed: hands that on, or waits half a second for a late reward.
    void EndRewardedShow();
    void ForgetLateReward() { _lateReward.Stop(); }  // the next video has begun, and would be ended with it
    static void HandleRewardBasedVideoFailedToShow(AdSlot* slot, const AdNews& error);

    AdSetup& _setup;
    AdReporter _reports;

private:
    void Hear(AdKind kind, const Sender& sender, const AdNews& news);
    void HearInterstitial(const AdNews& news);
    void HearBanner(const AdNews& news);
    void HandleOnAdLoaded();
    void HandleOnAdFailedToLoad(const AdNews& error);
    void HandleOnAdFailedToShow(const AdNews& error);
    void HandleOnAdClosed();
    void TryAgain();
    Routine RunAdTimer();
    Routine WaitForLateReward();

    AdSlot _interstitial{AdKind::Interstitial, AdScene::Interstitial};
    AdSlot _banner{AdKind::Banner, AdScene::Banner};
    RoutineHandle _adTimer;
    RoutineHandle _lateReward;

    NODRAAdsCustomEvent _videoCloseEventArgs;
    AdNews _videoRewardedEventArgs;
    bool _hasRewarded = false;  // and nobody has been told yet
    bool _hasClosed = false;

    const JavaClass* _systemPropertyUtils = nullptr;
    std::string _testDevice;
};
