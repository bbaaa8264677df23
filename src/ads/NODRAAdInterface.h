/*
 * Sets out the calls for banners, interstitials, rewarded videos and native advertisements that an
 * implementation can override. The defaults do nothing or answer false or null, so a plain object
 * of this class can take calls while there is no real implementation, and a subclass needs to
 * override just the kinds it supports. The ad unit id comes with the request, the AdShowValues
 * only with the showing.
 */
#pragma once

#include <string>

#include "ads/AdSource.h"
#include "native/JavaClass.h"
#include "native/library/AdLibrary.h"

enum class BannerViewSize { Normal, MediumRectangle, IABBanner, Leaderboard, SmartBanner };
enum class BannerViewPostion { Top, Bottom, TopLeft, TopRight, BottomLeft, BottomRight, Center };

// How a rewarded video ended.
struct NODRAAdsCustomEvent {
    // Goes out with the closing of a video, and is true if its reward had come by then.
    bool needRewarded = false;
};

// One way to load and show advertisements. As it stands here, it does nothing.
class NODRAAdInterface : public MessageReceiver {
public:
    virtual void RequestBanner(const std::string& /*adUnitId*/, BannerViewSize, BannerViewPostion) {}
    virtual bool IsBannerReady() const { return false; }
    virtual void ShowBannerView(const AdShowValues&) {}
    virtual void HiddenBannerView() {}

    virtual void RequestInterstitialAd(const std::string& /*adUnitId*/, bool /*isRetry*/) {}
    virtual bool IsInterstitialReady() const { return false; }
    virtual bool IsInterstitialAdLoading() const { return false; }
    virtual bool ShowInterstitialAd(const AdShowValues&) { return false; }  // has it begun?

    // A repeat after a failed load passes true for isRetry, a fresh request false, so that an
    // implementation can count the repeats.
    virtual void RequestRewardedVideoAd(const std::string& /*adUnitId*/, bool /*isRetry*/) {}
    virtual bool IsRewardedVideoReady() const { return false; }
    virtual bool IsRewardedVideoAdLoading() const { return false; }
    virtual bool ShowRewardedVideoAd(const AdShowValues&) { return false; }

    virtual void ResetInterstitialAdUnitId(const std::string& /*adUnitId*/) {}
    virtual void ResetRewardVideoAdUnitId(const std::string& /*adUnitId*/) {}
    virtual void ResetBannerAdUnitId(const std::string& /*adUnitId*/) {}

    virtual bool IsHasRewarded() const { return false; }
    virtual void setHasRewarded(bool /*has*/) {}
    // Null means that there are no details, so check either pointer before using it.
    virtual const NODRAAdsCustomEvent* getVideoCloseEventArgs() const { return nullptr; }
    virtual const AdNews* getvideoRewardedEventArgs() const { return nullptr; }

    virtual void RequestNativeAd(const std::string& /*adUnitId*/) {}
    virtual bool isNativeAdReady() const { return false; }
    virtual bool RegisterIconImageGameObject(SceneObject& /*clickObj*/) { return false; }

    void OnMessage(const std::string& /*method*/, const std::string& /*text*/) override {}
};
