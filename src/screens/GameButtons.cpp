/*
 * Turns button clicks into race commands, level popups and multiplayer calls. Each button carries
 * its choice in a described field, and the click handler only reads that field and passes it to a
 * manager.
 */
#include "screens/GameButtons.h"

#include "engine/scene/Fields.h"
#include "engine/ui/Button.h"
#include "online/MultiplayerManager.h"
#include "race/GameManager.h"
#include "ui/UIManager.h"

template struct Registered<UIButtonGameCommand>;
template struct Registered<UIButtonLevelCommand>;
template struct Registered<UIButtonMultiplayerCommand>;

void UIButtonGameCommand::Describe(Fields& fields) {
    // The base class describes its own fields first; without this call they would be left out.
    UIButtonAction::Describe(fields);
    fields("command", command);
}

void UIButtonGameCommand::Act() { GameManager::ExecuteCommand(command); }

void UIButtonLevelCommand::Describe(Fields& fields) {
    fields("levelName", levelName);
    fields("mode", mode);
    fields.Operation("Click", this, &UIButtonLevelCommand::Click);
}

void UIButtonLevelCommand::OnCreate() {
    if (Ref<Button> button = Get<Button>()) button->Clicked.Add(Action<>(this, &UIButtonLevelCommand::Click));
}

void UIButtonLevelCommand::Click() {
    // A playable level and lockedShare have nothing to explain here.
    if (!Enabled() || mode == LevelButtonMode::play || mode == LevelButtonMode::lockedShare) return;
    // The popup is chosen by mode, the level by this shared name: locked empties it, while
    // lockedWorld and popupLong pass levelName on.
    GameManager::SelectedLevelName = mode == LevelButtonMode::locked ? "" : levelName;
    UIManager::ToggleScreen(mode == LevelButtonMode::popupLong ? GameScreenType::PopupLongLevel
                                                               : GameScreenType::PopupUnlockLevels);
}

void UIButtonMultiplayerCommand::Describe(Fields& fields) {
    fields("MPCommand", MPCommand);
    fields.Operation("Click", this, &UIButtonMultiplayerCommand::Click);
}

void UIButtonMultiplayerCommand::Click() {
    if (MPCommand == MPCommands::FBLogin) {
        MultiplayerManager::FBConnect();
    } else {
        MultiplayerManager::ButtonFBInvite();
    }
}
