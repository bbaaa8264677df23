/*
 * Keeps an interstitial, a rewarded video and a banner loaded and shows them on demand. A request
 * is reported, checked by IsRefused, given a new ad by Create and started by Load. The library's
 * news comes back through Heard, moves to the main thread, and Hear passes it to the handler of
 * its kind, which updates the slot, reports, and raises the event of NODRAAdmobManager. Failed
 * interstitials are retried at once up to MostRetries, then by a timer until both they and the
 * video are ready.
 */
#include "ads/AdImplementation.h"

#include "ads/NODRAAdmobManager.h"
#include "ads/NODRAAdmobSetting.h"
#include "ads/NODRAEngineThreadDispatcher.h"
#include "ads/SdkIntegrateManager.h"
#include "engine/base/DateTime.h"
#include "engine/base/Text.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Standstill.h"

using Helper = LoadJavaClassHelper;

// --- The start ---

void AdImplementation::OnCreate() {
    // Comes first because the news of each ad goes through this dispatcher.
    NODRAEngineThreadDispatcher::Initialize();
    // The first implementation becomes the active one. Create's handler compares with this
    // pointer, so news meant for another is dropped.
    if (!NODRAAdmobManager::mAdmobAdImpl) {
        NODRAAdmobManager::mAdmobAdImpl = this;
        Scene::Keep(Object());
        Standstill::Spare(*this);
    }
    _systemPropertyUtils = Helper::getSystemPropertyClass();
    // Without the Java class _testDevice stays empty, and CreateAdRequest then names no test
    // device.
    if (!_systemPropertyUtils) return;
    _systemPropertyUtils->CallStatic("setOpenAdTestManual",
                                     {ToText(NODRAAdmobSetting::Get().OPEN_AD_TEST_VIEW)});
    _testDevice = _systemPropertyUtils->CallStatic("getTestDevice");
}

void AdImplementation::OnStart() {
    if (NODRAAdmobSetting::Get().OPEN_AD_TEST_VIEW)
        NODRAAdmobManager::Instance().ShowMediationTestSuite(_setup.s_AdmobAppid);
    if (const JavaClass* utils = Helper::getAdUtilsClass())
        utils->CallStatic("registeredNetWorkChangeReceiver", {Object().Name()});
    // An empty id means that the kind isn't used. The request would stop by itself, but only after
    // it had been reported as made.
    if (!_setup.s_RVAdUnitId.empty()) RequestRewardedVideoAd(_setup.s_RVAdUnitId, false);
    if (!_setup.s_ISAdUnitId.empty()) RequestInterstitialAd(_setup.s_ISAdUnitId, false);
    if (!_setup.s_BannerAdUnitId.empty())
        RequestBanner(_setup.s_BannerAdUnitId, _setup.s_BannerViewSize, _setup.s_BannerViewPostion);
}

void AdImplementation::OnPause(bool paused) {
    // Only the return to the game matters: what failed to load in the meantime gets another try.
    if (paused) return;
    AdAutoTestHelper::Post("TryRequestOnResue");
    TryAgain();
}

// A video that is still on the screen has told him of his reward: nobody will hear that it closes.
void AdImplementation::OnQuit() {
    // With the reward known, EndRewardedShow raises the event directly. The wait for a late reward
    // would be no use here, as no more frames are to come.
    if (_hasRewarded && !_hasClosed) EndRewardedShow();
}

void AdImplementation::OnMessage(const std::string& method, const std::string& text) {
    if (method == "onNetWorkAviable") onNetWorkAviable(text);
}

void AdImplementation::onNetWorkAviable(const std::string&) {
    AdAutoTestHelper::Post("TryRequestOnNetWorkAviable");
    TryAgain();
}

void AdImplementation::TryAgain() {
    if (_interstitial.ad && !_interstitial.IsReady()) {
        // The mark has to go first, or IsRefused would turn the request away while the old load
        // still counts as under way.
        _interstitial.SetAdLoading(false);
        RequestInterstitialAd(_interstitial.adUnitId, false);
    }
    RefreshRewardedVideo();
}

