/*
 * Shows a won reward and handles the buttons that collect it, for the prize wheel and for ranked
 * chests. RewardPanel holds the widgets and the shared ways to show a reward; its OnEnable
 * connects the buttons and then calls the derived SetView, which chooses what appears. On the
 * wheel, a watched video sets DataManager::DailySpinMultiplier to 2 and the view is drawn again.
 * Collecting passes that multiplier to SpinManager and sets it back to 1.
 */
#include "rewards/wheel/ClaimPanelBehaviour.h"

#include "ads/SDKManager.h"
#include "analytics/TAManager.h"
#include "core/StartupState.h"
#include "core/extensions/EngineUiExtensions.h"
#include "core/extensions/NumberExtensions.h"
#include "data/BikePartData.h"
#include "data/DataManager.h"
#include "data/GameSettings.h"
#include "data/Localization.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/scene/Fields.h"
#include "online/RankRewardManager.h"
#include "rewards/wheel/SpinManager.h"
#include "ui/UIAnimationView.h"
#include "ui/UIManager.h"

using namespace EngineUiExtensions;
using NumberExtensions::PrettyString;
using Reward = WoFRewardTypes::Reward;

template struct Registered<ClaimPanelButtonContainerBehaviour>;
template struct Registered<ClaimPanelBehaviour>;
template struct Registered<RewardCliamBehaviour>;

// --- The buttons ---

void ClaimPanelButtonContainerBehaviour::Describe(Fields& fields) {
    fields("_ad", _ad);
    fields("_claim", _claim);
    fields("_rewardPanel", _rewardPanel);
}

void ClaimPanelButtonContainerBehaviour::SetActivation(bool withAd) {
    // A countdown still running from an earlier call would otherwise show the claim button at the
    // wrong time.
    _sequence.Stop();
    TrySetActive(_ad, withAd);
    TrySetActive(_claim, !withAd);
    if (withAd) _sequence = StartRoutine(ShowOneByOne());
}

// The place of the button to come is taken until then, so nothing jumps under a thumb.
Routine ClaimPanelButtonContainerBehaviour::ShowOneByOne() {
    co_await RealSeconds(3);
    TrySetActive(_claim, true);
}

void ClaimPanelButtonContainerBehaviour::SetClaim(bool isShow) {
    SetActivate(isShow);
    TrySetActive(_rewardPanel, isShow);
}

void ClaimPanelButtonContainerBehaviour::SetActivate(bool isShow) { TrySetActive(_claim, isShow); }

// --- What both panels show ---

void RewardPanel::Describe(Fields& fields) {
    fields("_coinPanelText", _coinPanelText);
    fields("_claimButton", _claimButton);
    fields("_regularGlow", _regularGlow);
    fields("_premiumGlow", _premiumGlow);
    fields("_rewardImage", _rewardImage);
    fields("_possibleRewards", _possibleRewards);
    fields("_awardObject", _awardObject);
    fields("_background", _background);
    fields("_icon", _icon);
    fields("_partType", _partType);
    fields("_partBike", _partBike);
    fields("_partAmount", _partAmount);
    fields("_buttonContainer", _buttonContainer);
    fields("_partChest", _partChest);
    fields("_partChestText", _partChestText);
    fields("_partChestButton", _partChestButton);
}

void RewardPanel::OnEnable() {
    _claimButton->Clicked.AddOnce(Action<>(this, &RewardPanel::PressedCollect));
    _partChestButton->Clicked.AddOnce(Action<>(this, &RewardPanel::OnPartChestClicked));
    SetView();
}

void RewardPanel::OnPartChestClicked() { UIManager::ToggleScreen(GameScreenType::WheelPartReward, true); }

// Each call sets the widgets of all three kinds, so nothing of a reward shown before remains
// visible.
void RewardPanel::ShowKind(bool isPlain, bool isPart, bool isChest) const {
    TrySetSceneObjectActive(_coinPanelText, isPlain);
    TrySetSceneObjectActive(_rewardImage, isPlain);
    for (const auto& widget : {_background, _icon}) TrySetSceneObjectActive(widget, isPart);
    for (const auto& text : {_partType, _partBike, _partAmount}) TrySetSceneObjectActive(text, isPart);
    TrySetActive(_partChest, isChest);
    TrySetSceneObjectActive(_partChestText, isChest);
}

void RewardPanel::ShowNothing() const { ShowKind(false, false, false); }

void RewardPanel::ShowPlain(int amount) {
    ShowKind(true, false, false);
    TrySetText(_coinPanelText, PrettyString(amount));
}

