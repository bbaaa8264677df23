#include "online/MultiplayerManager.h"

#include "data/Localization.h"
#include "data/PlayerState.h"
#include "engine/Device.h"
#include "engine/base/Text.h"
#include "engine/storage/Preferences.h"
#include "rewards/AchievementData.h"

void MultiplayerManager::Init() {
    MPID = Preferences::GetText("MPID",
                                "AN-" + ToText(Preferences::GetInt("MPNumReset")) + "-" + Device::UniqueId());
    FBID = Preferences::GetText("FBID", "0");
    HasFB = Preferences::GetInt("HasFB") == 1;
    _cups = CupsBefore = Preferences::GetInt("Cups");
}

void MultiplayerManager::FBLogOut() {
    FBID = "0";
    HasFB = false;
    NumWins = NumGames = _cups = _winsInARow = 0;
    MPLevel = 1;
    PlayerState::MaxMultiplayerLevelReached = 0;
    Preferences::SetText("FBID", FBID);
    Preferences::SetInt("HasFB", 0);
    Preferences::Delete("MPID");
    for (const char* key : {"NumWins", "NumGames", "MPLevel", "Cups"}) Preferences::SetInt(key, 0);
    Preferences::SetInt("MPNumReset", Preferences::GetInt("MPNumReset") + 1);
    Preferences::Save();
}

std::string MultiplayerManager::PlayerName() {
    std::string name = Preferences::GetText("PlayerName");
    if (name.empty()) name = Localization::Instance().Get("UI:Name");
    std::u32string signs = ToSigns(name);
    return signs.size() > 11 ? FromSigns(signs.substr(0, 11)) + ".." : name;
}

void MultiplayerManager::SetPlayerName(const std::string& name) {
    Preferences::SetText("PlayerName", name);
    Preferences::Save();
}

bool MultiplayerManager::HasChangedName() {
    return PlayerName() != Localization::Instance().Get("UI:Name") && PlayerName() != "Player";
}

void MultiplayerManager::SetCups(int cups) {
    if (cups > _cups) AchievementData::Instance().Increment(AchievementType::TrophiesEarned, cups - _cups);
    _cups = std::max(cups, 0);
    Preferences::SetInt("Cups", _cups);
    Preferences::Save();
}
