// All that is kept for the player, whichever part of the game it belongs to.

#include <algorithm>

#include "ads/SDKManager.h"
#include "analytics/TAManager.h"
#include "core/ServerTime.h"
#include "core/serialization/RecordKeys.h"
#include "data/AchievementData.h"
#include "data/BikeData.h"
#include "data/BikePartData.h"
#include "data/BikeUpgrades.h"
#include "data/BoostLevelTracker.h"
#include "data/DataManager.h"
#include "data/LevelData.h"
#include "data/NotificationCache.h"
#include "data/RaceState.h"
#include "data/SettingsData.h"
#include "online/MultiplayerManager.h"
#include "online/RankManager.h"
#include "online/RankRewardManager.h"
#include "online/ShareManager.h"
#include "race/BoostManager.h"
#include "rewards/AdService.h"
#include "rewards/DailyCheckInManager.h"
#include "rewards/DailyMissionData.h"
#include "rewards/RewardChestManager.h"
#include "rewards/SubscriptionService.h"
#include "rewards/gifts/GiftBoxUsageRecord.h"
#include "rewards/shop/SpecialOfferManager.h"
#include "rewards/wheel/SpinManager.h"
#include "screens/LeavingGate.h"
#include "ui/UIManager.h"

// Hangs itself into the player's data, so that these needn't know the parts of the game.
struct PlayerFiles {
    PlayerFiles() {
        // The hooks are static functions, so they need no PlayerFiles object later on. Each list
        // belongs to one stage of DataManager's work, and a value kept here may need a part in
        // several of them.
        DataManager::Listing.Add(ListKeys);
        DataManager::SettingDefaults.Add(SetDefaults);
        DataManager::Loading.Add(Load);
        DataManager::Saving.Add(Save);
        DataManager::Clearing.Add(Clear);
    }

    static void ListKeys(RecordKeys& file);
    static void ListProfile(RecordKeys& info);
    static void SetDefaults();
    static void Load();
    static void Save();
    static void Clear();
};

// Exists for the sake of its constructor, which hooks the functions in during static
// initialisation. Without this object nothing here would be listed, loaded, saved or cleared.
static const PlayerFiles connected;

// --- The save file: its values in their order ---

// Each by its name; what the table doesn't know is left out.
static void ListCrateBoosts(RecordKeys& info) {
    auto& boosts = DataManager::Boosts;
    info.Records("boosts", boosts.Count(), [&](int index, RecordKeys& keys) {
        // When writing, the index picks the codename from the table's keys; when reading, the name
        // comes from the record, so the order in the file needn't match the table's. The name
        // therefore has to be handled before the lookup, and an unknown one leaves before
        // `boosts[codename]` is touched.
        std::string codename = keys.IsReading() ? "" : *std::ranges::next(boosts.Keys().begin(), index);
        keys("codename", codename);
        if (!boosts.ContainsKey(codename)) return;
        BoostRecord& boost = boosts[codename];
        keys("Number", boost.Number);
        keys("Discovered", boost.Discovered);
        keys.Date("FarmingTimestamp", boost.FarmingTimestamp, {});
    });
}

static void ListSelectedBike(RecordKeys& info) {
    BikeData& bikes = BikeLineupManager::data();
    auto bike = bikes.GetSelected();
    // A missing selection is written as -1. Read back, any negative ID leads to SetSelected(1) and
    // not to a search by ID.
    int id = bike ? bike->ID() : -1;
    info("SelectedBike", id);
    // Writing must not change the selection. Nor must a record without the key: it would read as 0
    // and select by an ID that nobody saved.
    if (!info.IsReading() || !info.Has("SelectedBike")) return;
    if (id < 0) {
        bikes.SetSelected(1);
    } else {
        bikes.SetSelectedByID(id);
    }
}

// A tutorial that was only begun starts anew.
static void ListTutorial(RecordKeys& info, const char* key, int& seen) {
    info(key, seen);
    // 0 and 1 both become 0, while 2 stays 2. The raw value is what gets written, so the change
    // happens on reading. GameManager::KillLevel applies the same rule when a level is left, and
    // the two should stay in step.
    if (info.IsReading() && seen <= 1) seen = 0;
}

static void ListPartBonus(RecordKeys& info) {
    auto& bonus = MultiplayerManager::UpgradePartBonus;
    std::vector<int> part;
    // The bonus is held by pointer, so the save keeps two numbers that identify the part: upgrade
    // type first, then bike ID. GetPartRecord below takes them in the same order, which must not
    // change or old saves would find another part.
    if (bonus) part = {static_cast<int>(bonus->Part.UpgradeType), bonus->Part.BikeId};
    // Without a bonus no key is written. Reading still has to go through: it then gets an empty
    // list, whose size isn't 2, and the bonus left in memory becomes null.
    if (info.IsReading() || bonus) info.Numbers("MPPartBonus", part);
    if (info.IsReading())
        bonus = part.size() == 2 ? BikePartManager::data().GetPartRecord(part[0], part[1]) : nullptr;
}

