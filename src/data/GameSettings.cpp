/*
 * Fills one shared settings object from the settings file and answers questions about the daily
 * spin's prizes. Each Describe pairs the keys of a section with its fields, and
 * GameSettings::Describe names the sections themselves. Prizes are drawn by weight from the
 * player's stored seed.
 */
#include "data/GameSettings.h"

#include "core/ServerTime.h"
#include "core/persistance/Settings.h"
#include "data/PlayerState.h"
#include "engine/Device.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"

// The object is made on the first call and never deleted, so it can still be used while other
// statics are destroyed. A failed load is logged, and the callers get the object as it stands
// then.
GameSettings& GameSettings::Instance() {
    static GameSettings* const instance = [] {
        auto* settings = new GameSettings;
        if (!qvt::core::persistance::LoadSettings("GameSettings", *settings))
            Log::Error("the game's settings are missing or have mistakes");
        // Can only switch the console on: a development build has it whatever the file says, other
        // builds keep the file's value.
        settings->DevConsoleEnabled |= Device::IsDevelopmentBuild;
        return settings;
    }();
    return *instance;
}

// Shares its generator with the bike parts, so a change there also changes the seeds of the spin.
int DailySpinRewardObject::GenerateNewSeed(int seed) { return BikePartRandomizer::GenerateNewSeed(seed); }

// Chances are weights and needn't add up to 100; the sum is what they are measured against.
static int TotalChance(const std::vector<DailySpinReward>& prizes) {
    int total = 0;
    for (const DailySpinReward& prize : prizes) total += prize.Chance;
    return total;
}

// Walks the list with a running sum until it reaches the drawn number. Chances of 50, 30 and 20
// give sums of 50, 80 and 100, so a 65 picks the second prize. Random is made anew from
// DailySpinSeed on each call, so asking again gives the same prize until the seed or the list
// changes. The result points into the settings and isn't the caller's to delete.
const DailySpinReward* DailySpinRewardObject::GetRandomDailySpinReward(bool premium) const {
    const auto& prizes = Prizes(premium);
    int drawn =
        Random(static_cast<std::uint32_t>(PlayerState::DailySpinSeed)).Next(0, TotalChance(prizes) + 1);
    int sum = 0;
    for (const DailySpinReward& prize : prizes) {
        sum += prize.Chance;
        if (sum >= drawn) return &prize;
    }
    Log::Error("no prize has the number " + ToText(drawn) + " of " + ToText(sum));
    return nullptr;
}

const DailySpinReward* DailySpinRewardObject::GetFirstDailySpinReward(bool premium) const {
    // The fourth entry of the list, so its place in the file matters; `at` throws
    // std::out_of_range if there are fewer than four.
    return &Prizes(premium).at(3);
}

float DailySpinRewardObject::GetChancePercentage(int chance, bool premium) const {
    // The casts keep the division from being done in whole numbers: a chance of 30 in a total of
    // 150 gives 20. The total must be above 0.
    return static_cast<float>(chance) / static_cast<float>(TotalChance(Prizes(premium))) * 100;
}

// The strings are the keys used for the settings; renaming a C++ field is harmless to the file as
// long as its string stays.
void DailySpinReward::Describe(Fields& fields) {
    fields("Type", Type);
    fields("Amount", Amount);
    fields("Chance", Chance);
    fields("Id", Id);
}

void DailySpinRewardObject::Describe(Fields& fields) {
    fields("Regular", Regular);
    fields("Premium", Premium);
}

void ChapterDefinition::Describe(Fields& fields) {
    fields("Name", Name);
    fields("LocationId", LocationId);
    fields("Background", Background);
    fields("TitleColor", TitleColor);
    fields("StarTextColor", StarTextColor);
    fields("ButtonPrefab", ButtonPrefab);
    fields("LevelSelectBackground", LevelSelectBackground);
}

void ChapterDefinitionObject::Describe(Fields& fields) { fields("Chapters", Chapters); }

