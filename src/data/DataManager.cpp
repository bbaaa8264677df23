#include "data/DataManager.h"

#include "app/ServerTime.h"
#include "app/SettingsData.h"
#include "core/Utils.h"
#include "data/BikeData.h"
#include "data/BikePartData.h"
#include "data/GameSettings.h"
#include "data/LevelData.h"
#include "engine/base/Log.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "garage/BikeUpgrades.h"
#include "garage/BoostManager.h"
#include "native/SDKManager.h"
#include "online/MultiplayerManager.h"
#include "online/RankManager.h"
#include "rewards/AchievementData.h"
#include "rewards/TimedRewards.h"
#include "screens/NotificationCache.h"
#include "ui/UIManager.h"

Signal<int> DataManager::CoinEarnedEvent;
int DataManager::StarsTotal = 0;
int DataManager::RecountStars = 0;
int DataManager::CoinsInLastLevel = 0;
Data::OrderedList<int, PlayerXPLevelRecord> DataManager::PlayerXPLevels;
Data::OrderedList<int, PlayerMultiplayerLevelRecord> DataManager::PlayerMultiplayerLevels;
Data::OrderedList<std::string, BoostRecord> DataManager::Boosts;
std::map<std::string, std::string> DataManager::_singleSelectedBike;
int DataManager::PlayerXP = 0;
int DataManager::PlayerXPLevel = 0;
int DataManager::RaceCount = 0;
int DataManager::SPRaceCount = 0;
int DataManager::MPRaceCount = 0;
int DataManager::LastUnlockedChapter = 0;
int DataManager::MaxMultiplayerLevelReached = 0;
int DataManager::GarageShowCount = 0;
std::string DataManager::SeenCompletionGratsAt;
std::string DataManager::LastLevelButtonId = "200";
bool DataManager::ShowedMultiplayerFreeCoins = false;
DateTime DataManager::ShowedMultiplayerFreeCoinsTimeStamp;
bool DataManager::ShowedWoFPointers = false;
bool DataManager::FirstStore = true;
bool DataManager::FreeCoinsReceived = false;
bool DataManager::MultiplayerFreeCoinsReceived = false;
bool DataManager::DailySpinSeen = false;
bool DataManager::MultiplayerSeen = false;
bool DataManager::RankModeSeen = false;
bool DataManager::HasCheckedPopups = false;
int DataManager::ReviveTutorialSeen = 0;
int DataManager::ShieldTutorialSeen = 0;
int DataManager::NitroTutorialSeen = 0;
int DataManager::RestartTipSeen = 0;
bool DataManager::HasRatedUs = false;
int DataManager::RateUsShowCount = 0;
int DataManager::RateUsShowedAtSP = 0;
int DataManager::RateUsShowedAtMP = 0;
bool DataManager::AcceptedPrivacy = false;
int DataManager::TicketsOwned = 0;
int DataManager::FreeTicketsOwned = 0;
int DataManager::DailySpinSeed = 0;
int DataManager::SubscriptionSeed = 0;
int DataManager::DailySpinMultiplier = 1;
DateTime DataManager::FirstLaunchTimestamp;
DateTime DataManager::LastCloseTimestamp;
std::string DataManager::Country;
bool DataManager::FirstTimer = true;
bool DataManager::SavingInProgress = false;
std::shared_ptr<BikeRecord> DataManager::AdBikeWatched;
bool DataManager::_hasLoaded = false;
int DataManager::_coins = 0;
int DataManager::_stars = 0;
int DataManager::_starsToAnimate = 0;
int DataManager::_MPTypeUlock = 0;

// --- Coins and stars ---

void DataManager::SetCoins(int coins) {
    if (coins > _coins)
        AchievementData::Instance().Increment(AchievementType::CoinsCollected, coins - _coins);
    SetCoinsWOAchievement(coins);
}

void DataManager::SetCoinsWOAchievement(int coins) {
    CoinEarnedEvent(coins);
    _coins = coins;
}

void DataManager::SetStars(int stars) {
    _stars = stars;
    MultiplayerManager::UpdateLockedState();
}

void DataManager::CompareStars() {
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
    SetDefaults();
    try {
        LoadJSON();
    } catch (const std::exception& error) {
        Utils::LogError(
            std::string(
                "DataManager nespeej ielaadeed JSONu; meegjini izdzeest appu vai gamedata.qelo failu - tas "
                "paliidz 99% gadiijumu!\ne:") +
            error.what());
    }
    _hasLoaded = true;
}

void DataManager::SetDefaults() {
    SetStars(0);
    SetCoinsWOAchievement(400);
    StarsTotal = RaceCount = SPRaceCount = MPRaceCount = PlayerXP = PlayerXPLevel = 0;
    RankModeSeen = false;

    SDKManager& sdk = SDKManager::Instance();
    sdk.InterstitialAdCount = sdk.RewardedAdCount = 0;
    sdk.LastDay = ServerTime::Now();

    MultiplayerManager::NumWins = MultiplayerManager::NumGames = MultiplayerManager::ChangedName = 0;
    MultiplayerManager::LastAskedForName = MultiplayerManager::PlayerID = "";

    LevelLineupManager::data().LoadAllLevels();
    BikeLineupManager::data().LoadBikes();
    BoostManager::InitBoosts();
    BikePartManager::data().Init();
    SpecialOfferManager::Init();
    SubscriptionService::Instance().SetDefaults();
    RankManager::Init();
    DailyMissionData::Instance().Init();

    PlayerXPLevels = PlayerXPLevelLineupManager::DefinePlayerXPLevels();
    PlayerMultiplayerLevels = PlayerMultiplayerLevelLineupManager::DefinePlayerMultiplayerLevels();
    Boosts = BoostLineupManager::DefineBoosts();
    Country = "";
    DailySpinSeed = DailySpinRewardObject::GenerateNewSeed(DailySpinSeed);
    SubscriptionSeed = BikePartRandomizer::GenerateNewSeed(SubscriptionSeed);
    TicketsOwned = 1;
    FreeTicketsOwned = 0;
    SpinManager::Instance().FreeTickesDaily = 1;
    NotificationCache::Create();
    FirstLaunchTimestamp = LastCloseTimestamp = RankRewardManager::lastSunday = ServerTime::Now();
    SpinManager::Instance().firstDailySpin = SpinManager::Instance().firstPremiumSpin = true;
    _singleSelectedBike.clear();
}

void DataManager::ResetAllPlayerInfo() {
    Log::Info("ResetAllPlayerInfo");
    MultiplayerManager::FBLogOut();
    AchievementData::Instance().ClearCache();
    BikeLineupManager::data().SetSelectedByBike(nullptr);  // it may be locked again
    SetDefaults();
    // The number of resets belongs to the player's name on the server; without it he would get the old one
    // back.
    int resets = Preferences::GetInt("MPNumReset");
    Preferences::DeleteAll();
    Preferences::SetInt("MPNumReset", resets);
    MultiplayerManager::SetPlayerName("");
    Flush();
    BikeUpgrades::ClearCache();
    LevelLineupManager::data().ClearCache();
    GiftBoxUsageRecord::ClearCache();
    BikePartManager::data().ClearCache();
    BikeLineupManager::data().ClearCache();
    SettingsManager::data().ClearCache();
    BoostLevelTracker::Instance().LevelEventCache.ClearCache();
    UIManager::ClearPopupCache();
    Preferences::SetInt("NumGames", 0);
    LoadJSON();
}
