/*
 * Shows a daily and a weekly prize as two tiles, and the contents of one of them on a page where
 * it is collected. The controller keeps everything in one _state, changes it and hands it whole to
 * the window, which spreads it over its views. Presses travel back as events through the window's
 * dispatcher. What is due and how long the rest takes is asked of SubscriptionService each time,
 * and OnUpdate keeps the texts running while the window is open.
 */
#include "rewards/SubscriptionRewardWindow.h"

#include "core/extensions/DateTimeExtensions.h"
#include "core/extensions/EngineUiExtensions.h"
#include "data/BikePartData.h"
#include "data/DataManager.h"
#include "data/Localization.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "engine/scene/EnumNames.h"
#include "rewards/SubscriptionService.h"
#include "ui/UIViewExtensions.h"

using namespace EngineUiExtensions;
using qvt::core::ui::UIViewExtensions::TrySubscribe;

template struct Registered<SubscriptionRewardItem>;
template struct Registered<SubscriptionRewardGroup>;
template struct Registered<SubscriptionRewardScrollItem>;
template struct Registered<SubscriptionRewardScroll>;
template struct Registered<SubscriptionRewardView>;
template struct Registered<SubscriptionRewardWindow>;

// --- The two prizes ---

void SubscriptionRewardItem::Describe(Fields& fields) {
    fields("_timeLeft", _timeLeft);
    fields("_collectText", _collectText);
    fields("_animator", _animator);
    fields("_rewardButton", _rewardButton);
}

void SubscriptionRewardItem::OnCreate() { TrySubscribe(_rewardButton, this, EventRewardPressed); }

void SubscriptionRewardItem::Render() {
    TrySetSceneObjectActive(_timeLeft, !State().Collect);
    TrySetText(_timeLeft, State().TimeLeft);
    TrySetActive(_collectText, State().Collect);
    _animator->SetBool("Idle", !State().Collect);
    // The state is set again and again for the running time, so the shake needs a flag of its own;
    // without it, it would be triggered at every update.
    if (State().Collect && State().TriggerOnce) _animator->SetTrigger("Shake");
}

// --- What one of them holds ---

void SubscriptionRewardScrollItem::Describe(Fields& fields) {
    fields("_partBackground", _partBackground);
    fields("_partIcon", _partIcon);
    fields("_partType", _partType);
    fields("_partBike", _partBike);
    fields("_partAmount", _partAmount);
    fields("_regularReward", _regularReward);
    fields("_regularAmount", _regularAmount);
}

void SubscriptionRewardScrollItem::Render() {
    // The state is a pointer here, and an item without one has nothing to draw.
    if (!State()) return;
    const ViewData& state = *State();
    // Two layouts share one item: five graphics for a bike part, two for anything else. Both sets
    // are switched each time, so an item can go from one to the other.
    for (const Ref<Graphic>& graphic :
         std::initializer_list<Ref<Graphic>>{_partBackground, _partIcon, _partType, _partBike, _partAmount})
        TrySetSceneObjectActive(graphic, state.PartReward);
    TrySetSceneObjectActive(_regularReward, !state.PartReward);
    TrySetSceneObjectActive(_regularAmount, !state.PartReward);
    if (!state.PartReward) {
        TrySetSprite(_regularReward, state.RewardSprite);
        return TrySetText(_regularAmount, ToText(state.Amount));
    }
    const BikePartData& parts = BikePartManager::data();
    TrySetSprite(_partIcon, parts.GetPartSprite(state.UpgradeType));
    TrySetText(_partType, BikePartData::GetPartTypeDisplayName(state.UpgradeType));
    TrySetText(_partBike, BikePartData::GetPartBikeDisplayName(state.BikeId));
    TrySetText(_partAmount, "+" + ToText(state.Amount));
    // Without a record for this kind and bike the background keeps the tint it has.
    if (auto record = parts.GetPartRecord(state.UpgradeType, state.BikeId))
        _partBackground->Tint = record->Part.PartColor;
}

void SubscriptionRewardView::Describe(Fields& fields) {
    fields("_title", _title);
    fields("_collect", _collect);
}

void SubscriptionRewardView::OnCreate() { TrySubscribe(_collect, this, EventCollect); }
void SubscriptionRewardView::Render() { TrySetText(_title, State().Title); }

// --- The window ---

void SubscriptionRewardWindow::Describe(Fields& fields) {
    fields("_allRewards", _allRewards);
    fields("_singleReward", _singleReward);
    fields("_rewardGroup", _rewardGroup);
    fields("_rewardView", _rewardView);
    fields("_rewardScroll", _rewardScroll);
}

SubscriptionRewardWindow::NewController SubscriptionRewardWindow::MakeController() const {
    return std::make_unique<SubscriptionRewardController>();
}

void SubscriptionRewardWindow::SetState(const ViewData& state) {
    _allRewards->SetState(state.AllRewardData);
    _singleReward->SetState(state.SingleRewardData);
    if (!state.AllRewardData.Disabled) _rewardGroup->SetState(state.RewardItemData);  // it shows itself
    _rewardView->SetState(state.RewardViewData);
    // The lines are shared pointers, so this compares identities, not contents. OpenSingleReward
    // makes new ones each time, which rebuilds the row; the updates in between pass the same ones
    // and leave it alone.
    if (_lines == state.RewardScrollItemData) return;
    _lines = state.RewardScrollItemData;
    constexpr float Room = 736;
    _rewardScroll->SetRow(_lines, Room);
}

// --- What it shows ---

static bool IsDue(SubscriptionPrize prize) {
    const SubscriptionService& service = SubscriptionService::Instance();
    return prize == SubscriptionPrize::Daily ? service.CanReceiveDailyReward()
                                             : service.CanReceiveWeeklyReward();
}

