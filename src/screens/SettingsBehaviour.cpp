/*
 * Fills the settings screen and keeps its switches in step with the stored settings.
 * SettingsBehaviour writes the player's ID and decides by country whether the data management
 * object is shown. Each SettingsToggleBehaviour stands for the one setting that its _command
 * names: enabling it reads the stored value, and flipping it sends the command.
 */
#include "screens/SettingsBehaviour.h"

#include "ads/GDPRManager.h"
#include "core/Utils.h"
#include "data/SettingsData.h"
#include "engine/scene/Fields.h"
#include "online/MultiplayerManager.h"
#include "race/GameManager.h"

template struct Registered<SettingsBehaviour>;
template struct Registered<SettingsToggleBehaviour>;

void SettingsBehaviour::Describe(Fields& fields) {
    fields("PlayerID", PlayerID);
    fields("_dataManagement", _dataManagement);
}

void SettingsBehaviour::OnEnable() {
    const std::string& id = MultiplayerManager::PlayerID;  // the game server gives it
    if (PlayerID) PlayerID->SetText(id.empty() ? "-" : id);
    Utils::Active(_dataManagement, GDPRManager::Instance().CheckIsGDPREnforcedCountry());
}

void SettingsToggleBehaviour::Describe(Fields& fields) {
    fields("_toggle", _toggle);
    fields("_command", _command);
    fields("_on", _on);
    fields("_off", _off);
    fields("_pressAnimation", _pressAnimation);
}

bool SettingsToggleBehaviour::InitialState() const {
    const SettingsData& settings = SettingsManager::data();
    // The command that a switch sends also tells which value it reads. A switch with a command
    // that has no case here shows as off whenever it is enabled.
    switch (_command) {
        case GameCommand::ToggleSettingsMusic: return settings.GetMusic();
        case GameCommand::ToggleSettingsSfx: return settings.GetSfx();
        case GameCommand::ToggleNotifications: return settings.GetNotification();
        case GameCommand::ToggleSettingsHD: return settings.GetHD();
        case GameCommand::ToggleSettingsControl: return settings.GetAccelerometer();
        case GameCommand::ToggleSingleplayerGhost: return settings.GetSPGhost();
        default: return false;
    }
}

void SettingsToggleBehaviour::OnCreate() {
    _toggle->Changed.Add({this, &SettingsToggleBehaviour::OnValueChanged});
}

// Whatever has changed the setting meanwhile: showing it sends no command.
void SettingsToggleBehaviour::OnEnable() {
    _initialized = false;
    bool state = InitialState();
    // If SetIsOn raises Changed, the lowered flag keeps the command back. The direct call below
    // brings _on and _off up to date even if it doesn't.
    _toggle->SetIsOn(state);
    OnValueChanged(state);
    _initialized = true;
}

void SettingsToggleBehaviour::OnValueChanged(bool on) {
    if (_pressAnimation) _pressAnimation->SetTarget(on ? _on : _off);
    Utils::Active(_on, on);
    Utils::Active(_off, !on);
    // The command doesn't carry the new value, only the fact that the switch was flipped.
    if (_initialized) GameManager::ExecuteCommand(_command);
}