// --- Loading ---

AdImplementation::Sender AdImplementation::Create(AdKind kind, const BannerPlace& place) {
    Sender ad = AdLibrary::Current().Create(kind, place);
    // The ad owns this function, so a shared pointer to itself in it would keep the ad alive for
    // good. lock gives null if the ad has gone by the time the news is heard.
    ad->Heard = [this, kind, weak = std::weak_ptr(ad)](const AdNews& news) {
        // The news is captured by copy, because the reference may be dead when the main thread
        // gets to it.
        NODRAEngineThreadDispatcher::RunOnMainThread([=, this] {
            // Compares no more than the address, so nothing of this object is touched unless it is
            // still the active implementation.
            if (NODRAAdmobManager::mAdmobAdImpl == this) Hear(kind, weak.lock(), news);
        });
    };
    return ad;
}

AdRequest AdImplementation::CreateAdRequest() const {
    AdRequest request;
    // This extra asks AdMob for advertisements that aren't personalized.
    if (!_setup.isAgreeGDPR) request.Extras["npa"] = "1";
    if (_systemPropertyUtils && _systemPropertyUtils->IsTrue("isOpenAdTest") && !_testDevice.empty())
        request.TestDevices.push_back(_testDevice);
    return request;
}

void AdImplementation::BeginRequest(AdSlot& slot, const std::string& adUnitId) const {
    // Told before any check, so requests that are refused or have no id are reported too.
    AdAutoTestHelper::Post(slot.kind, AdStep::Request, adUnitId);
    _reports.TellRequest(slot);
}

bool AdImplementation::IsRefused(AdSlot& slot) const {
    // Gives true in each case, so that a check below can report its reason and refuse in one
    // expression.
    auto refuse = [&](AdStep step, AdAction action) {
        AdAutoTestHelper::Post(slot.kind, step);
        _reports.Tell(slot, action);
        return true;
    };
    bool isBanner = slot.kind == AdKind::Banner;  // a new one takes the place of one that is shown
    // A loaded interstitial or video is kept until it has been shown, and a second load would
    // waste it.
    if (slot.IsReady() && !isBanner) return refuse(AdStep::HasLoaded, AdAction::HasLoaded);
    if (slot.isOccupied) return refuse(AdStep::IsOccupied, AdAction::HasLoaded);
    // Nothing is reported unless a load is under way; otherwise this is false and the request may
    // go on.
    return slot.CheckAdLoading() && refuse(AdStep::IsLoading, AdAction::IsLoading);
}

void AdImplementation::Load(AdSlot& slot, const std::string& adUnitId) const {
    slot.adUnitId = adUnitId;
    slot.requestTime = DateTime::UtcNow().ToUnix();
    // The slot is filled in before the library is called, so that even a quick answer finds a mark
    // to clear and a time to reckon from. The caller must have put a new ad into the slot.
    slot.isAdLoading = true;
    slot.ad->Load(adUnitId, CreateAdRequest());
    _reports.Tell(slot, AdAction::LoadStarted);
}

// --- Showing ---

bool AdImplementation::Show(AdSlot& slot, const AdShowValues& values) const {
    AdAutoTestHelper::Post(slot.kind, AdStep::Show);
    // The reports below are given the slot, so the values must be in it first.
    slot.values = values;
    // The hold on the slot ends with the attempt, even if nothing is ready; otherwise IsRefused
    // would block the next request.
    slot.isOccupied = false;
    _reports.TellShowCalled(slot);
    if (slot.IsReady()) {
        slot.ad->Show();
        AdAutoTestHelper::Post(slot.kind, AdStep::ShowSuccess);
        // True means that the library was asked to show it. FailedToShow can still follow as news.
        return true;
    }
    AdAutoTestHelper::Post(slot.kind, AdStep::ShowFail);
    // Tells apart an advertisement that is still on its way from one that isn't being loaded.
    _reports.TellNothingToShow(slot, slot.isAdLoading);
    return false;
}

