/*
 * Runs the popup of daily prizes. On each update the controller asks DailyCheckInManager what can
 * be collected and pushes its state to the window; the tiles share their data with it. Presses
 * come back as events and are checked again before a prize is paid. The tile of the day lights up
 * only after a delay, for which _delayTime, _updateOnce and _updateAfterDelay must be set back
 * together. A small component at the end shows a badge while a prize waits.
 */
#include "rewards/DailyCheckInWindow.h"

#include "ads/SDKManager.h"
#include "core/extensions/DateTimeExtensions.h"
#include "core/extensions/EngineUiExtensions.h"
#include "data/Localization.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "engine/storage/Preferences.h"
#include "rewards/AdService.h"
#include "rewards/DailyCheckInManager.h"
#include "ui/AlertManager.h"
#include "ui/UIViewExtensions.h"

using namespace EngineUiExtensions;
using qvt::core::extensions::DateTimeExtensions::ToShortTimeString;

template struct Registered<DailyCheckInItem>;
template struct Registered<DailyCheckInGroup>;
template struct Registered<DailyCheckInWindow>;

static void Refuse(const std::string& why) { AlertManager::Instance().Call(why, AlertType::Error); }

// --- A day ---

void DailyCheckInItem::Describe(Fields& fields) {
    fields("_button", _button);
    fields("_day", _day);
    fields("_prizeImage", _prizeImage);
    fields("_prizeAmount", _prizeAmount);
    fields("_collected", _collected);
    fields("_highlight", _highlight);
    fields("_poof", _poof);
    fields("_animator", _animator);
}

void DailyCheckInItem::OnCreate() {
    qvt::core::ui::UIViewExtensions::TrySubscribe(_button, this, EventPressed);
}

void DailyCheckInItem::Render() {
    if (!State()) return;
    // A reference, so that the position written below reaches the shared data, where
    // CollectPressed finds it.
    ViewData& state = *State();
    TrySetText(_day, state.NextReward ? Translated("UI:Collect")
                                      : Fill(Translated("DailyCheckInDay"), {ToText(state.Day)}));
    TrySetSprite(_prizeImage, state.Icon);
    TrySetText(_prizeAmount, "+" + ToText(state.Amount));
    TrySetActive(_collected, state.Collected);
    TrySetActive(_highlight, state.NextReward);
    TrySetActive(_poof, state.NextReward);
    _animator->SetBool("Idle", !state.NextReward);
    // Each render of the next tile shakes it again, so a needless Dirtied call could be seen.
    if (state.NextReward) _animator->SetTrigger("Shake");
    state.Position = Object().Position();
}

// --- The window ---

void DailyCheckInWindow::Describe(Fields& fields) {
    fields("_checkInGroup", _checkInGroup);
    fields("_adButton", _adButton);
    fields("_remainingTime", _remainingTime);
    fields("_done", _done);
}

DailyCheckInWindow::NewController DailyCheckInWindow::MakeController() const {
    return std::make_unique<DailyCheckInController>();
}

void DailyCheckInWindow::SetState(const DailyCheckInData& state) {
    _checkInGroup->SetState(state.CheckInGroupData);
    _adButton->SetState(state.AdData);
    _remainingTime->SetState(state.TimeData);
    // Disabled is true while a prize can be collected, so this object appears only when none can.
    TrySetActive(_done, !state.TimeData.Disabled);
}

// --- What it shows ---

void DailyCheckInController::OnWindowBound() {
    using qvt::core::ui::EventDispatcherExtensions::Subscribe;
    using qvt::core::ui::UIEvents::CLICK;
    auto& events = Window->EventDispatcher();
    Subscribe(
        events, DailyCheckInItem::EventPressed, CLICK,
        Action<const std::shared_ptr<DailyCheckInItemData>&>(this, &DailyCheckInController::CollectPressed));
    Subscribe(events, AdExtraRewardView::EventPressd, CLICK,
              Action<const AdExtraRewardData&>(this, &DailyCheckInController::OnAdPressed));
    Subscribe(events, qvt::core::ui::CloseButtonView::EventCloseClicked, CLICK,
              Action<>(this, &DailyCheckInController::ClosePopup));
}

void DailyCheckInController::ClosePopup() { UIManager::ToggleScreen(GameScreenType::PopupDailyCheckIn); }

void DailyCheckInController::OnOpen() {
    _delayTime = 0;
    _updateAfterDelay = false;
    _updateOnce = true;
    bool canCollect = DailyCheckInManager::Instance().CanCollectNext();
    // Arms one refresh for the case that the next prize falls due while the window is open.
    if (!canCollect) _checkIfShouldRefresh = true;
    // Comes before SetViews, so a run that has ended is shown from its first day. It needn't
    // redraw after a reset, hence the false.
    CheckIfReset(canCollect, false);
    SetViews(canCollect);
}

static bool HasWatchedAd() { return Preferences::GetInt(DailyCheckInManager::hasLookCurrentDayAd) == 1; }