static std::string TimeLeft(SubscriptionPrize prize) {
    const SubscriptionService& service = SubscriptionService::Instance();
    TimeSpan left = prize == SubscriptionPrize::Daily ? service.TimeTillNextDailyReward()
                                                      : service.TimeTillNextWeeklyReward();
    return Fill(Translated("SubscriptionRewardIn"),
                {qvt::core::extensions::DateTimeExtensions::ToShortTimeStringWithDays(left)});
}

// Each handler gets the data of the view that was pressed. The tile's RewardType tells the prizes
// apart, so one handler serves both tiles.
void SubscriptionRewardController::OnWindowBound() {
    using qvt::core::ui::EventDispatcherExtensions::Subscribe;
    auto& events = Window->EventDispatcher();
    Subscribe(
        events, SubscriptionRewardItem::EventRewardPressed,
        Action<const SubscriptionRewardItemData&>(this, &SubscriptionRewardController::OnRewardPressed));
    Subscribe(
        events, SubscriptionRewardView::EventCollect,
        Action<const SubscriptionRewardPageData&>(this, &SubscriptionRewardController::OnCollectPressed));
}

// Changes the state only; the caller still has to pass it to the window. One of the two views is
// always disabled.
void SubscriptionRewardController::ShowOverview(bool shows) {
    _state.AllRewardData.Disabled = !shows;
    _state.SingleRewardData.Disabled = shows;
}

void SubscriptionRewardController::OnOpen() {
    // False means that OnUpdate still has to watch for the daily prize. If something is due
    // already, the tiles show it from the start.
    _newlyCollected = IsDue(SubscriptionPrize::Daily) || IsDue(SubscriptionPrize::Weekly);
    SetViews();
}

// Builds both tiles anew with the shake armed and returns to the overview, whichever page was
// open.
void SubscriptionRewardController::SetViews() {
    ShowOverview(true);
    _state.RewardItemData.clear();
    for (SubscriptionPrize prize : {SubscriptionPrize::Daily, SubscriptionPrize::Weekly})
        _state.RewardItemData.push_back({TimeLeft(prize), IsDue(prize), prize, true});
    _builtIn = Time::FrameCount;
    Window->SetState(_state);
}

void SubscriptionRewardController::OnUpdate() {
    // Built in frame 100, the tiles are left alone in 100 and 101; frame 102 is the first to renew
    // the times and take the shake flag back.
    if (Time::FrameCount <= _builtIn + 1) return;  // the tiles are still to begin their shaking
    for (SubscriptionRewardItemData& tile : _state.RewardItemData) {
        tile.TimeLeft = TimeLeft(tile.RewardType);
        tile.TriggerOnce = false;
    }
    // The flag is touched only once the daily prize is due. If it was false, the tiles are rebuilt
    // a single time; the exchange sets it, so the following frames go on to the plain update
    // below.
    if (IsDue(SubscriptionPrize::Daily) && !std::exchange(_newlyCollected, true)) return SetViews();
    Window->SetState(_state);
}

void SubscriptionRewardController::OnRewardPressed(const SubscriptionRewardItemData& item) {
    // Asks the service, not the tile, whose state may be older. A press on a prize that isn't due
    // does nothing.
    if (IsDue(item.RewardType)) OpenSingleReward(item.RewardType == SubscriptionPrize::Daily);
}

void SubscriptionRewardController::OpenSingleReward(bool daily) {
    const SubscriptionData& data = GameSettings::Instance().SubscriptionData;
    const std::vector<SubscriptionReward>& rewards = daily ? data.DailyRewards : data.WeeklyRewards;
    // Read by the same index as the rewards, so there must be an entry for each of them, coins
    // included. Lines that are no part carry the values along, but the item doesn't draw them.
    auto parts = SubscriptionService::DrawParts(rewards, daily);
    _state.RewardScrollItemData.clear();
    for (std::size_t i = 0; i < rewards.size(); ++i) {
        auto line = std::make_shared<SubscriptionRewardScrollItemData>();
        line->PartReward = rewards[i].RewardType == static_cast<int>(SubscriptionRewardType::Parts);
        line->Amount = rewards[i].RewardAmount;
        line->RewardSprite = rewards[i].RewardSprite;
        line->UpgradeType = parts[i].Type;
        line->BikeId = parts[i].BikeId;
        _state.RewardScrollItemData.push_back(std::move(line));
    }
    _state.RewardViewData = {
        Translated(daily ? "Subscription:DailyPrizeTitle" : "Subscription:WeeklyPrizeTitle"),
        daily ? SubscriptionPrize::Daily : SubscriptionPrize::Weekly};
    // The tiles stay in the state, so going back needs no rebuilding.
    ShowOverview(false);
    Window->SetState(_state);
}

void SubscriptionRewardController::OnCollectPressed(const SubscriptionRewardPageData& page) {
    // If the payment is refused, the page stays open and no tile changes.
    if (!SubscriptionService::Instance().ReceiveReward(page.RewardType == SubscriptionPrize::Daily,
                                                       Window->Object().Position()))
        return Log::Error("the subscriber's prize can't be paid");
    UpdateReward(page.RewardType);
}

// Runs after the payment, when the service already counts towards the next prize. Only the tile of
// the collected prize is renewed; the other keeps its state.
void SubscriptionRewardController::UpdateReward(SubscriptionPrize type) {
    ShowOverview(true);
    for (SubscriptionRewardItemData& tile : _state.RewardItemData) {
        if (tile.RewardType != type) continue;
        tile.TimeLeft = TimeLeft(type);
        tile.Collect = IsDue(type);
    }
    if (type == SubscriptionPrize::Daily) _newlyCollected = false;  // tomorrow's may come while it is open
    Window->SetState(_state);
}
