#pragma once

#include "rewards/wheel/WheelAnimation.h"
#include "ui/SimpleViews.h"
#include "ui/UIGroupView.h"

// A wheel as the view of a window: the state lets it turn and show its prize, and the window hears how far it
// is. No template has it yet.
struct WheelVisualData {
    float WheelAngle = 0;  // where it comes to rest
    WheelSpinState WheelState = WheelSpinState::Idle;
    bool operator==(const WheelVisualData&) const = default;
};

class WheelVisualView : public qvt::core::ui::UIView<WheelVisualData> {
public:
    using ViewData = WheelVisualData;
    static constexpr const char* WheelStateUpdate = "WHEEL STATE UPDATE";
    struct WheelSpinEventData {
        WheelSpinState WheelState;
    };

    void Spin(float angle);
    void Render() override;

    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnDisable() override;
    void OnFocus(bool focused) override { _isSeen = focused; }

private:
    void DoneReel() { Tell(_isSeen ? WheelSpinState::Done : WheelSpinState::Idle); }
    void OnRewardDone(WheelSpinState state) { Tell(state); }
    void Tell(WheelSpinState state) const;

    Ref<WheelAnimation> _wheelAnimation;
    Ref<Animator> _animator;
    float _duration = 10;
    float _delay = 0.3f;
    int _cycles = 2;
    bool _isSeen = true;
};

// What one of its sectors gives. No template has it yet.
struct WheelSectorData {
    std::string Reward;
    Color BaseColor;
    Color OutlineColor;
    bool operator==(const WheelSectorData&) const = default;
};

class WheelSectorView : public qvt::core::ui::UIView<WheelSectorData> {
public:
    using ViewData = WheelSectorData;
    void Render() override;
    void Describe(Fields& fields) override { fields("_rewardText", _rewardText); }

private:
    Ref<Label> _rewardText;
};

// No template has it yet.
class WheelSectorGroup : public qvt::core::ui::UIGroupView<qvt::core::ui::SimpleUiTextData> {};