void AchievementVisuals::Describe(Fields& fields) {
    fields("CoinSprite", CoinSprite);
    fields("ShieldSprite", ShieldSprite);
    fields("NitroSprite", NitroSprite);
    fields("ReviveSprite", ReviveSprite);
}

void DailyMissionSprite::Describe(Fields& fields) {
    fields("CoinSprite", CoinSprite);
    fields("ShieldSprite", ShieldSprite);
    fields("NitroSprite", NitroSprite);
    fields("ReviveSprite", ReviveSprite);
    fields("PrimaryTicketSprite", PrimaryTicketSprite);
    fields("AdvancedTicketSprite", AdvancedTicketSprite);
    fields("SinglePlayerSprite", SinglePlayerSprite);
    fields("MultiPlayerSprite", MultiPlayerSprite);
    fields("RankPlayerSprite", RankPlayerSprite);
    fields("FreeSpinSprite", FreeSpinSprite);
}

void UiSettings::Describe(Fields& fields) {
    fields("DefaultProfileImage", DefaultProfileImage);
    fields("DefaultOpponentImage", DefaultOpponentImage);
    fields("DefaultLeaderboardImage", DefaultLeaderboardImage);
}

// GameSettings uses the same key for the whole section, so the name occurs at two levels, one
// inside the other.
void NonDirtTagContainer::Describe(Fields& fields) { fields("NonDirtTags", NonDirtTags); }

void ProductDefinition::Describe(Fields& fields) {
    fields("Id", Id);
    fields("Type", Type);
    fields("ProductAmount", ProductAmount);
    fields("Price", Price);
    fields("Multiplier", Multiplier);
}

// Here too the key repeats that of the section, with the list one level below.
void ProductCatalogue::Describe(Fields& fields) { fields("Products", Products); }

void PurchaseData::Describe(Fields& fields) {
    fields("SpecialOfferDisplayTimeInSeconds", SpecialOfferDisplayTimeInSeconds);
    fields("TopSpeed", TopSpeed);
    fields("Acceleration", Acceleration);
    fields("Brakes", Brakes);
    fields("Jumps", Jumps);
    fields("Invincibility", Invincibility);
    fields("Nitro", Nitro);
    fields("Revive", Revive);
}

void DailyCheckInReward::Describe(Fields& fields) {
    fields("RewardType", RewardType);
    fields("RewardSprite", RewardSprite);
    fields("RewardAmount", RewardAmount);
    fields("Day", Day);
}

void DailyCheckInRewards::Describe(Fields& fields) {
    fields("MaxDays", MaxDays);
    fields("RewardList", RewardList);
}

void SubscriptionReward::Describe(Fields& fields) {
    fields("RewardType", RewardType);
    fields("RewardAmount", RewardAmount);
    fields("RewardSprite", RewardSprite);
    fields("Random", Random);
    fields("Type", Type);
}

void SubscriptionData::Describe(Fields& fields) {
    fields("SubscriptionBike", SubscriptionBike);
    fields("DailyRewards", DailyRewards);
    fields("WeeklyRewards", WeeklyRewards);
}

// The root of the description: a new section must be entered here as well as in the class, or it
// keeps its default values. DevConsoleEnabled is read here before Instance adds the development
// build's say.
void GameSettings::Describe(Fields& fields) {
    fields("DailySpinRewards", DailySpinRewards);
    fields("ChapterDefinitions", ChapterDefinitions);
    fields("AchievementVisuals", AchievementVisuals);
    fields("DailyMissionSprite", DailyMissionSprite);
    fields("UiSettings", UiSettings);
    fields("NonDirtTags", NonDirtTags);
    fields("Products", Products);
    fields("PurchaseData", PurchaseData);
    fields("BikePartRandomizer", BikePartRandomizer);
    fields("DailyCheckInRewards", DailyCheckInRewards);
    fields("SubscriptionData", SubscriptionData);
    fields("DevConsoleEnabled", DevConsoleEnabled);
}