bool RewardPanel::ShowPicture(std::size_t index) const {
    if (!HasPictures()) return false;
    // An index past the end leaves the image as it was. The result only says whether the panel has
    // pictures, not whether this index has one.
    if (index < _possibleRewards.size()) TrySetSprite(_rewardImage, _possibleRewards[index]);
    return true;
}

void RewardPanel::ShowPartChest(int count) const {
    ShowKind(false, false, true);
    TrySetText(_partChestText, Fill(Translated("AmountUpgradeParts"), {ToText(count)}));
}

void RewardPanel::ShowPart(const BikePartRecord* part, int count) const {
    if (!part) return ShowNothing();
    ShowKind(false, true, false);
    int kind = static_cast<int>(part->Part.UpgradeType);
    TrySetText(_partAmount, "+" + PrettyString(count));
    TrySetText(_partType, BikePartData::GetPartTypeDisplayName(kind));
    TrySetText(_partBike, BikePartData::GetPartBikeDisplayName(part->Part.BikeId));
    // The tint is written straight to the image, so unlike the calls through the helpers it needs
    // its own null check.
    if (_background) _background->Tint = part->Part.PartColor;
    TrySetSprite(_icon, BikePartManager::data().GetPartSprite(kind));
}

void RewardPanel::ReportCollect() const {
    // A multiplier other than 1 means that a video was watched, and OnVideoDone has already
    // reported that outcome. This must therefore run before the multiplier is set back.
    if (DataManager::DailySpinMultiplier != 1) return;
    TASpinEvents& visit = TAManager::Instance().SpinEvents;
    // Collecting without the video counts as ignoring it if one was ready, and as having none
    // otherwise. With a bought premium spin no ad outcome is added.
    if (!SpinManager::Instance().PurchasedPremium)
        visit.AddAdOutcome(SDKManager::Instance().IsRewardedVideoReady() ? TASpinEvents::IgnoredVideo
                                                                         : TASpinEvents::NoVideo);
    visit.AddUserOutcome(TASpinEvents::RegularCollect);
}

void RewardPanel::FlyCoins() const {
    UIAnimationCallback::OnAnimation(vec2(_awardObject->Position()), UIAnimationType::Coins, 0);
}

// --- The prize wheel ---

void ClaimPanelBehaviour::Describe(Fields& fields) {
    RewardPanel::Describe(fields);
    fields("_watchAd", _watchAd);
}

void ClaimPanelBehaviour::OnEnable() {
    bool isRegular = SpinManager::Instance().RegularToggleIsOn;
    // The video is offered for the regular wheel alone, and not again once the prize has been
    // multiplied.
    _buttonContainer->SetActivation(isRegular && SDKManager::Instance().IsRewardedVideoReady() &&
                                    DataManager::DailySpinMultiplier == 1);
    TrySetActive(_regularGlow, isRegular);
    TrySetActive(_premiumGlow, !isRegular);
    _watchAd->Clicked.AddOnce(Action<>(this, &ClaimPanelBehaviour::PressedWatchAd));
    // Comes last because it calls SetView, which draws on the state set up above.
    RewardPanel::OnEnable();
}

void ClaimPanelBehaviour::SetView() {
    const DailySpinReward* prize = SpinManager::Instance().GetCurrentReward();
    if (!prize) return ShowNothing();
    int multiplier = DataManager::DailySpinMultiplier;
    // A prize of 50 with multiplier 2 is shown as 100. This plain view is the starting point: if
    // there are no pictures it stays, even for parts, and otherwise the part cases below replace
    // it.
    ShowPlain(prize->Amount * multiplier);
    if (!HasPictures()) return;
    if (prize->Type != Reward::Part) {
        // The value of the type is the index of the picture, so _possibleRewards must be in the
        // order of the Reward enum.
        ShowPicture(static_cast<std::size_t>(prize->Type));
    } else if (prize->Amount == 1) {
        // A doubled single part is the same part twice, shown as +2. A prize of 3 parts, doubled,
        // goes to the chest view with 6.
        ShowPart(SpinManager::Instance().GetRewardPart().get(), multiplier);
    } else {
        ShowPartChest(prize->Amount * multiplier);
    }
}

