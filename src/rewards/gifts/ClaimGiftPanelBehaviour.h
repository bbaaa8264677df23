/*
 * Declares a panel that is loaded with one gift at a time through Show; before that its count is
 * 0, which counts as empty.
 */
#pragma once

#include <memory>

#include "engine/ui/Graphic.h"
#include "rewards/RewardType.h"
#include "rewards/gifts/GiftBoxUsageRecord.h"
#include "ui/UIButtonSimpleDelegate.h"

// Shows what a gift box holds, and pays it once.
class ClaimGiftPanelBehaviour : public Component {
public:
    void Show(RewardType rewardType, int rewardCount, std::shared_ptr<GiftBoxUsageRecord> usageRecord,
              Action<> onClaimed);

    void Describe(Fields& fields) override;
    void OnEnable() override;

private:
    bool HoldsSomething() const;
    void OnClaim();

    Ref<UIButtonSimpleDelegate> ClaimButton;
    Ref<SceneObject> RewardContainer;
    Ref<Label> CoinPanelText;
    Ref<Image> CoinImage;
    RewardType _rewardType = RewardType::Coins;
    int _rewardCount = 0;
    // May be null; then no use is recorded. Otherwise it is shared, so a use marked elsewhere is
    // seen here as well.
    std::shared_ptr<GiftBoxUsageRecord> _usageRecord;
    Action<> _onClaimed;
};
