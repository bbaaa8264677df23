#pragma once

#include "data/GameCommand.h"
#include "engine/ui/Button.h"
#include "ui/animations/ButtonPressAnimation.h"

// The settings: the player's number, and what the law of his country gives him.
class SettingsBehaviour : public Component {
public:
    void Describe(Fields& fields) override;
    void OnEnable() override;

private:
    Ref<Label> PlayerID;
    Ref<SceneObject> _dataManagement;
};

// A switch that sends a command when it is flipped.
class SettingsToggleBehaviour : public Component {
public:
    void OnValueChanged(bool on);

    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnEnable() override;

private:
    bool InitialState() const;

    Ref<Toggle> _toggle;
    GameCommand _command = GameCommand::None;
    Ref<SceneObject> _on;
    Ref<SceneObject> _off;
    Ref<ButtonPressAnimation> _pressAnimation;
    bool _initialized = false;
};
