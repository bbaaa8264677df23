#pragma once

#include <map>
#include <memory>
#include <string>

#include "bike/GameReplay.h"
#include "core/collections/OrderedList.h"
#include "engine/base/Action.h"
#include "engine/base/DateTime.h"
#include "garage/BoostRecord.h"
#include "garage/PlayerLevels.h"

class BikeRecord;
enum class RaceType;

// Everything that the player has and has reached, and the file in which it is kept.
class DataManager {
public:
    using ReplayData = ::ReplayData;

    // --- Loading, saving, starting over ---
    static void Init() { LoadData(); }
    static void LoadData();
    static void SetDefaults();
    static void LoadJSON();  // throws if the file is damaged beyond its copy
    static void Flush();     // saves everything, once the game has started up and read what there was
    static void ResetAllPlayerInfo();

    // --- Coins and stars ---
    static int Coins() { return _coins; }
    static void SetCoins(int coins);  // what is earned counts for the achievement
    static int CoinsWOAchievement() { return _coins; }
    static void SetCoinsWOAchievement(int coins);
    static Signal<int> CoinEarnedEvent;  // with the new balance, just before it holds
    static int Stars() { return _stars; }
    static void SetStars(int stars);
    static int StarsToAnimate() { return _starsToAnimate; }
    static void SetStarsToAnimate(int stars) { _starsToAnimate = stars < 0 ? 0 : stars; }
    static void CompareStars();  // the levels' stars are what counts
    static int StarsTotal;
    static int RecountStars;
    static int CoinsInLastLevel;
    static int MPTypeUlock() { return _MPTypeUlock; }
    static void SetMPTypeUlock(int type) { _MPTypeUlock = type; }
    static bool ShowLanding() { return true; }

    // --- Rides ---
    static std::string AssemblePath(const std::string& fileName, bool singlePlayer);
    static std::string AssemblePath(const std::string& fileName, RaceType type);
    // `bytes` gets the ride as it is also sent to the server. A ride with a second life isn't kept.
    static bool SaveLevelBikeGhost(const std::string& gameName, const GameReplay& replay, std::string& bytes,
                                   RaceType gameType);
    static bool SaveRankBikeGhost(const std::string& gameName, const GameReplay& replay, std::string& bytes);
    static std::shared_ptr<ReplayData> LoadLevelBikeGhost();  // an empty ride if its file is damaged

    // --- Where things are kept ---
    static std::string GameDataFilePath();
    static std::string LevelCacheFilePath();
    static std::string BikeCacheFilePath();
    static std::string BikeUpgradesCacheFilePath();
    static std::string SettingsCacheFilePath();
    static std::string MultiEventCacheFilePath();
    static std::string PopupCacheFilePath();
    static std::string GiftBoxCacheFilePath();
    static std::string PromoCacheFilePath();
    static std::string BikePartFilePath();
    static constexpr const char* LevelFolder = "LevelsTarvo/";  // among the packed resources

    // --- Tables ---
    static Data::OrderedList<int, PlayerXPLevelRecord> PlayerXPLevels;
    static Data::OrderedList<int, PlayerMultiplayerLevelRecord> PlayerMultiplayerLevels;
    static Data::OrderedList<std::string, BoostRecord> Boosts;
    static std::map<std::string, std::string> _singleSelectedBike;  // the bike of each level's best ride

    // --- Progress ---
    static int PlayerXP;
    static int PlayerXPLevel;
    static int RaceCount;
    static int SPRaceCount;
    static int MPRaceCount;
    static int LastUnlockedChapter;
    static int MaxMultiplayerLevelReached;
    static int GarageShowCount;
    static std::string SeenCompletionGratsAt;  // the last level, as its button id
    static std::string LastLevelButtonId;

    // --- What the player has seen and taken ---
    static bool ShowedMultiplayerFreeCoins;
    static DateTime ShowedMultiplayerFreeCoinsTimeStamp;
    static bool ShowedWoFPointers;
    static bool FirstStore;
    static bool FreeCoinsReceived;
    static bool MultiplayerFreeCoinsReceived;
    static bool DailySpinSeen;
    static bool MultiplayerSeen;
    static bool RankModeSeen;
    static bool HasCheckedPopups;  // in this run
    static int ReviveTutorialSeen;
    static int ShieldTutorialSeen;
    static int NitroTutorialSeen;
    static int RestartTipSeen;
    static bool HasRatedUs;
    static int RateUsShowCount;
    static int RateUsShowedAtSP;
    static int RateUsShowedAtMP;
    static bool AcceptedPrivacy;

    // --- Tickets and draws ---
    static int TicketsOwned;
    static int FreeTicketsOwned;
    static int DailySpinSeed;
    static int SubscriptionSeed;
    static int DailySpinMultiplier;

    // --- This installation ---
    static DateTime FirstLaunchTimestamp;
    static DateTime LastCloseTimestamp;
    static std::string Country;
    static bool FirstTimer;  // nothing had been saved before this run
    static bool SavingInProgress;
    static std::shared_ptr<BikeRecord> AdBikeWatched;  // to be saved next

private:
    static void _Flush();

    static bool _hasLoaded;
    static int _coins;
    static int _stars;
    static int _starsToAnimate;
    static int _MPTypeUlock;
};
