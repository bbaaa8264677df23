#pragma once

#include "engine/ui/Button.h"

// The player's account at the social network, in the settings: logs in and out. It stays hidden unless the
// screen shows it.
class FacebookButtonBehaviour : public Component {
public:
    void PressedFB();

    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void ShowState();

    Ref<Button> _button;
    Ref<Label> _text;
};

// The same beside the question for a name: whoever logs in needn't answer.
class FacebookNameInputButtonBehaviour : public Component {
public:
    Action<> LoggedInCallback;

    void PressedFB();
    void LoggedIn();

    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    Ref<Button> _button;
    Ref<Label> _text;
};
