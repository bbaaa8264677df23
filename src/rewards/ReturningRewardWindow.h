/*
 * Pairs a window with the controller it makes. What is to be shown goes to the window as one
 * ReturningRewardViewData through SetState, while the gift itself stays with the controller.
 */
#pragma once

#include <memory>

#include "rewards/ReturningRewardService.h"
#include "ui/SimpleViews.h"
#include "ui/TrelWindow.h"

struct ReturningRewardViewData {
    qvt::core::ui::SimpleUiButtonData RewardData;
    qvt::core::ui::SimpleUiTextData FirstData;
    std::vector<qvt::core::ui::IViewData> GroupData;  // coins, and what isn't given yet
};

// Welcomes a player back with a gift.
class ReturningRewardWindow : public qvt::core::ui::TrelWindow<ReturningRewardViewData> {
public:
    using ViewData = ReturningRewardViewData;

    void SetState(const ViewData& state) override;
    GameScreenType ScreenType() const override { return GameScreenType::PopupReturningReward; }
    void Describe(Fields& fields) override;

protected:
    NewController MakeController() const override;

private:
    Ref<qvt::core::ui::SimpleUiButton> _rewardView;
    std::vector<Ref<qvt::core::ui::SimpleUiText>> _firstItems;
    std::vector<Ref<qvt::core::ui::EmptyUiView>> Groups;
};

class ReturningRewardController : public qvt::core::ui::TrelController<ReturningRewardViewData> {
public:
    // Events are matched by this text, so whoever sends the press and whoever subscribes to it
    // must both use the constant.
    static constexpr const char* EventCollectPressed = "COLLECT_REWARD";

    void OnWindowBound() override;
    void OnOpen() override;

private:
    void OnCollectPressed();

    // Shared ownership: the gift lives at least as long as the controller holds it.
    std::shared_ptr<ReturningRewardData> _rewardData;
};
