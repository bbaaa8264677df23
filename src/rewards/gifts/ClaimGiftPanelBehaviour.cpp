#include "rewards/gifts/ClaimGiftPanelBehaviour.h"

#include "core/extensions/EngineUiExtensions.h"
#include "data/DataManager.h"
#include "engine/base/Text.h"
#include "engine/scene/Fields.h"
#include "garage/BoostManager.h"

using namespace EngineUiExtensions;

static const Registered<ClaimGiftPanelBehaviour> registered("ClaimGiftPanelBehaviour");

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
    Object().SetActive(true);
}

bool ClaimGiftPanelBehaviour::HoldsSomething() const {
    return _rewardCount > 0 && !(_usageRecord && _usageRecord->Usage == GiftBoxUsage::Used);
}

void ClaimGiftPanelBehaviour::OnEnable() {
    if (!HoldsSomething()) return Object().SetActive(false);
    TrySetActive(RewardContainer, true);
    TrySetText(CoinPanelText, "+" + ToText(_rewardCount));
    TrySetSceneObjectActive(CoinImage, _rewardType == RewardType::Coins);
}

void ClaimGiftPanelBehaviour::OnClaim() {
    Object().SetActive(false);
    using BoostType = BoostManager::BoostType;
    if (HoldsSomething()) {
        switch (_rewardType) {
            case RewardType::Coins: DataManager::SetCoins(DataManager::Coins() + _rewardCount); break;
            case RewardType::Shield:
                BoostManager::AddBoost(BoostType::Invincibility, _rewardCount, true);
                break;
            case RewardType::Nitro: BoostManager::AddBoost(BoostType::Nitro, _rewardCount, true); break;
            case RewardType::Revive: BoostManager::AddBoost(BoostType::Revive, _rewardCount, true); break;
            case RewardType::Part: break;
        }
    }
    if (_usageRecord) _usageRecord->MarkUsed();
    _onClaimed();
}