void ClaimPanelBehaviour::PressedCollect() {
    SpinManager& spins = SpinManager::Instance();
    // Read before the claim, because ClaimReward takes a new seed and the same call could then
    // give another prize.
    const DailySpinReward* prize = spins.GetCurrentReward();
    bool isCoins = prize && prize->Type == Reward::COIN;
    // Must come before ClaimReward, which clears PurchasedPremium, and before the multiplier goes
    // back to 1, as the report reads both.
    ReportCollect();
    spins.ClaimReward(DataManager::DailySpinMultiplier);
    DataManager::DailySpinMultiplier = 1;
    if (isCoins && _awardObject) FlyCoins();
    // A claim that paid out a prize has just set PremiumConsumed, which tells the two wheels
    // apart. The flag is cleared only now because it still had a part in choosing the prize during
    // the claim.
    bool& isFirst = spins.PremiumConsumed ? spins._firstPremiumSpin : spins._firstDailySpin;
    isFirst = false;
    DataManager::Flush();
}

void ClaimPanelBehaviour::PressedWatchAd() {
    // While a bought premium spin waits to be claimed, the button does nothing.
    if (SpinManager::Instance().CanSpinPremium()) return;
    SDKManager::Instance().ShowRewardedVideoAd(RewardAdSource::DoubleSpinReward, 0,
                                               Action<bool>(this, &ClaimPanelBehaviour::OnVideoDone));
}

void ClaimPanelBehaviour::OnVideoDone(bool isEarned) {
    TASpinEvents& visit = TAManager::Instance().SpinEvents;
    visit.AddUserOutcome(isEarned ? TASpinEvents::DoubleRewardSuccess : TASpinEvents::DoubleRewardFail);
    visit.AddAdOutcome(isEarned ? TASpinEvents::AdSuccess : TASpinEvents::AdFail);
    if (isEarned) {
        // Hides the video button, stops the countdown and shows the claim button at once.
        _buttonContainer->SetActivation(false);
        DataManager::DailySpinMultiplier = 2;
    }
    // The redraw runs later on the main thread. By then the panel may be gone or no longer
    // running, so both are checked there.
    Ref<ClaimPanelBehaviour> panel = this;
    StartupState::MB->MoveToMainThread([panel] {
        if (panel && panel->IsRunning()) panel->SetView();
    });
}

// --- Ranked chests ---

void RewardCliamBehaviour::Describe(Fields& fields) {
    RewardPanel::Describe(fields);
    fields("Platinum", Platinum);
}

void RewardCliamBehaviour::OnEnable() {
    // Must come before the base OnEnable: its SetView may hide the claim button again for a chest
    // of parts.
    _buttonContainer->SetClaim(true);
    TrySetActive(_regularGlow, true);
    TrySetActive(_premiumGlow, false);
    RewardPanel::OnEnable();
}

void RewardCliamBehaviour::SetView() {
    const auto& items = RankRewardManager::currentReward;
    // Any number of rewards other than one, none included, turns on Platinum and hides the
    // single-reward widgets.
    TrySetActive(Platinum, items.size() != 1);
    if (items.size() != 1) return ShowNothing();
    const RewardItem& item = items.front();
    ShowPlain(item.Amount);
    if (!HasPictures()) return;
    // The numbers below are positions in this panel's own _possibleRewards, so its pictures must
    // be in this order: coins, free tickets, nitro, shield, tickets.
    switch (item.itemType) {
        case RankRewardType::Coins: ShowPicture(0); break;
        case RankRewardType::FreeTrickets:
            ShowPicture(1);
            TrySetText(_coinPanelText, "3");
            break;
        case RankRewardType::Nitro: ShowPicture(2); break;
        case RankRewardType::Shield: ShowPicture(3); break;
        case RankRewardType::Trickets: ShowPicture(4); break;
        case RankRewardType::BikeRecord:
            if (item.Amount != 1) {
                _buttonContainer->SetActivate(false);  // the list of parts leads on
                return ShowPartChest(item.Amount);
            }
            // The list must live until ShowPart returns, as only a raw pointer to its first record
            // is passed on. An empty list gives null, which shows nothing.
            auto parts = RankRewardManager::PartsOf(item);
            return ShowPart(parts.empty() ? nullptr : parts.front().Record.get(), 1);
    }
}

void RewardCliamBehaviour::PressedCollect() {
    // Reads the multiplier, so it goes before the reset below.
    ReportCollect();
    _buttonContainer->SetClaim(false);
    DataManager::DailySpinMultiplier = 1;
    const auto& items = RankRewardManager::currentReward;
    // The coins fly only when they are the sole reward.
    if (_awardObject && items.size() == 1 && items.front().itemType == RankRewardType::Coins) FlyCoins();
}
