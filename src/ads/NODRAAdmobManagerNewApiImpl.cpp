/*
 * Runs rewarded videos as two units, each with its own slot, retry count and watchdog. A request
 * makes a new ad object and loads it; the library's news comes to HearRewardedVideo, which finds
 * the unit by that object and calls a handler. Closing drops the object and asks for the next, and
 * a failed load leads to a retry or, after MostRetries, to the timer. News of an object in neither
 * slot comes with a null unit, which the handlers have to allow for.
 */
#include "ads/NODRAAdmobManagerNewApiImpl.h"

#include "ads/NODRAAdmobManager.h"
#include "ads/SdkIntegrateManager.h"
#include "engine/base/Text.h"

template struct Registered<NODRAAdmobManagerNewApiImpl>;

void NODRAAdmobManagerNewApiImpl::OnStart() {
    AdImplementation::OnStart();
    StartAdTimer();
}

// --- Loading ---

void NODRAAdmobManagerNewApiImpl::UpdateRvAdUnitId(const std::string& adUnitId) {
    RVAdUnitId = adUnitId;
    // "a|b" gives a to the high unit and b to the low one; "a" alone gives a to both. The whole
    // text is kept above, so that both units can be asked for again later.
    std::vector<std::string> units = Split(adUnitId, "|");
    _high.slot.adUnitId = units.empty() ? "" : units[0];
    _low.slot.adUnitId = units.size() > 1 ? units[1] : _high.slot.adUnitId;
}

void NODRAAdmobManagerNewApiImpl::RequestRewardedVideoAd(const std::string& adUnitId, bool) {
    if (adUnitId.empty()) return AdAutoTestHelper::Post(AdKind::Rewarded, AdStep::NoAdUnitId);
    UpdateRvAdUnitId(adUnitId);
    Request(_high, false);
    Request(_low, false);
}

void NODRAAdmobManagerNewApiImpl::Request(Unit& unit, bool isRetry) {
    AdSlot& slot = unit.slot;
    BeginRequest(slot, slot.adUnitId);
    // Leaves before a new object is made, so a refused request does not replace the video in the
    // slot.
    if (IsRefused(slot)) return;
    // A load and two retries of it count 0, 1, 2; the next fresh request starts at 0 again.
    slot.retryCount = isRetry ? slot.retryCount + 1 : 0;
    slot.ad = Create(AdKind::Rewarded);
    Load(slot, slot.adUnitId);
    AdAutoTestHelper::Post(AdKind::Rewarded, AdStep::LoadBegins,
                           "    adUnitId:" + slot.adUnitId + "     " + unit.tag);
}

void NODRAAdmobManagerNewApiImpl::RefreshRewardedVideo() {
    _high.slot.isOccupied = _low.slot.isOccupied = false;
    for (Unit* unit : {&_high, &_low}) {
        // Passes over a unit that has no object yet, and one whose video is ready and would be
        // thrown away by a new load.
        if (!unit->slot.ad || unit->slot.IsReady()) continue;
        unit->slot.SetAdLoading(false);
        Request(*unit, false);
    }
}

// --- Showing ---

bool NODRAAdmobManagerNewApiImpl::ShowRewardedVideoAd(const AdShowValues& values) {
    AdAutoTestHelper::Post(AdKind::Rewarded, AdStep::Show);
    _high.slot.values = _low.slot.values = values;
    if (IsRewardedVideoReady()) {
        // The unit not shown last has precedence, if it is ready. After the high one, with both
        // ready, the low one goes; if the low one is not ready, the high one must be, as the check
        // above found at least one.
        bool showsHigh = _showedHighLast ? !_low.slot.IsReady() : _high.slot.IsReady();
        showsHigh ? Show(_high, _low) : Show(_low, _high);
        return true;
    }
    AdAutoTestHelper::Post(AdKind::Rewarded, AdStep::ShowFail);
    _high.slot.isOccupied = _low.slot.isOccupied = false;
    // Whether a load is running is asked before the new request below, which could change the
    // answer.
    _reports.TellNothingToShow(_high.slot, IsRewardedVideoAdLoading());
    RequestRewardedVideoAd(RVAdUnitId, false);
    return false;
}

void NODRAAdmobManagerNewApiImpl::Show(Unit& unit, Unit& other) {
    AdSlot& slot = unit.slot;
    slot.isOccupied = false;
    _showedHighLast = &unit == &_high;
    slot.ad->Show();
    ForgetLateReward();
    AdAutoTestHelper::Post(AdKind::Rewarded, AdStep::ShowSuccess);
    _reports.TellShowCalled(slot);
    // Uses the time of this showing to load the other unit, unless its video is ready.
    if (other.slot.ad && !other.slot.IsReady()) Request(other, false);
}

// --- What the library says ---

// None for a video that another one has replaced.
NODRAAdmobManagerNewApiImpl::Unit* NODRAAdmobManagerNewApiImpl::UnitOf(const Sender& sender) {
    // A null sender would equal the empty ad of a slot without a video, and so be taken for that
    // unit's.
    if (!sender) return nullptr;
    return sender == _high.slot.ad ? &_high : sender == _low.slot.ad ? &_low : nullptr;
}