// To keep one more value, add it here. Where it is missing it reads as 0, false or empty, and so it is after
// a reset; what is listed with `IfPresent` stays as it is. What else a new player has stands in
// `SetDefaults`.
void PlayerFiles::ListKeys(RecordKeys& file) {
    using Data = DataManager;
    SDKManager& sdk = SDKManager::Instance();
    SpinManager& spins = SpinManager::Instance();
    DailyMissionData& missions = DailyMissionData::Instance();
    TAManager& reports = TAManager::Instance();
    // Taken once, so that LastSunday and LastRefresh get the same moment when neither is in the
    // file.
    DateTime now = ServerTime::Now();

    file.Part("info", ListProfile);
    file("InterstitialAdCount", sdk.InterstitialAdCount);
    file("RewardedAdCount", sdk.RewardedAdCount);
    file.UnixDate("LastDay", sdk.LastDay, {});
    file("RaceCount", Data::RaceCount);
    file("SPRaceCount", Data::SPRaceCount);
    file("MPRaceCount", Data::MPRaceCount);
    file.Part("achievements", AchievementService::ListKeys);
    file.Part("notifications", NotificationCache::ListKeys);
    file.Part("chests", RewardChestManager::Instance());
    file.PartIfPresent("LoginData", reports.LoginEvents);  // reports begin before this file is read
    file.PartIfPresent("PartUsage", reports.ItemEvents);
    file.PartIfPresent("specialOfferData", SpecialOfferManager::Instance());
    file.Part("subscriptions", SubscriptionService::Instance());
    file.PartIfPresent("boosts", BoostManager::ListKeys);
    file.Part("ads", AdService::Instance());
    file.Part("dailyCheckIn", DailyCheckInManager::Instance());
    file("dailySeen", Data::DailySpinSeen);
    file("multiplayerSeen", Data::MultiplayerSeen);
    file("RankModeSeen", Data::RankModeSeen);
    file("rateUsLevelCount", Data::RateUsShowedAtSP);
    file("rateUsWinCount", Data::RateUsShowedAtMP);
    file("firstDailySpin", spins._firstDailySpin);
    file("firstPremiumSpin", spins._firstPremiumSpin);
    // An empty table isn't written. Reading goes through all the same, so that a missing table
    // empties the one in memory and bikes chosen by an earlier player don't stay.
    if (file.IsReading() || !Data::_singleSelectedBike.empty())
        file.Table("singleBikes", Data::_singleSelectedBike);
    file.PartIfPresent("rankManager", RankManager::ListKeys);
    file.Part("rankRewardMgr", RankRewardManager::ListKeys);
    file.Date("LastSunday", RankRewardManager::lastSunday, now);
    file.Date("LastRefresh", RankRewardManager::LastRefreshTime, now);
    file.Part("DailyMissionRefreshTime", missions);
    // Held between 0 and MostOwned, as the tickets in the profile are, so an odd number in the
    // file can't give a negative count.
    file.Within("FreeTickesDaily", spins.FreeTickesDaily, 0, RecordKeys::MostOwned);
    file.Table("DailyMissionProgress", missions.taskProgress);
    file.Table("DailyMissionRewardStatus", missions.getReward);
}

void PlayerFiles::ListProfile(RecordKeys& info) {
    using Data = DataManager;
    using Online = MultiplayerManager;
    DateTime now = ServerTime::Now();

    ListCrateBoosts(info);
    ListSelectedBike(info);
    // Read through its setter and not straight into the field, so whatever else the setter does
    // happens on loading too. The same goes for the other entries listed with `Property`.
    info.Property("MPTypeUlock", Data::MPTypeUlock, Data::SetMPTypeUlock);
    info("ChangedName", Online::ChangedName);
    info("LastAskedName", Online::LastAskedForName);
    info("PlayerID", Online::PlayerID);
    info.Property(
        "LastSelectedButtonID", [] { return LevelLineupManager::data().LastSelectedButtonID(); },
        [](const std::string& id) { LevelLineupManager::data().SetLastSelectedButtonID(id); });
    info("Stars", Data::_stars);  // counted anew when the levels are read
    // A finished race is paid when its result is left; should the game end before, the coins are there.
    info.Property(
        "Coins", [] { return Data::Coins() + LeavingGate::UnpaidCoins(); },
        [](int coins) { Data::SetCoinsWOAchievement(std::clamp(coins, 0, RecordKeys::MostOwned)); });
    info.Property("WinsInARow", Online::NumWinsInARow, Online::SetWinsInARow);
    info("PlayerXP", Data::PlayerXP);
    info("PlayerXPLevel", Data::PlayerXPLevel);
    // Unlike its neighbours it reads as true where it is missing, so an older save without the key
    // behaves like a new one.
    info.WithDefault("FirstStore", Data::FirstStore, true);
    info("FreeCoinsReceived", Data::FreeCoinsReceived);
    info("MultiplayerFreeCoinsReceived", Data::MultiplayerFreeCoinsReceived);
    info("ShowedMultiplayerFreeCoins", Data::ShowedMultiplayerFreeCoins);
    info("ShowedWoFPointers", Data::ShowedWoFPointers);
    info.Date("ShowedMultiplayerFreeCoinsTimeStamp", Data::ShowedMultiplayerFreeCoinsTimeStamp, {});
    info.Date("LaunchTimeStamp", Data::FirstLaunchTimestamp, now);
    info.UnixDate("CloseTimeStamp", Data::LastCloseTimestamp, now);
    info("SeenCompletionGrats", Data::SeenCompletionGratsAt);
    info("LastUnlockedChapter", Data::LastUnlockedChapter);
    info("DailySpinSeed", Data::DailySpinSeed);
    info.Within("TicketsOwned", Data::TicketsOwned, 0, RecordKeys::MostOwned);
    info.Within("FreeTicketsOwned", Data::FreeTicketsOwned, 0, RecordKeys::MostOwned);
    info("SubscriptionSeed", Data::SubscriptionSeed);
    info("HasRatedUs", Data::HasRatedUs);
    info("RateUsShowCount", Data::RateUsShowCount);
    info("MaxMultiplayerLevelReached", Data::MaxMultiplayerLevelReached);
    info("GarageShowCount", Data::GarageShowCount);
    info("FacebookShareCount", ShareManager::FacebookShareCount);
    info.IfPresent("AcceptedPrivacy", Data::AcceptedPrivacy);  // it is asked before this file is read
    ListTutorial(info, "ReviveTutSeen", Data::ReviveTutorialSeen);
    ListTutorial(info, "ShieldTutSeen", Data::ShieldTutorialSeen);
    ListTutorial(info, "NitroTutSeen", Data::NitroTutorialSeen);
    info("RestartTipSeen", Data::RestartTipSeen);
    ListPartBonus(info);
    // Where no date was saved, the limit is set two days after the current time: read on the 10th
    // at noon, it is the 12th at noon.
    info.Date("MPPartTimeout", Online::UpgradePartsValidUntil, now + TimeSpan::Days(2));
    info("MPPartsRecieved", Online::UpgradePartsRecieved);
    info("country", Data::Country);
}

