#pragma once

#include "rewards/AdExtraRewardView.h"
#include "ui/TrelWindow.h"

struct AdExtraRewardWindowData {
    AdExtraRewardData ButtonData;
};

// Shows the offer of a second prize while it can be had. What a press does is up to the screen that it is on.
class AdExtraRewardController : public qvt::core::ui::TrelController<AdExtraRewardWindowData> {
public:
    void OnOpen() override { Window->SetState(_state); }
    void OnUpdate() override;

private:
    AdExtraRewardWindowData _state;
};

// No template has it yet.
class AdExtraRewardWindow : public qvt::core::ui::TrelWindow<AdExtraRewardWindowData> {
public:
    using ViewData = AdExtraRewardWindowData;

    GameScreenType ScreenType() const override { return GameScreenType::None; }
    void SetState(const AdExtraRewardWindowData& state) override { _adButton->SetState(state.ButtonData); }
    void Describe(Fields& fields) override;

protected:
    NewController MakeController() const override { return std::make_unique<AdExtraRewardController>(); }

private:
    Ref<qvt::core::ui::UIView<AdExtraRewardData>> _adButton;
};
