/*
 * Shows the gift for a returning player and hands it out once. The controller fetches the reward
 * when the window opens, fills the view through SetState and keeps the reward until the collect
 * event arrives. Collecting then gives, reports, saves and closes before the coins are animated.
 */
#include "rewards/ReturningRewardWindow.h"

#include "core/ServerTime.h"
#include "core/TelemetryManager.h"
#include "core/extensions/NumberExtensions.h"
#include "data/DataManager.h"
#include "engine/base/Text.h"
#include "rewards/Prizes.h"

template struct Registered<ReturningRewardWindow>;

void ReturningRewardWindow::Describe(Fields& fields) {
    fields("_rewardView", _rewardView);
    fields("_firstItems", _firstItems);
    fields("Groups", Groups);
}

ReturningRewardWindow::NewController ReturningRewardWindow::MakeController() const {
    return std::make_unique<ReturningRewardController>();
}

void ReturningRewardWindow::SetState(const ViewData& state) {
    _rewardView->SetState(state.RewardData);
    for (const auto& item : _firstItems) item->SetState(state.FirstData);
    // Runs to the shorter of the two lists, so surplus groups keep their state and surplus data is
    // ignored.
    for (std::size_t i = 0; i < std::min(Groups.size(), state.GroupData.size()); ++i)
        Groups[i]->SetState(state.GroupData[i]);
}

void ReturningRewardController::OnWindowBound() {
    qvt::core::ui::EventDispatcherExtensions::Subscribe(
        Window->EventDispatcher(), EventCollectPressed,
        Action<>(this, &ReturningRewardController::OnCollectPressed));
}

void ReturningRewardController::OnOpen() {
    _rewardData = ReturningRewardService::Instance().GetReward();
    // The reward is looked up afresh, and without one the window closes itself.
    if (!_rewardData) return Window->Object().SetActive(false);
    int coins = _rewardData->Coins;
    Window->SetState({{EventCollectPressed, false},
                      {NumberExtensions::PrettyString(coins) + "x", coins == 0},
                      {{coins < 1}, {true}}});
}

void ReturningRewardController::OnCollectPressed() {
    // Takes the reward and leaves null, so a second press gives nothing.
    std::shared_ptr<ReturningRewardData> reward = std::exchange(_rewardData, nullptr);
    if (!reward) return;
    Prizes::Give(UIAnimationType::Coins, reward->Coins, false);
    Prizes::Report(UIAnimationType::Coins, reward->Coins, {TACoinEvents::Other, TAItemEvents::Other});
    // He is here now: if the game ended badly, the gift would come once more.
    DataManager::LastCloseTimestamp = ServerTime::Now();
    // Writes the coins and the new timestamp together, at once, instead of waiting for the later
    // save that Give has asked for.
    DataManager::Flush();
    UIManager::ToggleScreen(GameScreenType::PopupReturningReward);
    Prizes::Show(vec2(Window->Object().Position()), {{UIAnimationType::Coins, reward->Coins}});
    TelemetryManager::Event("returning_reward_claimed", ToText(reward->Coins));
}
