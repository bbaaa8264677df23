/*
 * Takes a new name from the player and hands it to MultiplayerManager, or lets him put it off.
 * OnEnable loads the present name and locks the button; CheckText then unlocks or locks it as the
 * text changes, and Submit tests the name once more before sending it.
 */
#include "screens/popups/PopupNameInputBehaviour.h"

#include "core/extensions/EngineUiExtensions.h"
#include "data/LevelData.h"
#include "data/Localization.h"
#include "data/PlayerState.h"
#include "engine/base/Text.h"
#include "engine/scene/Fields.h"
#include "online/MultiplayerManager.h"
#include "screens/home/FacebookButtonBehaviour.h"
#include "ui/AlertManager.h"
#include "ui/UIManager.h"

template struct Registered<PopupNameInputBehaviour>;

// Both ends are allowed: 3 and 11 pass, 2 and 12 don't.
static bool FitsLength(int length) { return length >= 3 && length <= 11; }

void PopupNameInputBehaviour::Describe(Fields& fields) {
    fields("_submitBtn", _submitBtn);
    fields("_laterBtn", _laterBtn);
    fields("_inputField", _inputField);
    fields("_confirm", _confirm);
    fields("_fakeConfirm", _fakeConfirm);
    fields("_submitImage", _submitImage);
    fields("_facbookButton", _facbookButton);
}

void PopupNameInputBehaviour::OnCreate() {
    if (RectTransform* place = _submitBtn->Object().Rectangle()) place->Position = {0, -120};
    _submitBtn->Clicked.Add(Action<>(this, &PopupNameInputBehaviour::Submit));
    _laterBtn->Clicked.Add(Action<>(this, &PopupNameInputBehaviour::Later));
    _inputField->Changed.Add(Action<const std::string&>(this, &PopupNameInputBehaviour::CheckText));
}

void PopupNameInputBehaviour::OnEnable() {
    if (_facbookButton) _facbookButton->LoggedInCallback = Action<>(this, &PopupNameInputBehaviour::Close);
    _playerName = MultiplayerManager::LastAskedForName = MultiplayerManager::PlayerName();
    _inputField->SetText(_playerName);
    // The first change is measured against the present name: going from "Anna" to "Anne" in one go
    // leaves the button locked, "Annas" unlocks it.
    _lastTextLenght = static_cast<int>(SignCount(_playerName));
    AllowSubmit(false);
    _isWaiting = false;
}

void PopupNameInputBehaviour::OnDisable() {
    // Otherwise a log-in after the popup has gone would still call Close.
    if (_facbookButton) _facbookButton->LoggedInCallback = nullptr;
}

// "Rider2" is what the server calls those who have no name.
bool PopupNameInputBehaviour::IsAcceptable(const std::string& name) const {
    return name != _playerName && name != "Rider2";
}

// Only another length counts: whoever mends a letter keeps the button as it is. Blanks around a name are none
// of it.
void PopupNameInputBehaviour::CheckText(const std::string& text) {
    std::string name = Trim(text);
    int length = static_cast<int>(SignCount(name));
    // The new length is stored even if it is the same; Submit tests this stored value.
    if (std::exchange(_lastTextLenght, length) == length) return;
    AllowSubmit(FitsLength(length) && IsAcceptable(name));
    // A name of another length lifts the wait, so it can be submitted though the one before is
    // unanswered.
    _isWaiting = false;
}

void PopupNameInputBehaviour::AllowSubmit(bool allow) {
    _allowSubmit = allow;
    EngineUiExtensions::TrySetSprite(_submitImage, allow ? _confirm : _fakeConfirm);
}

// The button stays grey until the server has answered, which closes the popup.
void PopupNameInputBehaviour::Submit() {
    if (_isWaiting) return;
    std::string name = Trim(_inputField->Text());
    // The name is tested again because a change that keeps the length leaves _allowSubmit as it
    // was, even if the text is now the old name.
    if (_allowSubmit && FitsLength(_lastTextLenght) && IsAcceptable(name)) {
        AllowSubmit(false);
        _isWaiting = true;
        MultiplayerManager::tempName = name;
        return MultiplayerManager::MPNameChange();
    }
    AlertManager::Instance().Call(Translated("Alert:EnterName"), AlertType::Error);
}

// Multiplayer and rank levels have a lock each. A level of neither kind gives false, which keeps
// Later from leaving the garage.
static bool CanPlayOnline(const LevelRecord& level) {
    if (level.IsMultiplayer()) return !MultiplayerManager::IsLocked();
    return level.IsRankPlayer() && !MultiplayerManager::IsRankLocked();
}

void PopupNameInputBehaviour::Later() {
    ++MultiplayerManager::ChangedName;
    MultiplayerManager::callbackNameDelegate();
    Close();
    const auto& level = LevelLineupManager::data().SelectedRecord();
    if (UIManager::currentScreenType == GameScreenType::Garage && level && CanPlayOnline(*level))
        UIManager::SwitchScreen(GameScreenType::Levels);
}

void PopupNameInputBehaviour::Close() { UIManager::ToggleScreen(GameScreenType::PopupNameInput, false); }
