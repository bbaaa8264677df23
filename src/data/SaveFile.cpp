// The file with the player's progress: what of it is written where, and how it is read back.

#include <nlohmann/json.hpp>
#include <stdexcept>

#include "ads/AdService.h"
#include "analytics/TAManager.h"
#include "app/ServerTime.h"
#include "app/SettingsData.h"
#include "app/Startup.h"
#include "core/extensions/DateTimeExtensions.h"
#include "core/serialization/JsonDataExtensions.h"
#include "data/BikeData.h"
#include "data/BikePartData.h"
#include "data/DataManager.h"
#include "data/LevelData.h"
#include "data/RecordFile.h"
#include "engine/Device.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "garage/BoostManager.h"
#include "native/SDKManager.h"
#include "online/MultiplayerManager.h"
#include "online/RankManager.h"
#include "rewards/AchievementData.h"
#include "rewards/TimedRewards.h"
#include "screens/NotificationCache.h"

namespace {

namespace Dates = qvt::core::extensions::DateTimeExtensions;

// --- Forms of values ---

std::string UnixText(const DateTime& date) { return ToText(static_cast<long long>(date.ToUnix())); }

// All dates here come from the server's clock, which is UTC.
DateTime ReadDate(const JsonNode& node, const DateTime& fallback) {
    // Text that is no date gives the fallback, so each caller decides what a damaged or absent
    // date means.
    auto date = DateTime::Parse(node.AsText());
    return date ? date->As(DateKind::Utc) : fallback;
}

DateTime ReadUnix(const JsonNode& node, const DateTime& fallback) {
    // Counterpart of UnixText, which writes whole seconds as text. Only a missing node gives the
    // fallback.
    return node ? DateTime::FromUnix(node.AsLong()) : fallback;
}

template <class T>
std::string MapText(const std::map<std::string, T>& map) {
    // The result is JSON printed as text. It goes into the save file as one string and not as a
    // nested object, which is why ReadMap has to parse it a second time.
    return nlohmann::json(map).dump();
}

template <class T>
void ReadMap(const JsonNode& node, std::map<std::string, T>& map) {
    if (!node) return;
    try {
        // The map is assigned only after parsing and conversion have both succeeded, so a damaged
        // table leaves it as it was. A missing node does the same through the return above.
        map = nlohmann::json::parse(node.AsText()).get<std::map<std::string, T>>();
    } catch (const nlohmann::json::exception& error) {
        // All that comes after it in the file still counts.
        Log::Error(std::string("a table in the save file is damaged: ") + error.what());
    }
}

// A count of 1 or less is read as 0, so a tutorial seen once starts from 0 again after loading,
// while 2 and more are kept.
int TutorialCount(const JsonNode& node) { return node.AsInt() <= 1 ? 0 : node.AsInt(); }

// --- Writing ---

JsonNode WriteBoosts() {
    JsonNode boosts = JsonNode::List();
    for (const auto& [codename, boost] : DataManager::Boosts) {
        JsonNode node;
        // The boosts are written as a list, so each one carries its codename: ReadBoosts finds it
        // by that and not by its place.
        node.Set("codename", codename);
        node.Set("Number", boost.Number);
        node.Set("Discovered", boost.Discovered);
        node.Set("FarmingTimestamp", boost.FarmingTimestamp.Format());
        boosts.Add(std::move(node));
    }
    return boosts;
}

// The keys are the file's format and must match those in the Read functions letter by letter. That
// holds for odd spellings such as MPTypeUlock and MPPartsRecieved too: with a key changed on one
// side only, the saved value is no longer found.
void WriteProfile(JsonNode& info) {
    auto bike = BikeLineupManager::data().GetSelected();
    info.Set("boosts", WriteBoosts());
    // The -1 stands for no selected bike; ReadChoices checks for a negative number before it looks
    // up an ID.
    info.Set("SelectedBike", bike ? bike->ID() : -1);
    info.Set("MPTypeUlock", DataManager::MPTypeUlock());
    info.Set("ChangedName", MultiplayerManager::ChangedName);
    info.Set("LastAskedName", MultiplayerManager::LastAskedForName);
    info.Set("PlayerID", MultiplayerManager::PlayerID);
    info.Set("LastSelectedButtonID", LevelLineupManager::data().LastSelectedButtonID());
    info.Set("Stars", DataManager::Stars());
    info.Set("Coins", DataManager::Coins());
    info.Set("WinsInARow", MultiplayerManager::NumWinsInARow());
    info.Set("PlayerXP", DataManager::PlayerXP);
    info.Set("PlayerXPLevel", DataManager::PlayerXPLevel);
    info.Set("FirstStore", DataManager::FirstStore);
    info.Set("FreeCoinsReceived", DataManager::FreeCoinsReceived);
    info.Set("MultiplayerFreeCoinsReceived", DataManager::MultiplayerFreeCoinsReceived);
    info.Set("ShowedMultiplayerFreeCoins", DataManager::ShowedMultiplayerFreeCoins);
    info.Set("ShowedWoFPointers", DataManager::ShowedWoFPointers);
    info.Set("ShowedMultiplayerFreeCoinsTimeStamp",
             DataManager::ShowedMultiplayerFreeCoinsTimeStamp.Format());
    info.Set("LaunchTimeStamp", DataManager::FirstLaunchTimestamp.Format());
    // Written as Unix seconds, unlike the formatted dates around it, so it has to be read with
    // ReadUnix and not with ReadDate.
    info.Set("CloseTimeStamp", UnixText(DataManager::LastCloseTimestamp));
    info.Set("SeenCompletionGrats", DataManager::SeenCompletionGratsAt);
    info.Set("LastUnlockedChapter", DataManager::LastUnlockedChapter);
    info.Set("DailySpinSeed", DataManager::DailySpinSeed);
    info.Set("TicketsOwned", DataManager::TicketsOwned);
    info.Set("FreeTicketsOwned", DataManager::FreeTicketsOwned);
    info.Set("SubscriptionSeed", DataManager::SubscriptionSeed);
    info.Set("HasRatedUs", DataManager::HasRatedUs);
    info.Set("RateUsShowCount", DataManager::RateUsShowCount);
    info.Set("MaxMultiplayerLevelReached", DataManager::MaxMultiplayerLevelReached);
    info.Set("GarageShowCount", DataManager::GarageShowCount);
    info.Set("FacebookShareCount", ShareManager::FacebookShareCount);
    info.Set("AcceptedPrivacy", DataManager::AcceptedPrivacy);
    info.Set("ReviveTutSeen", DataManager::ReviveTutorialSeen);
    info.Set("ShieldTutSeen", DataManager::ShieldTutorialSeen);
    info.Set("NitroTutSeen", DataManager::NitroTutorialSeen);
    info.Set("RestartTipSeen", DataManager::RestartTipSeen);
    // Stored as the upgrade type and the bike's id with a comma between them: type 2 for bike 5
    // becomes "2,5". Without a bonus the key is left out, and ReadPartBonus then leaves the bonus
    // alone.
    if (const auto& bonus = MultiplayerManager::UpgradePartBonus)
        info.Set("MPPartBonus",
                 ToText(static_cast<int>(bonus->Part.UpgradeType)) + "," + ToText(bonus->Part.BikeId));
    info.Set("MPPartTimeout", MultiplayerManager::UpgradePartsValidUntil.Format());
    info.Set("MPPartsRecieved", MultiplayerManager::UpgradePartsRecieved);
    info.Set("country", DataManager::Country);
}

// Collects the whole state in one tree without touching the disk. The profile goes under "info";
// counters and the sections that other classes serialize themselves lie beside it at the top
// level.
JsonNode WriteAll() {
    SDKManager& sdk = SDKManager::Instance();
    SpinManager& spins = SpinManager::Instance();
    DailyMissionData& missions = DailyMissionData::Instance();
    JsonNode file;
    WriteProfile(file.Child("info"));
    file.Set("InterstitialAdCount", sdk.InterstitialAdCount);
    file.Set("RewardedAdCount", sdk.RewardedAdCount);
    file.Set("LastDay", UnixText(sdk.LastDay));
    file.Set("RaceCount", DataManager::RaceCount);
    file.Set("SPRaceCount", DataManager::SPRaceCount);
    file.Set("MPRaceCount", DataManager::MPRaceCount);
    file.Set("achievements", AchievementService::Serialize());
    file.Set("notifications", NotificationCache::Serialize());
    file.Set("chests", RewardChestManager::Serialize());
    file.Set("LoginData", TAManager::Instance().LoginEvents.Serialize());
    file.Set("PartUsage", TAManager::Instance().ItemEvents.Serialize());
    file.Set("specialOfferData", SpecialOfferManager::Serialize());
    file.Set("subscriptions", SubscriptionService::Instance().Serialize());
    // Not the same as the "boosts" inside "info": that list holds number, discovery and farming
    // time of each boost, this section holds what BoostManager saves of its own.
    file.Set("boosts", BoostManager::Save());
    file.Set("ads", AdService::Instance().Serialize());
    file.Set("dailyCheckIn", DailyCheckInManager::Instance().Serialize());
    file.Set("dailySeen", DataManager::DailySpinSeen);
    file.Set("multiplayerSeen", DataManager::MultiplayerSeen);
    file.Set("RankModeSeen", DataManager::RankModeSeen);
    file.Set("rateUsLevelCount", DataManager::RateUsShowedAtSP);
    file.Set("rateUsWinCount", DataManager::RateUsShowedAtMP);
    file.Set("firstDailySpin", spins.firstDailySpin);
    file.Set("firstPremiumSpin", spins.firstPremiumSpin);
    // Left out when empty; ReadMap then finds no node and doesn't change the map.
    if (!DataManager::_singleSelectedBike.empty())
        file.Set("singleBikes", MapText(DataManager::_singleSelectedBike));
    file.Set("rankManager", RankManager::Serialize());
    file.Set("rankRewardMgr", RankRewardManager::Serialize());
    file.Set("LastSunday", RankRewardManager::lastSunday.Format());
    file.Set("LastRefresh", RankRewardManager::LastRefreshTime.Format());
    // Despite its key this holds everything that DailyMissionData serializes itself. Progress and
    // reward status follow under keys of their own.
    file.Set("DailyMissionRefreshTime", missions.Serialize());
    file.Set("FreeTickesDaily", spins.FreeTickesDaily);
    file.Set("DailyMissionProgress", MapText(missions.taskProgress));
    file.Set("DailyMissionRewardStatus", MapText(missions.getReward));
    return file;
}

// --- Reading ---

void ReadBoosts(const JsonNode& boosts) {
    // DataManager::Boosts must be filled before this runs, because only boosts already in the
    // table take values. An unknown codename is skipped, and since WriteBoosts goes by the table,
    // it is gone from the file after the next save. A boost that the file doesn't list keeps the
    // values it has.
    for (int i = 0; i < boosts.Count(); ++i) {
        const JsonNode& node = boosts[i];
        const std::string& codename = node["codename"].AsText();
        if (!DataManager::Boosts.ContainsKey(codename)) continue;
        BoostRecord& boost = DataManager::Boosts[codename];
        boost.Number = node["Number"].AsInt();
        boost.Discovered = node["Discovered"].AsBool();
        boost.FarmingTimestamp = ReadDate(node["FarmingTimestamp"], {});
    }
}

void ReadChoices(const JsonNode& info) {
    if (const JsonNode& bike = info["SelectedBike"]) {
        // A negative number is what WriteProfile stores when no bike was selected, so it gets a
        // default selection instead of a search by ID. If the key is missing, the selection stays
        // as it is.
        if (bike.AsInt() < 0) {
            BikeLineupManager::data().SetSelected(1);
        } else {
            BikeLineupManager::data().SetSelectedByID(bike.AsInt());
        }
    }
    // The checks with Has keep the value in memory when the file lacks the key. Without them a
    // missing key would overwrite it with the result of reading an empty node.
    if (info.Has("ChangedName")) MultiplayerManager::ChangedName = info["ChangedName"].AsInt();
    if (info.Has("LastAskedName")) MultiplayerManager::LastAskedForName = info["LastAskedName"].AsText();
    if (info.Has("PlayerID")) MultiplayerManager::PlayerID = info["PlayerID"].AsText();
    if (info.Has("MPTypeUlock")) DataManager::SetMPTypeUlock(info["MPTypeUlock"].AsInt());
    if (info.Has("LastSelectedButtonID"))
        LevelLineupManager::data().SetLastSelectedButtonID(info["LastSelectedButtonID"].AsText());
    if (info.Has("WinsInARow")) MultiplayerManager::SetWinsInARow(info["WinsInARow"].AsInt());
}

void ReadProgress(const JsonNode& info) {
    // These coins were earned before the save, so they are set without going through the
    // achievement.
    DataManager::SetCoinsWOAchievement(info["Coins"].AsInt());
    DataManager::PlayerXP = info["PlayerXP"].AsInt();
    DataManager::PlayerXPLevel = info["PlayerXPLevel"].AsInt();
    // True when the key is missing, as in a new player's state. The other flags here are read
    // straight from their node, so a new flag that should start as true needs this form.
    DataManager::FirstStore = !info.Has("FirstStore") || info["FirstStore"].AsBool();
    DataManager::FreeCoinsReceived = info["FreeCoinsReceived"].AsBool();
    DataManager::MultiplayerFreeCoinsReceived = info["MultiplayerFreeCoinsReceived"].AsBool();
    DataManager::ShowedMultiplayerFreeCoins = info["ShowedMultiplayerFreeCoins"].AsBool();
    DataManager::ShowedWoFPointers = info["ShowedWoFPointers"].AsBool();
    DataManager::SeenCompletionGratsAt = info["SeenCompletionGrats"].AsText();
    DataManager::LastUnlockedChapter = info["LastUnlockedChapter"].AsInt();
    DataManager::DailySpinSeed = info["DailySpinSeed"].AsInt();
    DataManager::TicketsOwned = info["TicketsOwned"].AsInt();
    DataManager::FreeTicketsOwned = info["FreeTicketsOwned"].AsInt();
    DataManager::SubscriptionSeed = info["SubscriptionSeed"].AsInt();
}

void ReadTimes(const JsonNode& info) {
    // Asked once, so that all fallbacks below start from the same moment.
    DateTime now = ServerTime::Now();
    DataManager::ShowedMultiplayerFreeCoinsTimeStamp =
        ReadDate(info["ShowedMultiplayerFreeCoinsTimeStamp"], {});
    DataManager::FirstLaunchTimestamp = ReadDate(info["LaunchTimeStamp"], now);
    DataManager::LastCloseTimestamp = ReadUnix(info["CloseTimeStamp"], now);
    // If the date is missing or unreadable, the time limit becomes two days from this load.
    MultiplayerManager::UpgradePartsValidUntil = ReadDate(info["MPPartTimeout"], now + TimeSpan::Days(2));
}

void ReadWhatWasSeen(const JsonNode& info) {
    // Guarded, unlike the values below it: a file without the key doesn't change an acceptance
    // already in memory.
    if (info.Has("AcceptedPrivacy")) DataManager::AcceptedPrivacy = info["AcceptedPrivacy"].AsBool();
    DataManager::ReviveTutorialSeen = TutorialCount(info["ReviveTutSeen"]);
    DataManager::ShieldTutorialSeen = TutorialCount(info["ShieldTutSeen"]);
    DataManager::NitroTutorialSeen = TutorialCount(info["NitroTutSeen"]);
    // Read as it stands; only the three tutorial counts above go through TutorialCount.
    DataManager::RestartTipSeen = info["RestartTipSeen"].AsInt();
    DataManager::HasRatedUs = info["HasRatedUs"].AsBool();
    DataManager::RateUsShowCount = info["RateUsShowCount"].AsInt();
    DataManager::MaxMultiplayerLevelReached = info["MaxMultiplayerLevelReached"].AsInt();
    DataManager::GarageShowCount = info["GarageShowCount"].AsInt();
    ShareManager::FacebookShareCount = info["FacebookShareCount"].AsInt();
}

void ReadPartBonus(const JsonNode& info) {
    if (info.Has("MPPartBonus")) {
        std::vector<std::string> part = Split(info["MPPartBonus"].AsText(), ",");
        // Anything but exactly two pieces is ignored and leaves the bonus as it was. "2,5" asks
        // for the part of type 2 for bike 5; a piece that is no number is looked up as -1.
        if (part.size() == 2)
            MultiplayerManager::UpgradePartBonus = BikePartManager::data().GetPartRecord(
                ParseInt(part[0]).value_or(-1), ParseInt(part[1]).value_or(-1));
    }
    if (info.Has("MPPartsRecieved"))
        MultiplayerManager::UpgradePartsRecieved = info["MPPartsRecieved"].AsInt();
}

void ReadSections(const JsonNode& file) {
    // Calls the given function only if the file has the section, so the class concerned otherwise
    // keeps its present state.
    auto read = [&](const char* name, auto deserialize) {
        if (const JsonNode& section = file[name]) deserialize(section);
    };
    read("achievements", [](const JsonNode& section) { AchievementService::Load(section); });
    read("notifications", [](const JsonNode& section) { NotificationCache::Deserialize(section); });
    // Chests, ads and the daily check-in are called even if their section is missing, so their
    // Deserialize must cope with an empty node. Moving them into the helper above would skip that
    // call.
    RewardChestManager::Deserialize(file["chests"]);
    AdService::Instance().Deserialize(file["ads"]);
    DailyCheckInManager::Instance().Deserialize(file["dailyCheckIn"]);
    read("LoginData",
         [](const JsonNode& section) { TAManager::Instance().LoginEvents.Deserialize(section); });
    read("PartUsage", [](const JsonNode& section) { TAManager::Instance().ItemEvents.Deserialize(section); });
    read("specialOfferData", [](const JsonNode& section) { SpecialOfferManager::Deserialize(section); });
    read("subscriptions",
         [](const JsonNode& section) { SubscriptionService::Instance().Deserialize(section); });
    // The section at the top level; the list of the same name inside "info" has been handled by
    // ReadBoosts.
    read("boosts", [](const JsonNode& section) { BoostManager::Load(section); });
}

void ReadSeasons(const JsonNode& file) {
    SpinManager& spins = SpinManager::Instance();
    DailyMissionData& missions = DailyMissionData::Instance();
    spins.firstDailySpin = file["firstDailySpin"].AsBool();
    spins.firstPremiumSpin = file["firstPremiumSpin"].AsBool();
    spins.FreeTickesDaily = file["FreeTickesDaily"].AsInt();
    ReadMap(file["singleBikes"], DataManager::_singleSelectedBike);
    if (const JsonNode& section = file["rankManager"]) RankManager::Deserialize(section);
    if (const JsonNode& section = file["rankRewardMgr"]) RankRewardManager::Deserialize(section);
    // Without a readable date, both this and the last refresh count as having happened now, by the
    // server's clock.
    RankRewardManager::lastSunday = ReadDate(file["LastSunday"], ServerTime::Now());
    RankRewardManager::LastRefreshTime = ReadDate(file["LastRefresh"], ServerTime::Now());
    // Lets the mission data restore itself first; the two tables read below then replace progress
    // and reward status where the file has them.
    if (const JsonNode& section = file["DailyMissionRefreshTime"]) missions.Deserialize(section);
    ReadMap(file["DailyMissionProgress"], missions.taskProgress);
    ReadMap(file["DailyMissionRewardStatus"], missions.getReward);
}

}  // namespace