void AdImplementation::TellShown(const AdSlot& slot, AdStep step, AdAction action) const {
    AdAutoTestHelper::Post(slot.kind, step, slot.AdapterName());
    _reports.TellShown(slot, action);
}

// --- New tries ---

void AdImplementation::StartAdTimer() {
    // An interval of 0 or less switches the timer off. The second check keeps a running one from
    // being doubled when several loads fail.
    if (_setup.s_timerInterval > 0 && !_adTimer.IsRunning()) _adTimer = StartRoutine(RunAdTimer());
}

Routine AdImplementation::RunAdTimer() {
    // Gives StartAdTimer the time to store the routine in _adTimer, since the first try may
    // already want to stop it.
    co_await NextFrame();
    while (true) {
        TryRequestAdsTimed();
        co_await RealSeconds(_setup.s_timerInterval);
    }
}

void AdImplementation::TryRequestAdsTimed() {
    AdAutoTestHelper::Post("TryRequestAdsTimed");
    // The loop in RunAdTimer has no end of its own; this stops it once both kinds are ready.
    if (IsRewardedVideoReady() && IsInterstitialReady()) return StopAdTimer();
    if (!IsRewardedVideoReady()) RequestRewardedVideoAd(RewardedVideoAdUnitId(), false);
    // Asked as a first try, so the count of retries begins again at 0. If a load is still under
    // way, IsRefused turns this away.
    if (!IsInterstitialReady()) RequestInterstitialAd(_interstitial.adUnitId, false);
}

// --- What the library says ---

void AdImplementation::Hear(AdKind kind, const Sender& sender, const AdNews& news) {
    // Only the rewarded video needs to know which ad has spoken; the others have a single slot.
    switch (kind) {
        case AdKind::Interstitial: return HearInterstitial(news);
        case AdKind::Rewarded: return HearRewardedVideo(sender, news);
        case AdKind::Banner: return HearBanner(news);
    }
}

// --- Between two screens ---

void AdImplementation::RequestInterstitialAd(const std::string& adUnitId, bool isRetry) {
    BeginRequest(_interstitial, adUnitId);
    // Set before the checks, because HandleOnAdFailedToLoad decides by this count whether to try
    // again.
    _interstitial.retryCount = isRetry ? _interstitial.retryCount + 1 : 0;
    if (adUnitId.empty()) return AdAutoTestHelper::Post(AdKind::Interstitial, AdStep::NoAdUnitId);
    if (IsRefused(_interstitial)) return;
    // Each load gets a new ad. This comes after IsRefused, so one that is ready isn't thrown away.
    _interstitial.ad = Create(AdKind::Interstitial);
    Load(_interstitial, adUnitId);
    AdAutoTestHelper::Post(AdKind::Interstitial, AdStep::LoadBegins);
}

bool AdImplementation::ShowInterstitialAd(const AdShowValues& values) {
    if (Show(_interstitial, values)) return true;
    // Too late for this occasion, but it prepares the next one.
    RequestInterstitialAd(_interstitial.adUnitId, false);
    return false;
}

void AdImplementation::HearInterstitial(const AdNews& news) {
    auto& facade = NODRAAdmobManager::Instance();
    switch (news.What) {
        case AdNews::Loaded: return HandleOnAdLoaded();
        case AdNews::FailedToLoad: return HandleOnAdFailedToLoad(news);
        case AdNews::Opening:
            TellShown(_interstitial, AdStep::Opened, AdAction::Opened);
            return facade.NODRAAdmobInterstitialOnAdOpening();
        case AdNews::FailedToShow: return HandleOnAdFailedToShow(news);
        case AdNews::Closed: return HandleOnAdClosed();
        case AdNews::LeavingApplication:
            TellShown(_interstitial, AdStep::LeftApplication, AdAction::Clicked);
            return facade.NODRAAdmobInterstitialOnAdLeavingApplication();
        default: return;
    }
}

