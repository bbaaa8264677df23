#pragma once

#include <map>
#include <memory>
#include <string>

#include "core/collections/OrderedList.h"
#include "data/BoostRecord.h"
#include "data/PlayerLevels.h"
#include "engine/base/DateTime.h"

class BikeRecord;

// What the player has reached and seen. The `DataManager` keeps it.
class PlayerState {
public:
    static inline int StarsTotal = 0;
    static inline int RecountStars = 0;
    static inline int CoinsInLastLevel = 0;

    // --- Tables ---
    static inline Data::OrderedList<int, PlayerXPLevelRecord> PlayerXPLevels;
    static inline Data::OrderedList<int, PlayerMultiplayerLevelRecord> PlayerMultiplayerLevels;
    static inline Data::OrderedList<std::string, BoostRecord> Boosts;
    static inline std::map<std::string, std::string>
        _singleSelectedBike;  // the bike of each level's best ride

    // --- Progress ---
    static inline int PlayerXP = 0;
    static inline int PlayerXPLevel = 0;
    static inline int RaceCount = 0;
    static inline int SPRaceCount = 0;
    static inline int MPRaceCount = 0;
    static inline int LastUnlockedChapter = 0;
    static inline int MaxMultiplayerLevelReached = 0;
    static inline int GarageShowCount = 0;
    static inline std::string SeenCompletionGratsAt;  // the last level, as its button id
    static inline std::string LastLevelButtonId = "200";

    // --- What the player has seen and taken ---
    static inline bool ShowedMultiplayerFreeCoins = false;
    static inline DateTime ShowedMultiplayerFreeCoinsTimeStamp;
    static inline bool ShowedWoFPointers = false;
    static inline bool FirstStore = true;
    static inline bool FreeCoinsReceived = false;
    static inline bool MultiplayerFreeCoinsReceived = false;
    static inline bool DailySpinSeen = false;
    static inline bool MultiplayerSeen = false;
    static inline bool RankModeSeen = false;
    static inline bool HasCheckedPopups = false;  // in this run
    static inline int ReviveTutorialSeen = 0;
    static inline int ShieldTutorialSeen = 0;
    static inline int NitroTutorialSeen = 0;
    static inline int RestartTipSeen = 0;
    static inline bool HasRatedUs = false;
    static inline int RateUsShowCount = 0;
    static inline int RateUsShowedAtSP = 0;
    static inline int RateUsShowedAtMP = 0;
    static inline bool AcceptedPrivacy = false;

    // --- Tickets and draws ---
    static inline int TicketsOwned = 0;
    static inline int FreeTicketsOwned = 0;
    static inline int DailySpinSeed = 0;
    static inline int SubscriptionSeed = 0;
    static inline int DailySpinMultiplier = 1;

    // --- This installation ---
    static inline DateTime FirstLaunchTimestamp;
    static inline DateTime LastCloseTimestamp;
    static inline DateTime LoginServerTime;  // of the last log-in to the game server; only noted
    static inline std::string Country;
    static inline bool FirstTimer = true;  // nothing had been saved before this run
    static inline bool SavingInProgress = false;
    static inline std::shared_ptr<BikeRecord> AdBikeWatched;  // to be saved next
};
