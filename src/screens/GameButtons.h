#pragma once

#include "data/GameCommand.h"
#include "ui/UIButtons.h"

// Sends a command to the race.
class UIButtonGameCommand : public UIButtonAction {
public:
    GameCommand command = GameCommand::None;

    void Describe(Fields& fields) override;
    void OnPointerClick(PointerEvent&) override { ActOn(UITrigger::OnClick); }
    void OnPointerDown(PointerEvent&) override { ActOn(UITrigger::OnPress); }

protected:
    void Act() override;
};

enum class LevelButtonMode { play, locked, lockedWorld, lockedShare, popupLong };

// Tells why a level can't be played. No template has it yet.
class UIButtonLevelCommand : public Component {
public:
    std::string levelName;
    LevelButtonMode mode = LevelButtonMode::play;

    void Click();

    void Describe(Fields& fields) override;
    void OnCreate() override;
};

// No template has it yet.
class UIButtonMultiplayerCommand : public Component {
public:
    enum class MPCommands { FBLogin, FBInvite };
    MPCommands MPCommand = MPCommands::FBLogin;

    void Click();

    void Describe(Fields& fields) override;
    void OnPointerClick(PointerEvent&) override { Click(); }
};