void DataManager::Flush() {
    // Saving before start-up and loading are done could replace the player's progress with initial
    // values. The last condition turns away a call that comes while a save is still running.
    if (!Startup::Initialized || !_hasLoaded || SavingInProgress) return;
    SavingInProgress = true;
    try {
        _Flush();
    } catch (...) {
        // The flag must be cleared before the error goes on, or each later Flush would return at
        // once and nothing more would be saved.
        SavingInProgress = false;
        throw;
    }
    SavingInProgress = false;
    // Reached only if all files were written: an error above leaves the preferences unsaved by
    // this call.
    Preferences::Save();
}

// Has no guards of its own, so it relies on Flush for them. The managers save their data first and
// the main file comes last; an error in one of them keeps those after it from being written.
void DataManager::_Flush() {
    LevelLineupManager::data().Save();
    BikeLineupManager::data().Save();
    BikePartManager::data().Save();
    SettingsManager::data().Save();
    BoostLevelTracker::Instance().LevelEventCache.Save();
    // WriteAll finishes the whole tree before Write is called, so an error while collecting the
    // data leaves the file on disk untouched.
    RecordFile::Write(GameDataFilePath(), WriteAll());
}

void DataManager::LoadJSON() {
    if (!Files::Exists(GameDataFilePath())) {
        // The Latvian message says that there is no gamedata.qelo file and that nothing is read.
        if (Device::IsDebugBuild) Log::Info("Nav gamedata.qelo faila, nelasam!");
        // Leaves an empty file behind and skips the managers' Load calls below as well. FirstTimer
        // stays true, since nothing was loaded.
        Files::Write(GameDataFilePath(), "");
        return;
    }
    // Throws for a damaged file without a good copy. That happens before any value is assigned, so
    // the state in memory is still whole.
    JsonNode file = RecordFile::Read(GameDataFilePath());
    if (!file) return;

    SDKManager& sdk = SDKManager::Instance();
    RaceCount = file["RaceCount"].AsInt();
    sdk.InterstitialAdCount = file["InterstitialAdCount"].AsInt();
    sdk.RewardedAdCount = file["RewardedAdCount"].AsInt();
    sdk.LastDay = ReadUnix(file["LastDay"], {});
    // This and the next count keep their present value if the file has no such key, while
    // RaceCount above is always overwritten.
    if (file.Has("SPRaceCount")) SPRaceCount = file["SPRaceCount"].AsInt();
    if (file.Has("MPRaceCount")) MPRaceCount = file["MPRaceCount"].AsInt();

    const JsonNode& info = file["info"];
    ReadBoosts(info["boosts"]);
    ReadChoices(info);
    // Set directly in the member, as the number is only being restored and not earned.
    _stars = info["Stars"].AsInt();
    ReadProgress(info);
    DailySpinSeen = file["dailySeen"].AsBool();
    MultiplayerSeen = file["multiplayerSeen"].AsBool();
    RankModeSeen = file["RankModeSeen"].AsBool();
    RateUsShowedAtSP = file["rateUsLevelCount"].AsInt();
    RateUsShowedAtMP = file["rateUsWinCount"].AsInt();
    ReadTimes(info);
    ReadWhatWasSeen(info);
    ReadPartBonus(info);
    ReadSections(file);
    Country = info["country"].AsText();
    ReadSeasons(file);

    // These keep their data apart from the tree read above and mirror the Save calls in _Flush. A
    // manager added to one of the two places needs its counterpart in the other.
    LevelLineupManager::data().Load();
    GiftBoxUsageRecord::LoadAll();
    BikeLineupManager::data().Load();
    BikePartManager::data().Load();
    SettingsManager::data().Load();
    BoostLevelTracker::Instance().LevelEventCache.Load();
    // Comes last, so it is cleared only after a complete load; an early return or an error leaves
    // it as it was.
    FirstTimer = false;
}
