/*
 * Declares the implementation that serves rewarded videos from a single slot. Readiness, the
 * loading flag and the unit id are all read from `_video`, so these answers always concern the
 * same video. Requests and showing are declared here too, and news about the video comes in
 * through HearRewardedVideo.
 */
#pragma once

#include "ads/AdImplementation.h"

// Has one rewarded video, which is loaded again and again.
class NODRAAdmobManagerOldApiImpl : public AdImplementation {
public:
    // Static because the base constructor receives it: an ordinary member would not have been
    // constructed yet at that point.
    static inline AdSetup Setup;

    NODRAAdmobManagerOldApiImpl() : AdImplementation(Setup, false) {}

    void RequestRewardedVideoAd(const std::string& adUnitId, bool isRetry) override;
    bool IsRewardedVideoReady() const override { return _video.IsReady(); }
    bool IsRewardedVideoAdLoading() const override { return _video.isAdLoading; }
    bool ShowRewardedVideoAd(const AdShowValues& values) override;
    // Changes only the id; the loading flag stays as it was and no request is made here.
    void ResetRewardVideoAdUnitId(const std::string& adUnitId) override { _video.adUnitId = adUnitId; }
    void setRewardedVideoAdLoading(bool value) { _video.SetAdLoading(value); }

    void OnStart() override;

protected:
    void HearRewardedVideo(const Sender& sender, const AdNews& news) override;
    void RefreshRewardedVideo() override;
    const std::string& RewardedVideoAdUnitId() const override { return _video.adUnitId; }

private:
    void HandleRewardBasedVideoLoaded();
    void HandleRewardBasedVideoFailedToLoad(const AdNews& error);
    void HandleRewardBasedVideoOpened();
    void HandleRewardBasedVideoStarted();
    void HandleRewardBasedVideoRewarded(const AdNews& reward);
    void HandleRewardBasedVideoClosed();
    void HandleRewardBasedVideoLeftApplication();
    Routine HandleRewardVideoShowException();

    AdSlot _video{AdKind::Rewarded, AdScene::Rewarded};
    RoutineHandle _showWatchdog;
};