void DailyCheckInController::OnUpdate() {
    const DailyCheckInManager& manager = DailyCheckInManager::Instance();
    bool canCollect = manager.CanCollectNext();
    // Time is added only while a prize waits, as && stops before the sum otherwise. Past one
    // second _updateOnce ends the count, and the total stays above the limit, which SetTiles
    // relies on.
    if (canCollect && _updateOnce && (_delayTime += Time::UnscaledDelta) > _maxDelayTime) {
        _updateAfterDelay = true;
        _updateOnce = false;
        SetViews(true);
    }
    // Compares the flag with the one seen on the last update, so the views follow when a video has
    // set it or a new prize has cleared it.
    if (std::exchange(_watchedAd, HasWatchedAd()) != HasWatchedAd()) SetViews(canCollect);
    _state.AdData.Disabled = !AdService::Instance().IsExtraRewardAdAvailable();
    CheckIfReset(canCollect, true);
    _state.TimeData = {
        Fill(Translated("DailyCheckInTime"), {ToShortTimeString(manager.TimeTillNextCollect())}), canCollect};
    Window->SetState(_state);
}

// The run begins anew after its last day, and after a day without a visit.
void DailyCheckInController::CheckIfReset(bool canCollect, bool resetViews) {
    DailyCheckInManager& manager = DailyCheckInManager::Instance();
    // A full run stays on show until the next prize is due. The reset doesn't repeat on each
    // update, because day 0 is neither full nor expired.
    if ((manager.MaxRewardsRecieved() && canCollect) || manager.RewardTimeExpired()) {
        manager.ResetDays();
        if (resetViews) SetViews(canCollect);
    }
    // While nothing can be collected the flag stays armed; the exchange then clears it, so the
    // refresh happens once.
    if (canCollect && std::exchange(_checkIfShouldRefresh, false)) SetViews(true);
}

void DailyCheckInController::SetTiles(bool canCollect) {
    const DailyCheckInManager& manager = DailyCheckInManager::Instance();
    // The tiles are built once and afterwards changed in place, since the views hold the same
    // objects.
    if (_state.CheckInGroupData.empty()) {
        for (const DailyCheckInReward& reward : manager.GetRewards()) {
            auto tile = std::make_shared<DailyCheckInItemData>();
            tile->Day = reward.Day;
            tile->Icon = reward.RewardSprite;
            tile->Amount = reward.RewardAmount;
            tile->Collected = manager.GetRewardDay() >= reward.Day;
            // OnOpen has cleared _updateAfterDelay, so the first build lights no tile, even if a
            // prize is due.
            tile->NextReward = _updateAfterDelay && reward.Day == manager.GetRewardDay() + 1;
            _state.CheckInGroupData.push_back(std::move(tile));
        }
        return;
    }
    for (const auto& tile : _state.CheckInGroupData) {
        bool isCollected = manager.GetRewardDay() >= tile->Day;
        bool isNext = tile->Day == manager.GetRewardDay() + 1 && canCollect && _delayTime > _maxDelayTime;
        // Unchanged tiles are left alone. If day 2 was the last and the delay is over, only day 3
        // turns to NextReward and is marked dirty.
        if (tile->Collected == isCollected && tile->NextReward == isNext) continue;
        tile->Collected = isCollected;
        tile->NextReward = isNext;
        tile->Dirtied();
    }
}

void DailyCheckInController::SetViews(bool canCollect) {
    SetTiles(canCollect);
    _state.AdData.Collected = HasWatchedAd();
    _state.AdData.Disabled = !AdService::Instance().IsExtraRewardAdAvailable();
    _state.TimeData.Disabled = canCollect;
    Window->SetState(_state);
}

void DailyCheckInController::CollectPressed(const std::shared_ptr<DailyCheckInItemData>& item) {
    DailyCheckInManager& manager = DailyCheckInManager::Instance();
    // CollectNext leaves this check to its caller; without it, days could be collected one after
    // another.
    if (!manager.CanCollectNext()) return Refuse(Translated("DailyCheckInCantCollect"));
    // With 2 as the last day collected, 3 passes, while 2 and 4 are refused.
    if (item->Day != manager.GetRewardDay() + 1)
        return Refuse(Fill(Translated("DailyCheckInIncorrectCollect"), {ToText(item->Day)}));
    manager.CollectNext(item->Position, item->Day);
    _checkIfShouldRefresh = true;
    // Starts the delay afresh for the next prize, as in OnOpen.
    _delayTime = 0;
    _updateAfterDelay = false;
    _updateOnce = true;
    SetViews(manager.CanCollectNext());
}

void DailyCheckInController::OnAdPressed(const AdExtraRewardData& ad) {
    if (!SDKManager::Instance().IsRewardedVideoReady()) return Refuse(Translated("AdsNotLoaded"));
    if (HasWatchedAd()) return Refuse(Translated("DailyCheckInCantCollect"));
    // The result may come after this call has returned; OnUpdate then notices the changed flag and
    // redraws.
    AdService::Instance().WatchExtraRewardAd(ad.Position);
    SetViews(DailyCheckInManager::Instance().CanCollectNext());
}

// --- The badge ---

// Shows that a gift waits.
class DailyCheckInBubbleBehaviour : public Component {
public:
    void Describe(Fields& fields) override { fields("_bubble", _bubble); }
    // Sets the badge on enabling, without waiting for the next frame.
    void OnEnable() override { OnFrame(); }
    // CanCollectNext also clears the mark of the last prize once a new one is due, so that happens
    // here even if the popup stays closed.
    void OnFrame() override { TrySetActive(_bubble, DailyCheckInManager::Instance().CanCollectNext()); }

private:
    Ref<SceneObject> _bubble;
};

template struct Registered<DailyCheckInBubbleBehaviour>;
