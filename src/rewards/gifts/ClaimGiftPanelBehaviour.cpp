/*
 * Shows one gift and pays it when its button is pressed. Show stores the gift and activates the
 * object, OnEnable fills in the texts and images, and OnClaim pays, marks the record as used,
 * saves and calls back. HoldsSomething guards both the display and the payment.
 */
#include "rewards/gifts/ClaimGiftPanelBehaviour.h"

#include "core/extensions/EngineUiExtensions.h"
#include "data/DataManager.h"
#include "engine/base/Text.h"
#include "engine/scene/Fields.h"
#include "rewards/Prizes.h"

using namespace EngineUiExtensions;

template struct Registered<ClaimGiftPanelBehaviour>;

void ClaimGiftPanelBehaviour::Describe(Fields& fields) {
    fields("ClaimButton", ClaimButton);
    fields("RewardContainer", RewardContainer);
    fields("CoinPanelText", CoinPanelText);
    fields("CoinImage", CoinImage);
}

void ClaimGiftPanelBehaviour::Show(RewardType rewardType, int rewardCount,
                                   std::shared_ptr<GiftBoxUsageRecord> usageRecord, Action<> onClaimed) {
    _rewardType = rewardType;
    _rewardCount = rewardCount;
    _usageRecord = std::move(usageRecord);
    _onClaimed = std::move(onClaimed);
    ClaimButton->buttonDelegate = Action<>(this, &ClaimGiftPanelBehaviour::OnClaim);
    // Comes last, because OnEnable reads the fields set above.
    Object().SetActive(true);
}

bool ClaimGiftPanelBehaviour::HoldsSomething() const {
    // A gift without a record is judged by its count alone.
    return _rewardCount > 0 && !(_usageRecord && _usageRecord->Usage == GiftBoxUsage::Used);
}

void ClaimGiftPanelBehaviour::OnEnable() {
    // An empty or used box closes the panel again, without calling _onClaimed.
    if (!HoldsSomething()) return Object().SetActive(false);
    TrySetActive(RewardContainer, true);
    TrySetText(CoinPanelText, "+" + ToText(_rewardCount));
    TrySetSceneObjectActive(CoinImage, _rewardType == RewardType::Coins);
}

void ClaimGiftPanelBehaviour::OnClaim() {
    Object().SetActive(false);
    // Indexed by the value of RewardType, so the order has to match that enum. A value past the
    // end pays nothing.
    static constexpr UIAnimationType kinds[] = {UIAnimationType::Coins, UIAnimationType::Shield,
                                                UIAnimationType::Nitro, UIAnimationType::Revive};
    auto kind = static_cast<std::size_t>(_rewardType);  // no box holds parts
    if (HoldsSomething() && kind < std::size(kinds)) Prizes::Give(kinds[kind], _rewardCount, true);
    // Must follow the payment: once the record is marked, HoldsSomething is false and nothing
    // would be given.
    if (_usageRecord) _usageRecord->MarkUsed();
    DataManager::Flush();  // with the mark that the box is empty
    _onClaimed();
}
