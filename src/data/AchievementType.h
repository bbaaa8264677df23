#pragma once

#include <cstddef>

// What the player does is counted in so many ways. The save file and the table of achievements know them by
// these numbers.
enum class AchievementType {
    UpgradesMade,
    ChaptersCompleted,
    BikesOwned,
    StarsCollected,
    OneBikeUpgradedToMax,
    AllBikesUpgradedToMax,
    CoinsCollected,
    TrophiesEarned,
    MultiplayerRacesWon,
    MultiplayerRacesParticipated,
    BoostersUsed,
    DailyWheelSpun,
    DrownedTimes,
    FliedMinutes,
    BackflipsMade,
    FrontflipsMade,
    Crashed,
    UnlockMultiplayer,
};
constexpr std::size_t AchievementTypeCount = 18;