void NODRAAdmobManagerNewApiImpl::HearRewardedVideo(const Sender& sender, const AdNews& news) {
    Unit* unit = UnitOf(sender);
    switch (news.What) {
        case AdNews::Loaded: return HandleRewardBasedVideoLoaded(unit, sender);
        case AdNews::FailedToLoad: return HandleRewardBasedVideoFailedToLoad(unit, sender, news);
        case AdNews::Opening: return HandleRewardBasedVideoOpened(unit, sender);
        case AdNews::FailedToShow:
            return HandleRewardBasedVideoFailedToShow(unit ? &unit->slot : nullptr, news);
        case AdNews::Rewarded: return HandleRewardBasedVideoRewarded(unit, sender, news);
        case AdNews::Closed: return HandleRewardBasedVideoClosed(unit, sender);
        case AdNews::Started:
        case AdNews::LeavingApplication: return;  // unknown to this kind of video
    }
}

void NODRAAdmobManagerNewApiImpl::Tell(AdStep step, const Unit* unit, const Sender& sender) const {
    AdAutoTestHelper::Post(
        AdKind::Rewarded, step,
        (sender ? sender->MediationAdapterClassName() : "") + "     curRV:" + (unit ? unit->tag : "unknow"));
}

AdSlot NODRAAdmobManagerNewApiImpl::SlotOf(const Unit* unit, const Sender& sender) const {
    if (unit) return unit->slot;
    return {.kind = AdKind::Rewarded, .scene = AdScene::Rewarded, .ad = sender, .values = _high.slot.values};
}

void NODRAAdmobManagerNewApiImpl::HandleRewardBasedVideoLoaded(Unit* unit, const Sender& sender) {
    // The timer goes on while the interstitial is not ready, even though a video has come.
    if (IsInterstitialReady()) StopAdTimer();
    if (unit) {
        unit->slot.SetAdLoading(false);
        unit->slot.retryCount = 0;
    }
    _reports.TellLoaded(SlotOf(unit, sender));
    Tell(AdStep::Loaded, unit, sender);
    NODRAAdmobManager::Instance().NODRAAdmobRewardVideoOnAdLoaded();
}

void NODRAAdmobManagerNewApiImpl::HandleRewardBasedVideoFailedToLoad(Unit* unit, const Sender& sender,
                                                                     const AdNews& error) {
    if (sender) {
        Unit& failed = unit ? *unit : _high;  // the one that is worth more takes the blame
        _reports.TellLoadFailed(SlotOf(unit, sender));
        failed.slot.SetAdLoading(false);
        // Request adds one to the count for each retry. Once it has reached MostRetries, no load
        // follows at once and the timer is started instead.
        if (failed.slot.retryCount < MostRetries) {
            Request(failed, true);
        } else {
            StartAdTimer();
        }
    }
    AdAutoTestHelper::Post(AdKind::Rewarded, AdStep::FailedToLoad, error.Text);
    NODRAAdmobManager::Instance().NODRAAdmobRewardVideoOnAdFailedToLoadNewApi(error);
}

void NODRAAdmobManagerNewApiImpl::HandleRewardBasedVideoOpened(Unit* unit, const Sender& sender) {
    if (unit) {
        unit->slot.isOccupied = true;
        // The old watchdog has to go before its handle is overwritten, or it would later release
        // the slot during this showing.
        unit->showWatchdog.Stop();
        unit->showWatchdog = StartRoutine(WatchShow(unit));
    }
    Tell(AdStep::Opened, unit, sender);
    BeginRewardedShow();
    _reports.TellShown(SlotOf(unit, sender), AdAction::Started);
    NODRAAdmobManager::Instance().NODRAAdmobRewardVideoOnAdOpening();
}

Routine NODRAAdmobManagerNewApiImpl::WatchShow(Unit* unit) {
    co_await RealSeconds(60);
    // Releases the slot if no closing has come within 60 seconds, so that a lost closing does not
    // keep it occupied. If it was released already, nothing is logged.
    if (std::exchange(unit->slot.isOccupied, false))
        SdkIntegrateManager::Log("a video has been on the screen for a minute");
}

void NODRAAdmobManagerNewApiImpl::HandleRewardBasedVideoRewarded(Unit* unit, const Sender& sender,
                                                                 const AdNews& reward) {
    Tell(AdStep::Rewarded, unit, sender);
    bool isOpen = HearReward(reward);
    _reports.TellShown(SlotOf(unit, sender), AdAction::Rewarded);
    // The report above is made in either case; only the listeners depend on what HearReward
    // answered.
    if (isOpen) NODRAAdmobManager::Instance().NODRAAdmobRewardVideoOnAdRewarded(reward);
}

void NODRAAdmobManagerNewApiImpl::HandleRewardBasedVideoClosed(Unit* unit, const Sender& sender) {
    AdAutoTestHelper::Post(AdKind::Rewarded, AdStep::Closed,
                           sender ? sender->MediationAdapterClassName() : "");
    EndRewardedShow();
    if (unit) {
        unit->slot.isOccupied = false;
        unit->showWatchdog.Stop();
        _reports.TellShown(unit->slot, AdAction::Closed);
        // Forgotten before the new request, so the slot is empty even if that is refused, and
        // later news of the closed video finds no unit.
        unit->slot.ad = nullptr;
        Request(*unit, false);
    } else if (sender) {
        // It is not known which unit has closed, so both are emptied and loaded anew from the
        // whole id text. The report carries no ad object.
        _reports.TellShown(SlotOf(nullptr, nullptr), AdAction::Closed);
        _high.slot.ad = _low.slot.ad = nullptr;
        RequestRewardedVideoAd(RVAdUnitId, false);
    }
}
