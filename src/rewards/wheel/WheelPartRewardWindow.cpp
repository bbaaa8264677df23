/*
 * Fills a window with the bike parts that a prize gives, one entry for each record of a draw. When
 * the window opens, the controller picks the draw by the current screen type, turns its records
 * into view data and hands the whole state to the window, which shares it out between the scroll
 * and the button. A press on the button comes back through the window's dispatcher and closes it.
 * A separate component hides a claim panel and its chest.
 */
#include "rewards/wheel/WheelPartRewardWindow.h"

#include "core/extensions/EngineUiExtensions.h"
#include "data/BikePartData.h"
#include "data/DataManager.h"
#include "engine/base/Text.h"
#include "engine/scene/EnumNames.h"
#include "online/RankRewardManager.h"
#include "rewards/wheel/SpinManager.h"

using namespace EngineUiExtensions;

template struct Registered<WheelPartRewardItem>;
template struct Registered<WheelPartRewardScroll>;
template struct Registered<WheelPartRewardWindow>;
template struct Registered<WheelPartBtnControl>;

void WheelPartRewardItem::Describe(Fields& fields) {
    fields("_background", _background);
    fields("_partIcon", _partIcon);
    fields("_amount", _amount);
    fields("_partType", _partType);
    fields("_partBike", _partBike);
}

void WheelPartRewardItem::Render() {
    _background->Tint = State().BackgroundColor;
    TrySetSprite(_partIcon, State().Icon);
    // The plus sign is put before any amount: 3 reads as "+3".
    TrySetText(_amount, "+" + ToText(State().Amount));
    TrySetText(_partType, BikePartData::GetPartTypeDisplayName(static_cast<int>(State().Type)));
    TrySetText(_partBike, BikePartData::GetPartBikeDisplayName(State().BikeId));
}

// --- The window ---

void WheelPartRewardWindow::Describe(Fields& fields) {
    fields("_scroll", _scroll);
    fields("_okButton", _okButton);
}

WheelPartRewardWindow::NewController WheelPartRewardWindow::MakeController() const {
    return std::make_unique<WheelPartRewardController>();
}

void WheelPartRewardWindow::SetState(const WheelPartRewardData& state) {
    constexpr float Room = 736;
    _scroll->SetRow(state.RewardData, Room);
    _scroll->Focus(0);
    _okButton->SetState(state.OkData);
}

// --- Its logic ---

void WheelPartRewardController::OnWindowBound() {
    qvt::core::ui::EventDispatcherExtensions::Subscribe(
        Window->EventDispatcher(), EventOkPressed, Action<>(this, &WheelPartRewardController::OnRewardClose));
}

// The same draw as at the claim, so that it gives what was shown.
std::vector<BikePartRandomizer::RandomBikeRecord> WheelPartRewardController::Parts() {
    // The screen type at the time of this call decides. Every type other than RankReward gets the
    // parts of the wheel, drawn with the daily multiplier.
    if (UIManager::currentScreenType != GameScreenType::RankReward)
        return SpinManager::Instance().GetRewardParts(DataManager::DailySpinMultiplier);
    const auto& items = RankRewardManager::currentReward;
    // Only the first item of the reward counts. With an empty list a default RewardItem stands in,
    // since front() must not be called then.
    return RankRewardManager::PartsOf(items.empty() ? RewardItem() : items.front());
}

void WheelPartRewardController::OnOpen() {
    // The state belongs to the controller and outlives this call. Without clearing it, a second
    // opening would add its parts to those of the first.
    _state.RewardData.clear();
    for (const auto& part : Parts()) {
        const BikePart& kind = part.Record->Part;
        _state.RewardData.push_back(
            {kind.PartColor, BikePartManager::data().GetPartSprite(static_cast<int>(kind.UpgradeType)),
             part.Amount, kind.UpgradeType, kind.BikeId});
    }
    Window->SetState(_state);
}

// --- A button ---

void WheelPartBtnControl::Describe(Fields& fields) {
    fields("_okBtn", _okBtn);
    fields("parChest", parChest);
    fields("_claimPanel", _claimPanel);
}

void WheelPartBtnControl::OnStart() { _okBtn->Clicked.Add(Action<>(this, &WheelPartBtnControl::Hide)); }

void WheelPartBtnControl::Hide() {
    Object().SetActive(false);
    TrySetActive(parChest, false);
    TrySetActive(_claimPanel, false);
}
