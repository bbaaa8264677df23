/*
 * Holds the player's coins and stars and moves his data to and from the save file. Reading and
 * writing both go through the Listing signal, and the RecordKeys passed along decide the
 * direction, so one list of values serves both. LoadData has to run before Flush does anything.
 * Parts with files of their own take part through Loading and Saving.
 */
#include "data/DataManager.h"

#include "core/ServerTime.h"
#include "core/StartupState.h"
#include "core/Utils.h"
#include "core/serialization/RecordKeys.h"
#include "data/AchievementData.h"
#include "data/GameSettings.h"
#include "data/OnlineProfile.h"
#include "data/RecordFile.h"
#include "engine/base/Log.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"

// --- Coins and stars ---

void DataManager::SetCoins(int coins) {
    // Only a gain counts: going from 100 to 150 adds 50, and spending adds nothing. The old
    // balance is needed, so this comes before it is replaced.
    if (coins > _coins)
        AchievementData::Instance().Increment(AchievementType::CoinsCollected, coins - _coins);
    SetCoinsWOAchievement(coins);
    FlushSoon();
}

void DataManager::SetCoinsWOAchievement(int coins) {
    CoinEarnedEvent(coins);
    _coins = coins;
}

void DataManager::SetStars(int stars) {
    _stars = stars;
    OnlineProfile::UpdateLockedState();
}

void DataManager::CompareStars() {
    // LevelData::Load sets RecountStars to 0 and calls this after the levels are loaded. Equal
    // numbers skip the update of the locked state.
    if (_stars != RecountStars) SetStars(RecountStars);
}

// --- Where things are kept ---

std::string DataManager::GameDataFilePath() { return Files::Folder() + "/gamedata.qelo"; }
std::string DataManager::LevelCacheFilePath() { return Files::Folder() + "/Levels-Cache/"; }
std::string DataManager::BikeCacheFilePath() { return Files::Folder() + "/Bikes-Cache/"; }
std::string DataManager::BikeUpgradesCacheFilePath() { return Files::Folder() + "/BikeUpgrades-Cache/"; }
std::string DataManager::SettingsCacheFilePath() { return Files::Folder() + "/Settings-Cache/"; }
std::string DataManager::MultiEventCacheFilePath() { return Files::Folder() + "/MultiEvents-Cache/"; }
std::string DataManager::PopupCacheFilePath() { return Files::Folder() + "/Popups-Cache/"; }
std::string DataManager::GiftBoxCacheFilePath() { return Files::Folder() + "/GiftBox-Cache/"; }
std::string DataManager::PromoCacheFilePath() { return Files::Folder() + "/Promo-Cache/"; }
std::string DataManager::BikePartFilePath() { return Files::Folder() + "/Bike-Parts/"; }

// --- Loading and starting over ---

void DataManager::LoadData() {
    // Comes first, so that a missing or unreadable file still leaves a playable start.
    SetDefaults();
    try {
        LoadJSON();
    } catch (const std::exception& error) {
        Utils::LogError(std::string("the save file can't be read: ") + error.what());
    }
    // Reached after a failed read too; without it Flush would refuse to save for the rest of the
    // run.
    _hasLoaded = true;
}

void DataManager::SetDefaults() {
    SetStars(0);
    // Goes round SetCoins, so that the starting coins don't count as collected and no save is
    // asked for.
    SetCoinsWOAchievement(400);
    StarsTotal = RaceCount = SPRaceCount = MPRaceCount = PlayerXP = PlayerXPLevel = 0;
    RankModeSeen = false;
    SettingDefaults();
    PlayerXPLevels = PlayerXPLevelLineupManager::DefinePlayerXPLevels();
    PlayerMultiplayerLevels = PlayerMultiplayerLevelLineupManager::DefinePlayerMultiplayerLevels();
    Boosts = BoostLineupManager::DefineBoosts();
    Country = "";
    DailySpinSeed = DailySpinRewardObject::GenerateNewSeed(DailySpinSeed);
    SubscriptionSeed = BikePartRandomizer::GenerateNewSeed(SubscriptionSeed);
    TicketsOwned = 1;
    FreeTicketsOwned = 0;
    FirstLaunchTimestamp = LastCloseTimestamp = ServerTime::Now();
    _singleSelectedBike.clear();
}

void DataManager::LoadJSON() {
    JsonNode file = RecordFile::Read(GameDataFilePath());
    if (!file) return;
    RecordKeys keys = RecordKeys::Reading(file);
    Listing(keys);
    Loading();
    FirstTimer = false;
}

void DataManager::Flush() {
    // SavingInProgress stops a listener of Saving or Listing that calls Flush from starting a
    // second save inside the first.
    if (!StartupState::Initialized || !_hasLoaded || SavingInProgress) return;
    // Lives until the function returns, and so spans both the files of _Flush and the preferences.
    Files::Together save;
    SavingInProgress = true;
    try {
        _Flush();
    } catch (...) {
        // Left set, it would make later calls of Flush return at once.
        SavingInProgress = false;
        throw;
    }
    SavingInProgress = false;
    Preferences::Save();
}

void DataManager::FlushIfDue() {
    // The mark is cleared before saving, so a FlushSoon made during the save waits for the next
    // call and isn't lost.
    if (std::exchange(_isFlushDue, false)) Flush();
}

void DataManager::_Flush() {
    Saving();
    JsonNode file;
    RecordKeys keys = RecordKeys::Writing(file);
    Listing(keys);
    RecordFile::Write(GameDataFilePath(), file);
}

void DataManager::ResetAllPlayerInfo() {
    Log::Info("all that the player has is reset");
    OnlineProfile::FBLogOut();
    JsonNode nothing;
    RecordKeys keys = RecordKeys::Reading(nothing);
    Listing(keys);  // forgets all that reads as 0 where it is missing
    // Has to follow the listing, so that values that don't start at 0, such as the 400 coins, are
    // put back.
    SetDefaults();
    // The number of resets belongs to the player's name on the server; without it he would get the old one
    // back.
    int resets = Preferences::GetInt("MPNumReset");
    Preferences::DeleteAll();
    Preferences::SetInt("MPNumReset", resets);
    OnlineProfile::SetPlayerName("");
    // The fresh state must be in the file before LoadJSON reads it below, or the old player would
    // come back.
    Flush();
    Clearing();
    Preferences::SetInt("NumGames", 0);
    LoadJSON();
}
