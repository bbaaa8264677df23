#pragma once

#include "engine/scene/SceneObject.h"
#include "ui/GameScreenType.h"

// What buttons do, as components beside the button. Those that a template binds itself call `Click`, or
// `Press` with "true".

enum class UITrigger { OnClick, OnMouseOver, OnMouseOut, OnPress, OnRelease };  // the middle ones never act

// Does its one thing when it is triggered, or by the back key.
class UIButtonAction : public Component {
public:
    UITrigger trigger = UITrigger::OnClick;
    bool TriggerOnBackButton = false;

    void Click() { ActOn(UITrigger::OnClick); }
    void Press(bool pressed) {
        if (pressed) ActOn(UITrigger::OnPress);
    }

    void Describe(Fields& fields) override;
    void OnFrame() override;

protected:
    virtual void Act() = 0;
    void ActOn(UITrigger event) {
        if (event == trigger && Enabled()) Act();
    }
    void BindToOwnButton();  // instead of hearing the pointer itself
};

class UIButtonSwitchScreen : public UIButtonAction {
public:
    GameScreenType screen = GameScreenType::Game;

    void Describe(Fields& fields) override;
    void OnPointerClick(PointerEvent&) override { ActOn(UITrigger::OnClick); }
    void OnPointerDown(PointerEvent&) override { ActOn(UITrigger::OnPress); }
    void OnPointerUp(PointerEvent&) override { ActOn(UITrigger::OnRelease); }

protected:
    void Act() override;
};

class UIButtonToggleScreen : public UIButtonAction {
public:
    GameScreenType screen = GameScreenType::Game;

    void Describe(Fields& fields) override;
    void OnCreate() override { BindToOwnButton(); }

protected:
    void Act() override;
};

// Goes to a tab of a screen, also while the buttons are locked.
class UIButtonSwitchScreenTab : public UIButtonAction {
public:
    GameScreenType screen = GameScreenType::Game;
    std::string tab;
    std::string subTab;

    void Describe(Fields& fields) override;
    void OnCreate() override { BindToOwnButton(); }

protected:
    void Act() override;
};

class UIClickSound : public Component {
public:
    std::string soundName = "Click";
    UITrigger Trigger = UITrigger::OnClick;

    void Describe(Fields& fields) override;
    void OnPointerClick(PointerEvent&) override { PlayOn(UITrigger::OnClick); }
    void OnPointerDown(PointerEvent&) override { PlayOn(UITrigger::OnPress); }

private:
    void PlayOn(UITrigger event) const;
};
