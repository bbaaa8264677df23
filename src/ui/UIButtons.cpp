#include "ui/UIButtons.h"

#include "app/AudioController.h"
#include "engine/scene/Fields.h"
#include "engine/ui/Button.h"
#include "online/MultiplayerManager.h"
#include "race/GameManager.h"
#include "ui/BackKey.h"
#include "ui/UIManager.h"

template struct Registered<UIButtonGameCommand>;
template struct Registered<UIButtonSwitchScreen>;
template struct Registered<UIButtonToggleScreen>;
template struct Registered<UIButtonSwitchScreenTab>;
template struct Registered<UIButtonLevelCommand>;
template struct Registered<UIButtonMultiplayerCommand>;
template struct Registered<UIClickSound>;

void UIButtonAction::Describe(Fields& fields) {
    fields("trigger", trigger);
    fields("TriggerOnBackButton", TriggerOnBackButton);
    fields.Operation("Click", this, &UIButtonAction::Click);
    fields.Operation("Press", this, &UIButtonAction::Press);
}

void UIButtonAction::OnFrame() {
    if (TriggerOnBackButton && BackKey::WasPressedOn(Object())) Act();
}

void UIButtonAction::BindToOwnButton() {
    if (Ref<Button> button = Get<Button>()) button->Clicked.Add(Action<>(this, &UIButtonAction::Click));
}

void UIButtonGameCommand::Describe(Fields& fields) {
    UIButtonAction::Describe(fields);
    fields("command", command);
}

void UIButtonGameCommand::Act() { GameManager::ExecuteCommand(command); }

void UIButtonSwitchScreen::Describe(Fields& fields) {
    UIButtonAction::Describe(fields);
    fields("screen", screen);
}

void UIButtonSwitchScreen::Act() {
    if (!GameManager::LockButtons) UIManager::SwitchScreen(screen);
}

void UIButtonToggleScreen::Describe(Fields& fields) {
    UIButtonAction::Describe(fields);
    fields("screen", screen);
}

void UIButtonToggleScreen::Act() {
    if (!GameManager::LockButtons) UIManager::ToggleScreen(screen);
}

// --- Tabs and levels ---

void UIButtonSwitchScreenTab::Describe(Fields& fields) {
    UIButtonAction::Describe(fields);
    fields("screen", screen);
    fields("tab", tab);
    fields("subTab", subTab);
}

void UIButtonSwitchScreenTab::Act() {
    UIManager::SwitchScreen(screen);
    UIManager::SwitchScreenTab(screen, tab, subTab);
}

void UIButtonLevelCommand::Describe(Fields& fields) {
    fields("levelName", levelName);
    fields("mode", mode);
    fields.Operation("Click", this, &UIButtonLevelCommand::Click);
}

void UIButtonLevelCommand::OnCreate() {
    if (Ref<Button> button = Get<Button>()) button->Clicked.Add(Action<>(this, &UIButtonLevelCommand::Click));
}

void UIButtonLevelCommand::Click() {
    if (!Enabled() || mode == LevelButtonMode::play || mode == LevelButtonMode::lockedShare) return;
    GameManager::SelectedLevelName = mode == LevelButtonMode::locked ? "" : levelName;
    UIManager::ToggleScreen(mode == LevelButtonMode::popupLong ? GameScreenType::PopupLongLevel
                                                               : GameScreenType::PopupUnlockLevels);
}

// --- Friends and sounds ---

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

void UIClickSound::Describe(Fields& fields) {
    fields("soundName", soundName);
    fields("Trigger", Trigger);
}

void UIClickSound::PlayOn(UITrigger event) const {
    if (event == Trigger) AudioController::PlaySound(soundName, 0);
}