// --- What a new player has ---

void PlayerFiles::SetDefaults() {
    // Boosts, part usage, special offers and ranks are listed with `PartIfPresent`, so reading a
    // file without them leaves the old values standing. They have to be put back here, or a reset
    // would hand them on to the new player. A further entry of that kind needs a line here as
    // well.
    SDKManager& sdk = SDKManager::Instance();
    sdk.InterstitialAdCount = sdk.RewardedAdCount = 0;
    AdService::Instance().Reset();
    // Listed with an empty date as its default, LastDay would otherwise begin at no real day; here
    // it begins at the current time together with lastSunday.
    sdk.LastDay = RankRewardManager::lastSunday = ServerTime::Now();
    MultiplayerManager::SetDefaults();

    LevelLineupManager::data().LoadAllLevels();
    BikeLineupManager::data().SetSelectedByBike(nullptr);  // it may be locked again
    BikeLineupManager::data().LoadBikes();
    BoostManager::InitBoosts();
    BikePartManager::data().Init();
    TAManager::Instance().ItemEvents = {};
    SpecialOfferManager::Instance().Reset();
    SubscriptionService::Instance().SetDefaults();
    RankManager::Init();
    DailyMissionData::Instance().Init();
    NotificationCache::Create();
    SpinManager& spins = SpinManager::Instance();
    // These three don't begin at 0 or false, which is what a missing key reads as, so a new
    // player's values must be set by hand: one free ticket and both first spins still to come.
    spins.FreeTickesDaily = 1;
    spins._firstDailySpin = spins._firstPremiumSpin = true;
}

// --- What has files of its own ---

void PlayerFiles::Load() {
    // A record added here needs its call in Clear too. Otherwise what was read for one player
    // could stay in memory after the data is reset.
    LevelLineupManager::data().Load();
    GiftBoxUsageRecord::LoadAll();
    BikeLineupManager::data().Load();
    BikePartManager::data().Load();
    SettingsManager::data().Load();
    BoostLevelTracker::Instance().LevelEventCache.Load();
}

void PlayerFiles::Save() {
    // The calls match those in Load for levels, bikes, parts, settings and level events; a record
    // that is changed during play and read there has to be written here to last.
    LevelLineupManager::data().Save();
    BikeLineupManager::data().Save();
    BikePartManager::data().Save();
    SettingsManager::data().Save();
    BoostLevelTracker::Instance().LevelEventCache.Save();
}

void PlayerFiles::Clear() {
    // Covers more than Load reads: upgrades, popups and spins also hold state in memory that
    // belongs to the player and would outlive a reset.
    BikeUpgrades::ClearCache();
    LevelLineupManager::data().ClearCache();
    GiftBoxUsageRecord::ClearCache();
    BikePartManager::data().ClearCache();
    BikeLineupManager::data().ClearCache();
    SettingsManager::data().ClearCache();
    BoostLevelTracker::Instance().LevelEventCache.ClearCache();
    UIManager::ClearPopupCache();
    SpinManager::Instance().Reset();
    // Neither ListKeys nor SetDefaults sets this flag, so it is put back here.
    RaceState::PreGameTutorialSeen = false;
}
