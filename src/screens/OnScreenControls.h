#pragma once

#include "engine/ui/RectTransform.h"
#include "engine/ui/UiEvents.h"

// One of the buttons that the bike is ridden with.
class OnScreenControlButton : public Component {
public:
    Action<> downAction;
    Action<> upAction;

    void Describe(Fields& fields) override;
    void OnPointerDown(PointerEvent&) override { Act(downAction, true); }
    void OnPointerUp(PointerEvent&) override { Act(upAction, false); }

    void ShowPressed(bool isPressed);

private:
    void Act(const Action<>& action, bool isDown);

    Ref<SceneObject> _highlight;  // while it is pressed
};

// The buttons together. They follow fingers that slide onto them; a finger that has left a leaning button
// goes on leaning until it is lifted, or comes to the other one.
class OnScreenControlBehaviour : public Component {
public:
    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnEnable() override;
    void OnFrame() override;
    void OnDisable() override;

private:
    void Bind(const Ref<OnScreenControlButton>& button, const char* axis);
    void FollowLean();
    void Lean(float way);
    static bool IsTouched(const Ref<OnScreenControlButton>& button);
    static void Follow(const Ref<OnScreenControlButton>& button, const char* axis);
    void ShowReverse();

    Ref<OnScreenControlButton> upButton;
    Ref<OnScreenControlButton> downButton;
    Ref<OnScreenControlButton> accelerateButton;
    Ref<OnScreenControlButton> brakeButton;
    Ref<OnScreenControlButton> nitroButton;
    Ref<OnScreenControlButton> reverseButton;
    float _timeTillDisapear = 2;  // seconds that reverse stays after braking
    float _time = 2;
    struct LeaningFinger {
        int Id;
        float Way;  // 1 back, -1 forward
    };
    std::vector<LeaningFinger> _leaning;  // the one that came last decides
    float _lean = 0;
};
