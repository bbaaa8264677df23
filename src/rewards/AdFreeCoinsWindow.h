#pragma once

#include "engine/ui/Button.h"
#include "ui/TrelWindow.h"

struct AdFreeCoinsData : qvt::core::ui::IViewData {
    vec3 Position{0};  // of the button, where the coins come from
    bool operator==(const AdFreeCoinsData&) const = default;
};

// A button that plays a video for some coins.
class AdFreeCoinsView : public qvt::core::ui::UIView<AdFreeCoinsData> {
public:
    using ViewData = AdFreeCoinsData;
    static constexpr const char* EventPressed = "FREE COINS";

    void Render() override;
    void Describe(Fields& fields) override;
    void OnCreate() override;

private:
    Ref<Button> _button;
};

struct AdFreeCoinsWindowData {
    AdFreeCoinsData ButtonData;
};

// Shows the button while there is a video, up to ten times a day.
class AdFreeCoinsController : public qvt::core::ui::TrelController<AdFreeCoinsWindowData> {
public:
    void OnOpen() override { Window->SetState(_state); }
    void OnUpdate() override;

protected:
    void OnWindowBound() override;

private:
    void OnAdPress(AdFreeCoinsData data);

    AdFreeCoinsWindowData _state;
};

// Belongs on any screen, above the button.
class AdFreeCoinsWindow : public qvt::core::ui::TrelWindow<AdFreeCoinsWindowData> {
public:
    using ViewData = AdFreeCoinsWindowData;

    GameScreenType ScreenType() const override { return GameScreenType::None; }
    void SetState(const AdFreeCoinsWindowData& state) override { _adButton->SetState(state.ButtonData); }
    void Describe(Fields& fields) override;

protected:
    NewController MakeController() const override { return std::make_unique<AdFreeCoinsController>(); }

private:
    Ref<AdFreeCoinsView> _adButton;
};