void AdImplementation::HandleOnAdLoaded() {
    // With both ready the timer can stop now and needn't wait for its next round.
    if (IsRewardedVideoReady()) StopAdTimer();
    _interstitial.SetAdLoading(false);
    AdAutoTestHelper::Post(AdKind::Interstitial, AdStep::Loaded, _interstitial.AdapterName());
    _reports.TellLoaded(_interstitial);
    NODRAAdmobManager::Instance().NODRAAdmobInterstitialOnAdLoaded();
}

void AdImplementation::HandleOnAdFailedToLoad(const AdNews& error) {
    // Must come before the new request, which IsRefused would otherwise turn away as still
    // loading.
    _interstitial.SetAdLoading(false);
    AdAutoTestHelper::Post(AdKind::Interstitial, AdStep::FailedToLoad, error.Text);
    // If MostRetries were 2, failures at counts 0 and 1 would each ask again and the one at 2
    // would start the timer: three loads in a row.
    if (_interstitial.retryCount < MostRetries) {
        RequestInterstitialAd(_interstitial.adUnitId, true);
    } else {
        StartAdTimer();
    }
    _reports.TellLoadFailed(_interstitial);
    NODRAAdmobManager::Instance().NODRAAdmobInterstitialOnAdFailedToLoad(error);
}

void AdImplementation::HandleOnAdFailedToShow(const AdNews& error) {
    AdAutoTestHelper::Post(AdKind::Interstitial, AdStep::FailedToShow, error.Text);
    // The old ad goes before the new request, which puts another into the slot. If it still
    // counted as ready, IsRefused would keep it and load nothing.
    _interstitial.ad->Destroy();
    RequestInterstitialAd(_interstitial.adUnitId, false);
    NODRAAdmobManager::Instance().NODRAAdmobInterstitialOnAdFailedToShow(error);
}

void AdImplementation::HandleOnAdClosed() {
    // Reported first, while the slot still holds the ad whose adapter is named; the request below
    // replaces it.
    TellShown(_interstitial, AdStep::Closed, AdAction::Closed);
    _interstitial.ad->Destroy();
    RequestInterstitialAd(_interstitial.adUnitId, false);
    // Raised last, so the next load has been asked for by the time the listeners hear of the end.
    NODRAAdmobManager::Instance().NODRAAdmobInterstitialOnAdClosed();
}

// --- Banners ---

static BannerPlace PlaceOf(BannerViewSize size, BannerViewPostion postion) {
    // The position goes to the library as a bare number, so both sides have to agree on the order
    // of BannerViewPostion.
    int place = static_cast<int>(postion);
    switch (size) {
        case BannerViewSize::MediumRectangle: return {300, 250, place};
        case BannerViewSize::IABBanner: return {468, 60, place};
        case BannerViewSize::Leaderboard: return {728, 90, place};
        case BannerViewSize::SmartBanner: return {0, 50, place};
        // Sizes that aren't listed get the usual 320 by 50.
        default: return {320, 50, place};
    }
}

void AdImplementation::RequestBanner(const std::string& adUnitId, BannerViewSize size,
                                     BannerViewPostion postion) {
    // The wishes are stored before the checks, so they stay even if this request is refused.
    _banner.adUnitId = adUnitId;
    _setup.s_BannerViewSize = size;
    _setup.s_BannerViewPostion = postion;
    BeginRequest(_banner, adUnitId);
    if (adUnitId.empty()) return AdAutoTestHelper::Post(AdKind::Banner, AdStep::NoAdUnitId);
    if (IsRefused(_banner)) return;
    // The old banner stays on the screen until the new request has passed the checks. A refused
    // one leaves it as it is.
    if (_banner.ad) _banner.ad->Destroy();
    _banner.ad = Create(AdKind::Banner, PlaceOf(size, postion));
    Load(_banner, adUnitId);
    AdAutoTestHelper::Post(AdKind::Banner, AdStep::LoadBegins);
}

