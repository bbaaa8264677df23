/*
 * Runs rewarded videos with one ad object that is loaded again and again, not replaced for every
 * load. The library's news goes by its kind to a handler, which updates _video, makes reports and
 * may tell the listeners of NODRAAdmobManager. A closing, a failed showing and a show call that
 * did not succeed lead to a new request; a failed load is retried up to MostRetries, after which
 * the timer is started.
 */
#include "ads/NODRAAdmobManagerOldApiImpl.h"

#include "ads/NODRAAdmobManager.h"
#include "ads/SdkIntegrateManager.h"

template struct Registered<NODRAAdmobManagerOldApiImpl>;

void NODRAAdmobManagerOldApiImpl::OnStart() {
    // Made before the shared start, so that the object is there when that runs.
    _video.ad = Create(AdKind::Rewarded);
    AdImplementation::OnStart();
}

void NODRAAdmobManagerOldApiImpl::RequestRewardedVideoAd(const std::string& adUnitId, bool isRetry) {
    BeginRequest(_video, adUnitId);
    if (adUnitId.empty()) return AdAutoTestHelper::Post(AdKind::Rewarded, AdStep::NoAdUnitId);
    if (IsRefused(_video)) return;
    if (!_video.ad) _video.ad = Create(AdKind::Rewarded);
    // Retries count 1, 2 and so on; a fresh request sets the count back to 0 and so allows the
    // full number of retries again.
    _video.retryCount = isRetry ? _video.retryCount + 1 : 0;
    Load(_video, adUnitId);
    AdAutoTestHelper::Post(AdKind::Rewarded, AdStep::LoadBegins, "    adUnitId:" + adUnitId);
}

bool NODRAAdmobManagerOldApiImpl::ShowRewardedVideoAd(const AdShowValues& values) {
    if (Show(_video, values)) {
        ForgetLateReward();
        return true;
    }
    // Nothing was shown, so a video is asked for now, for a later call.
    RequestRewardedVideoAd(_video.adUnitId, false);
    return false;
}

void NODRAAdmobManagerOldApiImpl::RefreshRewardedVideo() {
    _video.isOccupied = false;
    // A video that is ready is kept; only a missing one is asked for again.
    if (IsRewardedVideoReady()) return;
    _video.SetAdLoading(false);
    RequestRewardedVideoAd(_video.adUnitId, false);
}

// --- What the library says ---

void NODRAAdmobManagerOldApiImpl::HearRewardedVideo(const Sender&, const AdNews& news) {
    switch (news.What) {
        case AdNews::Loaded: return HandleRewardBasedVideoLoaded();
        case AdNews::FailedToLoad: return HandleRewardBasedVideoFailedToLoad(news);
        case AdNews::Opening: return HandleRewardBasedVideoOpened();
        case AdNews::Started: return HandleRewardBasedVideoStarted();
        case AdNews::Rewarded: return HandleRewardBasedVideoRewarded(news);
        case AdNews::Closed: return HandleRewardBasedVideoClosed();
        case AdNews::LeavingApplication: return HandleRewardBasedVideoLeftApplication();
        case AdNews::FailedToShow:
            HandleRewardBasedVideoFailedToShow(&_video, news);
            // The showing has failed, so no closing can be counted on to ask for the next video.
            return RequestRewardedVideoAd(_video.adUnitId, false);
    }
}

void NODRAAdmobManagerOldApiImpl::HandleRewardBasedVideoLoaded() {
    // Both kinds have to be ready before the timer may rest.
    if (IsInterstitialReady()) StopAdTimer();
    AdAutoTestHelper::Post(AdKind::Rewarded, AdStep::Loaded, _video.AdapterName());
    _video.SetAdLoading(false);
    _video.retryCount = 0;
    _reports.TellLoaded(_video);
    NODRAAdmobManager::Instance().NODRAAdmobRewardVideoOnAdLoaded();
}

void NODRAAdmobManagerOldApiImpl::HandleRewardBasedVideoFailedToLoad(const AdNews& error) {
    _video.SetAdLoading(false);
    AdAutoTestHelper::Post(AdKind::Rewarded, AdStep::FailedToLoad, error.Text);
    _reports.TellLoadFailed(_video);
    // The request raises retryCount by one, so repeated failures end here in the timer and not in
    // an endless chain of loads.
    if (_video.retryCount < MostRetries) {
        RequestRewardedVideoAd(_video.adUnitId, true);
    } else {
        StartAdTimer();
    }
    NODRAAdmobManager::Instance().NODRAAdmobRewardVideoOnAdFailedToLoadOldApi(error);
}

void NODRAAdmobManagerOldApiImpl::HandleRewardBasedVideoOpened() {
    _video.isOccupied = true;
    // Stopped before its handle is overwritten, or the watchdog of an earlier video would run on
    // into this one.
    _showWatchdog.Stop();
    _showWatchdog = StartRoutine(HandleRewardVideoShowException());
    BeginRewardedShow();
    AdAutoTestHelper::Post(AdKind::Rewarded, AdStep::Opened, _video.AdapterName());
    NODRAAdmobManager::Instance().NODRAAdmobRewardVideoOnAdOpening();
}

void NODRAAdmobManagerOldApiImpl::HandleRewardBasedVideoStarted() {
    _video.isOccupied = true;
    TellShown(_video, AdStep::Started, AdAction::Started);
    NODRAAdmobManager::Instance().NODRAAdmobRewardVideoOnAdStarted();
}

void NODRAAdmobManagerOldApiImpl::HandleRewardBasedVideoRewarded(const AdNews& reward) {
    // The listeners are told only if HearReward says so; the report below is made in either case.
    if (HearReward(reward)) NODRAAdmobManager::Instance().NODRAAdmobRewardVideoOnAdRewarded(reward);
    TellShown(_video, AdStep::Rewarded, AdAction::Rewarded);
}

void NODRAAdmobManagerOldApiImpl::HandleRewardBasedVideoClosed() {
    _video.isOccupied = false;
    _showWatchdog.Stop();
    EndRewardedShow();
    TellShown(_video, AdStep::Closed, AdAction::Closed);
    // The same object is loaded again, with the id of the last request.
    RequestRewardedVideoAd(_video.adUnitId, false);
}

void NODRAAdmobManagerOldApiImpl::HandleRewardBasedVideoLeftApplication() {
    // Leaving for another application is reported as a click on the advertisement.
    TellShown(_video, AdStep::LeftApplication, AdAction::Clicked);
    NODRAAdmobManager::Instance().NODRAAdmobRewardVideoOnAdLeavingApplication();
}

Routine NODRAAdmobManagerOldApiImpl::HandleRewardVideoShowException() {
    co_await RealSeconds(60);
    // Reached only if no closing and no new opening stopped the routine within 60 seconds. It just
    // writes to the log.
    SdkIntegrateManager::Log("a video has been on the screen for a minute");
}
