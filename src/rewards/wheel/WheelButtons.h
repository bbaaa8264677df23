#pragma once

#include "engine/ui/Button.h"
#include "ui/UIButtons.h"
#include "ui/animations/RepeatBehaviour.h"
#include "ui/animations/SlideBehaviour.h"

// Tells in a menu whether the prize wheel can be spun, or when. No template has it yet.
class WheelButtonBehaviour : public Component {
public:
    void SetVisibility(bool value);
    void Actualize();
    void ChangeText();
    void OnClick() { Actualize(); }

    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    Routine UpdateWaitTimer();
    Routine ChangeTextTimer();

    Ref<Label> winText;
    Ref<Label> waitText;
    bool visible = true;
    Ref<SlideInBehaviour> slideTween;
    Ref<BounceAndRepeatBehaviour> bounceTween;
    std::vector<std::string> _text{"UI:Casino", "UI:Spin"};
    std::vector<Color> _color{{0, 0, 0, 1}, {0, 0, 0, 1}};
    bool textIndex = false;
};

// Offered a spin for a video. There is none to be had any more, so it hides. No template has it yet.
class SpinForVideoButtonBehaviour : public Component {
public:
    void OnClick();
    void SetVisibility(bool value);

    void OnCreate() override;
    void OnEnable() override;
};

// Leads from another screen, which it closes, to the prize wheel. Until that is open, it says so.
class UIButtonToWheel : public UIButtonToggleScreen {
protected:
    void Act() override;
};