// Unlike an interstitial, a banner that isn't ready isn't requested from here.
void AdImplementation::ShowBannerView(const AdShowValues& values) { Show(_banner, values); }

void AdImplementation::HiddenBannerView() {
    // Before the first request there is no banner to hide. It is hidden but not destroyed, so it
    // stays in the slot.
    if (_banner.ad) _banner.ad->Hide();
}

void AdImplementation::HearBanner(const AdNews& news) {
    auto& facade = NODRAAdmobManager::Instance();
    switch (news.What) {
        case AdNews::Loaded:  // it can be seen at once
            _banner.SetAdLoading(false);
            AdAutoTestHelper::Post(AdKind::Banner, AdStep::Loaded, _banner.AdapterName());
            _reports.TellLoaded(_banner);
            _reports.TellShown(_banner, AdAction::Opened);
            return facade.NODRAAdmobBannerOnAdLoaded();
        case AdNews::FailedToLoad:
            // A banner isn't tried again on failure, and the timer doesn't look after it; it takes
            // a new RequestBanner.
            _banner.SetAdLoading(false);
            _reports.TellLoadFailed(_banner);
            AdAutoTestHelper::Post(AdKind::Banner, AdStep::FailedToLoad, news.Text);
            return facade.NODRAAdmobBannerOnAdFailedToLoad(news);
        case AdNews::Opening:
            TellShown(_banner, AdStep::Opened, AdAction::Opened);
            return facade.NODRAAdmobBannerOnAdOpening();
        case AdNews::Closed:
            TellShown(_banner, AdStep::Closed, AdAction::Closed);
            return facade.NODRAAdmobBannerOnAdClosed();
        case AdNews::LeavingApplication:
            TellShown(_banner, AdStep::LeftApplication, AdAction::Clicked);
            return facade.NODRAAdmobBannerOnAdLeavingApplication();
        default: return;
    }
}

// --- The end of a rewarded video ---

bool AdImplementation::HearReward(const AdNews& reward) {
    // Usually the reward comes while the video is open, and EndRewardedShow will pass it on. False
    // tells the caller that the video has already closed and the reward is late.
    _videoRewardedEventArgs = reward;
    _hasRewarded = true;
    return !_hasClosed;
}

void AdImplementation::EndRewardedShow() {
    _hasClosed = true;
    // Takes the reward out of the flag, so that it can't be counted again for the next video.
    _videoCloseEventArgs = {std::exchange(_hasRewarded, false)};
    // A known reward is announced at once. If the close came first, the event waits half a second,
    // as the library may send the reward just after it.
    if (_videoCloseEventArgs.needRewarded)
        return NODRAAdmobManager::Instance().NODRAAdmobRewardVideoOnAdClosed(_videoCloseEventArgs);
    _lateReward = StartRoutine(WaitForLateReward());
}

Routine AdImplementation::WaitForLateReward() {
    co_await RealSeconds(0.5);
    NODRAAdmobManager::Instance().DelayHandleRewardBasedVideoClosed();
}

void AdImplementation::HandleRewardBasedVideoFailedToShow(AdSlot* slot, const AdNews& error) {
    // The slot may be null; the failure is then still posted and announced. Freeing it lets
    // IsRefused accept new requests for it.
    if (slot) slot->isOccupied = false;
    AdAutoTestHelper::Post(AdKind::Rewarded, AdStep::FailedToShow, error.Text);
    NODRAAdmobManager::Instance().NODRAAdmobRewardVideoOnAdFailedToShow(error);
}

void AdImplementation::ReportRewardVideoBtnAvailable(bool available) const {
    _reports.ReportAdmobAd(
        {AdScene::Rewarded, available ? AdAction::OfferAvailable : AdAction::OfferUnavailable});
}
