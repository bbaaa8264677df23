/*
 * Keeps the player's online profile in static members and copies his account, name and points to
 * the preferences as they change. Linking and logging out also save the preferences at once; the
 * setters for name and points only set them and leave the saving to others. Changes of name or
 * account fire signals after the members are set, so listeners read the new state. What is open to
 * him is worked out anew at each question, from CanPlay and his progress.
 */
#include "data/OnlineProfile.h"

#include <algorithm>

#include "data/AchievementData.h"
#include "data/DataManager.h"
#include "data/LevelData.h"
#include "data/Localization.h"
#include "engine/base/Text.h"
#include "engine/storage/Preferences.h"

static constexpr std::size_t LongestName = 11;

// Resets the members only: the preferences, the name and the account link stay as they are.
void OnlineProfile::SetDefaults() {
    NumWins = NumGames = ChangedName = 0;
    LastAskedForName = PlayerID = "";
    _cups = _weekCups = _rankScore = _weekRankScore = 0;
    CupsBefore = WeekCupsBefore = RankScoreBefore = 0;
    CurrentOpponent = nullptr;
}

// --- His account ---

void OnlineProfile::SetHasFB(bool hasFB) {
    HasFB = hasFB;
    callbackHasFBDelegate();
    callbackNameDelegate();
}

// The id is set before SetHasFB fires the signals, so a listener that reads FBID finds the new
// account.
void OnlineProfile::LinkAccount(const std::string& id) {
    FBID = id;
    SetHasFB(true);
    Preferences::SetInt("HasFB", 1);
    Preferences::SetText("FBID", FBID);
    Preferences::Save();
}

// An FBID of "0" stands for no account, as in the member's initial value. Week cups and rank
// scores are not reset here.
void OnlineProfile::FBLogOut() {
    FBID = "0";
    Preferences::SetText("FBID", FBID);
    SetHasFB(false);
    Preferences::SetInt("HasFB", 0);
    Preferences::Delete("MPID");
    NumWins = NumGames = MPLevel = 0;
    SetCupsWoAchie(0);
    LoggedIn = false;
    DataManager::MaxMultiplayerLevelReached = 0;
    ResetWinInARow();
    for (const char* key : {"NumWins", "NumGames", "MPLevel"}) Preferences::SetInt(key, 0);
    Preferences::SetInt("MPNumReset", Preferences::GetInt("MPNumReset") + 1);
    Preferences::Save();
}

// --- What is open to him ---

void OnlineProfile::ChangeCanPlayState(bool canPlay) {
    CanPlay = canPlay;
    UpdateLockedState();
}

void OnlineProfile::UpdateLockedState() {
    if (!IsLocked()) AchievementData::Instance().Increment(AchievementType::UnlockMultiplayer, 1);
}

bool OnlineProfile::IsLocked() { return !CanPlay || !HasReachedLevel(); }

bool OnlineProfile::HasReachedLevel() {
    // A level that can't be found counts as not reached, so the mode stays locked.
    auto level = LevelLineupManager::data().GetLevelFromButtonID("25");
    return level && level->CompletionRequirementsMet();
}

bool OnlineProfile::IsRankLocked() { return !CanPlay || DataManager::Stars() < StarsToUnlock; }

// --- His name ---

std::string OnlineProfile::PlayerName() {
    if (_name.empty()) return Translated("UI:Name");
    // Counts characters and not bytes, so the cut can't split one. A name of 11 stays whole; one
    // of 12 becomes its first 11 and "..".
    std::u32string signs = ToSigns(_name);
    return signs.size() > LongestName ? FromSigns(signs.substr(0, LongestName)) + ".." : _name;
}

void OnlineProfile::SetPlayerName(const std::string& name) {
    Preferences::SetText("PlayerName", name);
    _name = name;
    callbackNameDelegate();
}

bool OnlineProfile::HasChangedName() {
    // PlayerName gives the translated default for an empty name, so a player without a name counts
    // as not having changed it.
    return PlayerName() != Translated("UI:Name") && PlayerName() != "Player";
}

// --- His points: none of them falls below 0 ---

static void Store(const char* key, int& value, int points) {
    value = std::max(points, 0);
    Preferences::SetInt(key, value);
}

void OnlineProfile::SetCups(int cups) {
    // Must come before the new value is stored, or the difference would be 0. Going from 100 to
    // 130 counts 30; a loss counts nothing.
    if (cups > _cups) AchievementData::Instance().Increment(AchievementType::TrophiesEarned, cups - _cups);
    SetCupsWoAchie(cups);
}

void OnlineProfile::SetCupsWoAchie(int cups) { Store("Cups", _cups, cups); }
void OnlineProfile::SetWeekCups(int cups) { Store("WeekCups", _weekCups, cups); }
void OnlineProfile::SetRankScore(int score) { Store("RankScore", _rankScore, score); }
void OnlineProfile::SetWeekRankScore(int score) { Store("WeekRankScore", _weekRankScore, score); }

int OnlineProfile::GetCurrentMPLevel() {
    int reached = 0;
    // The last league within reach wins, which relies on thresholds that rise with the key. With
    // 0, 300, 600 and 900, a player with 650 cups passes keys 0 to 2 and gets 3.
    for (const auto& [league, record] : DataManager::PlayerMultiplayerLevels)
        if (record.Cups <= Cups()) reached = league + 1;
    return reached;
}
