/*
 * Declares the plain records that the settings are read into, with GameSettings at the top holding
 * one of each section. Every record lists its own fields in a Describe method, so a section is
 * described by the records it is made of. Fields start with defaults, and pictures start as empty
 * references. The daily spin is the part with logic of its own: it picks from its lists and hands
 * out pointers into them.
 */
#pragma once

#include <string>
#include <vector>

#include "data/BikePartRandomizer.h"
#include "data/ProductType.h"
#include "engine/base/Color.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Fields.h"

// What of the game's balance and looks is set in one file, GameSettings.json.

class WoFRewardTypes {
public:
    // The values are numbered from 0 for COIN to 4 for Part; a new one put in the middle would
    // shift those after it.
    enum class Reward { COIN, Nitro, Revive, Shield, Part };
};

// One prize of the daily spin. Chance is a weight within its own list, so raising one prize's
// chance lowers the odds of the others there.
struct DailySpinReward {
    WoFRewardTypes::Reward Type = WoFRewardTypes::Reward::COIN;
    int Amount = 0;
    int Chance = 0;
    int Id = 0;

    void Describe(Fields& fields);
};

// The regular and the premium prizes are separate lists with separate totals. Their order matters,
// as the first spin's prize is found by its place.
struct DailySpinRewardObject {
    std::vector<DailySpinReward> Regular;
    std::vector<DailySpinReward> Premium;

    // Returns a reference and not a copy, because the drawing methods return pointers to its
    // elements. Those pointers hold only while the lists stay unchanged.
    const std::vector<DailySpinReward>& Prizes(bool premium) const { return premium ? Premium : Regular; }
    // By the player's seed; none if there are no prizes.
    const DailySpinReward* GetRandomDailySpinReward(bool premium) const;
    const DailySpinReward* GetFirstDailySpinReward(bool premium) const;  // the same for every player
    // Takes a prize's weight, not its place in the list, and gives its share from 0 to 100.
    // `premium` must name the list that the prize comes from.
    float GetChancePercentage(int chance, bool premium) const;

    void Describe(Fields& fields);
    static int GenerateNewSeed(int seed = 0);  // from 1 to 9999
};

struct ChapterDefinition {
    std::string Name;
    int LocationId = 0;
    Ref<Sprite> Background;
    Color TitleColor;
    Color StarTextColor;
    std::string ButtonPrefab;  // a template
    Ref<Sprite> LevelSelectBackground;

    void Describe(Fields& fields);
};

struct ChapterDefinitionObject {
    std::vector<ChapterDefinition> Chapters;

    void Describe(Fields& fields);
};

struct AchievementVisuals {
    Ref<Sprite> CoinSprite;
    Ref<Sprite> ShieldSprite;
    Ref<Sprite> NitroSprite;
    Ref<Sprite> ReviveSprite;

    void Describe(Fields& fields);
};

struct DailyMissionSprite {
    Ref<Sprite> CoinSprite;
    Ref<Sprite> ShieldSprite;
    Ref<Sprite> NitroSprite;
    Ref<Sprite> ReviveSprite;
    Ref<Sprite> PrimaryTicketSprite;
    Ref<Sprite> AdvancedTicketSprite;
    Ref<Sprite> SinglePlayerSprite;
    Ref<Sprite> MultiPlayerSprite;
    Ref<Sprite> RankPlayerSprite;
    Ref<Sprite> FreeSpinSprite;

    void Describe(Fields& fields);
};

// Shown while a player's picture isn't known.
struct UiSettings {
    Ref<Sprite> DefaultProfileImage;
    Ref<Sprite> DefaultOpponentImage;
    Ref<Sprite> DefaultLeaderboardImage;

    void Describe(Fields& fields);
};

// Surfaces that don't dirty the bike.
struct NonDirtTagContainer {
    std::vector<std::string> NonDirtTags;

    void Describe(Fields& fields);
};

// What can be bought for money, in the order shown.
struct ProductDefinition {
    std::string Id;
    ProductType Type = ProductType::Special;
    int ProductAmount = 0;
    // Kept as text, unlike the amount, so it would have to be parsed before any arithmetic.
    std::string Price;
    float Multiplier = 1;

    void Describe(Fields& fields);
};

struct ProductCatalogue {
    std::vector<ProductDefinition> Products;

    void Describe(Fields& fields);
};

// Declaring the enum is enough to pass it by value, which spares this header the include of its
// definition.
enum class ShopItemType;

struct PurchaseData {
    // None for coins. `extraData` is the place of a bike in the catalogue.
    Ref<Sprite> GetIcon(ShopItemType type, int extraData) const;

    int SpecialOfferDisplayTimeInSeconds = 0;
    Ref<Sprite> TopSpeed;
    Ref<Sprite> Acceleration;
    Ref<Sprite> Brakes;
    Ref<Sprite> Jumps;
    Ref<Sprite> Invincibility;
    Ref<Sprite> Nitro;
    Ref<Sprite> Revive;

    void Describe(Fields& fields);
};

struct DailyCheckInReward {
    // A plain number and not a WoFRewardTypes::Reward, so the compiler won't catch a mix-up of the
    // two.
    int RewardType = 0;
    Ref<Sprite> RewardSprite;
    int RewardAmount = 0;
    int Day = 0;

    void Describe(Fields& fields);
};

struct DailyCheckInRewards {
    // Set apart from the length of RewardList: adding a reward to the list doesn't raise it.
    int MaxDays = 0;
    std::vector<DailyCheckInReward> RewardList;

    void Describe(Fields& fields);
};

struct SubscriptionReward {
    int RewardType = 0;
    int RewardAmount = 0;
    Ref<Sprite> RewardSprite;
    // Inside this struct the name means the flag and hides a class named Random.
    bool Random = false;
    int Type = 0;

    void Describe(Fields& fields);
};

struct SubscriptionData {
    int SubscriptionBike = 0;  // its id
    std::vector<SubscriptionReward> DailyRewards;
    std::vector<SubscriptionReward> WeeklyRewards;

    void Describe(Fields& fields);
};

// Some sections have the name of their type. The leading :: is needed there, since inside the
// class the plain name means the member.
class GameSettings {
public:
    static GameSettings& Instance();  // read when it is first asked for

    void Describe(Fields& fields);

    ::DailySpinRewardObject DailySpinRewards;
    ChapterDefinitionObject ChapterDefinitions;
    ::AchievementVisuals AchievementVisuals;
    ::DailyMissionSprite DailyMissionSprite;
    ::UiSettings UiSettings;
    NonDirtTagContainer NonDirtTags;
    ::PurchaseData PurchaseData;
    ::BikePartRandomizer BikePartRandomizer;
    ::DailyCheckInRewards DailyCheckInRewards;
    ::SubscriptionData SubscriptionData;
    ProductCatalogue Products;
    // Instance turns this on in development builds after the file is read.
    bool DevConsoleEnabled = false;
};
