/*
 * Holds the player's progress as two arrays, the amount counted and the stage reached, both
 * indexed by achievement type. Increment adds to an amount and tells the listeners, which then
 * read the new state back from the shared instance. AchievementService links the two arrays to the
 * save record.
 */
#pragma once

#include <array>
#include <vector>

#include "core/SingletonInstance.h"
#include "core/serialization/RecordKeys.h"
#include "engine/scene/EnumNames.h"

// The values serve as indexes into Stages, Amounts and EnumNames, and the arrays are saved in this
// order. A value put in the middle would shift the saved counts of those after it.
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
// Must be one more than the last value, UnlockMultiplayer, which is 17. It sizes both arrays.
constexpr std::size_t AchievementTypeCount = 18;
// In the same order as the enum, because CollectReward picks a name by the number of its type.
template <>
inline constexpr std::string_view EnumNames<AchievementType>[] = {"UpgradesMade",
                                                                  "ChaptersCompleted",
                                                                  "BikesOwned",
                                                                  "StarsCollected",
                                                                  "OneBikeUpgradedToMax",
                                                                  "AllBikesUpgradedToMax",
                                                                  "CoinsCollected",
                                                                  "TrophiesEarned",
                                                                  "MultiplayerRacesWon",
                                                                  "MultiplayerRacesParticipated",
                                                                  "BoostersUsed",
                                                                  "DailyWheelSpun",
                                                                  "DrownedTimes",
                                                                  "FliedMinutes",
                                                                  "BackflipsMade",
                                                                  "FrontflipsMade",
                                                                  "Crashed",
                                                                  "UnlockMultiplayer"};

class IAchievementDataCallback {
public:
    virtual ~IAchievementDataCallback() = default;
    // Called during the telling, after the amount has been added. A listener may remove itself
    // from within.
    virtual void Incremented(AchievementType type) = 0;
};

// What the player has done, counted for each kind of achievement.
class AchievementData : public SingletonInstance<AchievementData> {
public:
    // The amount is a double so that fractions such as parts of a minute add up.
    void Increment(AchievementType type, double amount);
    // The type is used as an index without a check, so it must be one of the values of the enum.
    double CurrentAmount(AchievementType type) const { return Amounts[static_cast<std::size_t>(type)]; }
    int CurrentStage(AchievementType type) const { return Stages[static_cast<std::size_t>(type)]; }
    // Sets the progress to zero but keeps the listeners, and doesn't tell them.
    void ClearCache();

    // Told last to first, since one may leave while it is told.
    void AddListener(Ref<IAchievementDataCallback> listener);
    // Does nothing for one that isn't in the list.
    void RemoveListener(Ref<IAchievementDataCallback> listener);

    void CheckStoredNotifications() {}

    // Starts at 0, which is also the index of the first goal.
    std::array<int, AchievementTypeCount> Stages{};
    std::array<double, AchievementTypeCount> Amounts{};

private:
    // Holds no duplicates, as AddListener looks before it adds.
    std::vector<Ref<IAchievementDataCallback>> _listeners;
};

// Their section of the save file.
class AchievementService {
public:
    static void ListKeys(RecordKeys& keys);
};
