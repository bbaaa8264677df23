/*
 * Shows the player's name and picture on a button and keeps them current while it is enabled. Both
 * are written on enabling and again when the manager's callbacks report a change; a move to
 * another parent also rewrites the name. Any of the buttons opens the popup for the name.
 */
#include "screens/online/NameInputButtonBehaviour.h"

#include "core/extensions/EngineUiExtensions.h"
#include "data/GameSettings.h"
#include "engine/scene/Fields.h"
#include "online/MultiplayerManager.h"
#include "ui/UIManager.h"

using namespace EngineUiExtensions;

template struct Registered<NameInputButtonBehaviour>;

void NameInputButtonBehaviour::Describe(Fields& fields) {
    fields("_buttons", _buttons);
    fields("_userName", _userName);
    fields("_userImage", _userImage);
}

void NameInputButtonBehaviour::OnCreate() {
    // Bound here and not in OnEnable, which would add the handlers again at each showing.
    for (const auto& button : _buttons)
        button->Clicked.Add(Action<>(this, &NameInputButtonBehaviour::OnBtnPress));
}

void NameInputButtonBehaviour::OnEnable() {
    SetButton();
    SetPicture();
    MultiplayerManager::callbackNameDelegate.AddOnce(Action<>(this, &NameInputButtonBehaviour::SetButton));
    MultiplayerManager::callbackHasFBDelegate.AddOnce(Action<>(this, &NameInputButtonBehaviour::SetPicture));
}

void NameInputButtonBehaviour::OnDisable() {
    // An action built from the same object and method stands for the one added in OnEnable, so the
    // pair must name the same methods.
    MultiplayerManager::callbackNameDelegate.Remove(Action<>(this, &NameInputButtonBehaviour::SetButton));
    MultiplayerManager::callbackHasFBDelegate.Remove(Action<>(this, &NameInputButtonBehaviour::SetPicture));
}

void NameInputButtonBehaviour::OnFrame() {
    // SetButton remembers the parent, so the text is rewritten once per move and not in each
    // frame.
    if (_parent != Object().Parent()) SetButton();
}

void NameInputButtonBehaviour::SetButton() {
    _parent = Object().Parent();
    TrySetText(_userName, MultiplayerManager::PlayerName());
}

void NameInputButtonBehaviour::SetPicture() {
    // The default picture goes in first, and stays if no other arrives.
    TrySetSprite(_userImage, GameSettings::Instance().UiSettings.DefaultProfileImage);
    MultiplayerManager::GetPicture("", MultiplayerManager::FBID, _userImage);
}

void NameInputButtonBehaviour::OnBtnPress() { UIManager::ToggleScreen(GameScreenType::PopupNameInput); }
