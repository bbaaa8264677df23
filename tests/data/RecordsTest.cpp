/*
 * Checks the rules of the game's records: stars for a time, opening levels and bikes, and the
 * drawing of bike parts. The records are reached through shared instances, so the Records fixture
 * sets the defaults before each test and the tests then change the data in place. Goals and counts
 * are mostly read from the game's own data and not repeated here, so tuning them doesn't break the
 * tests, though a few level and bike numbers are fixed.
 */
#include <gtest/gtest.h>
#include <unistd.h>

#include <map>
#include <set>

#include "data/BikeData.h"
#include "data/BikePartData.h"
#include "data/DataManager.h"
#include "data/GameSettings.h"
#include "data/LevelData.h"
#include "data/Localization.h"
#include "engine/base/Text.h"
#include "engine/resources/Resources.h"
#include "engine/storage/Files.h"

namespace {

class Records : public testing::Test {
protected:
    // The folder is set first so that nothing lands in the player's real one; the process id keeps
    // parallel runs apart.
    void SetUp() override {
        Files::SetFolder(testing::TempDir() + "dirtwing-" + ToText(static_cast<int>(getpid())));
        Localization::Instance().Initialize();
        DataManager::SetDefaults();
    }
    void TearDown() override { Files::DeleteFolder(Files::Folder()); }
};

TEST_F(Records, RateATimeByTheHundredth) {
    LevelRecord level;
    EXPECT_EQ(level.StarsEarned(0, 999), 3);  // without pars every time will do
    level.LevelStars.SetTime(3, "00:30:00");
    level.LevelStars.SetTime(2, "01:40:00");  // minutes don't count
    level.LevelStars.SetTime(1, "00:50:00");
    // Times are rounded to hundredths before they are compared with the pars of 30, 40 and 50
    // seconds: 30.004 becomes 30.00 and keeps three stars, 30.006 becomes 30.01 and gets two.
    constexpr std::pair<float, int> times[] = {{29.995f, 3}, {30.004f, 3}, {30.006f, 2}, {40, 2},
                                               {45, 1},      {50.004f, 1}, {50.006f, 0}};
    for (auto [time, stars] : times) EXPECT_EQ(level.StarsEarned(0, time), stars) << time;
    EXPECT_EQ(LevelStars::TimeFromString("12.5"), -1);

    // 1.0625 is exact in binary and lies halfway between two thousandths; the even one, 1.062, is
    // wanted. Reaching that time again is no record, and neither is 0, although it is lower.
    level.SetNewBestTime(1.0625f);
    EXPECT_FLOAT_EQ(level.LevelCollected.BestTime, 1.062f);
    EXPECT_FALSE(level.GetIfNewRecord(1.062f));
    EXPECT_FALSE(level.GetIfNewRecord(0));
}

TEST_F(Records, OpenTheNextLevel) {
    LevelData& levels = LevelLineupManager::data();
    levels.SetSelectedRecord(levels.GetLevelFromButtonID("1"));
    EXPECT_TRUE(levels.GetLevelFromButtonID("2")->IsLocked());
    // Opens what follows the selected level, so the selection above has to come first.
    levels.UnlockLevels();
    EXPECT_FALSE(levels.GetLevelFromButtonID("2")->IsLocked());
    EXPECT_EQ(levels.NextLevels(), std::vector<std::string>{"2"});
    EXPECT_EQ(levels.GetNextLevelButtonID("none"), "7");

    levels.SetSelectedRecord(levels.GetMPLevels().front());
    // Selecting a multiplayer level leaves the remembered button alone.
    EXPECT_EQ(levels.LastSelectedButtonID(), "1");
    EXPECT_EQ(levels.GetLevelsAsList()[9]->IndexInChapter, 1);
}

TEST_F(Records, UnlockABikeByItsGoal) {
    auto bike = BikeLineupManager::data().GetBikeByID(3);
    ASSERT_TRUE(bike->Requirements);
    long long goal = bike->Requirements->Requirements[0]->Amount;
    AchievementData::Instance().Increment(AchievementType::StarsCollected, static_cast<double>(goal - 1));
    EXPECT_TRUE(bike->IsLocked());
    EXPECT_EQ(bike->Requirements->Requirements[0]->GetShortInfo(), ToText(goal - 1) + "/" + ToText(goal));
    AchievementData::Instance().Increment(AchievementType::StarsCollected, 1);
    // IsLockedSimple() still says locked while IsLocked() already takes the met goal into account;
    // the bike counts as just unlocked in between.
    EXPECT_TRUE(bike->IsLockedSimple());
    EXPECT_FALSE(bike->IsLocked());
    EXPECT_TRUE(bike->IsJustUnlocked());

    BikeRequirementInfo minutes;
    minutes.Type = AchievementType::FliedMinutes;
    minutes.Amount = 5;
    // 0.1 + 0.2 is slightly more than 0.3 in binary, which must not show in the text.
    for (double flown : {0.1, 0.2}) AchievementData::Instance().Increment(minutes.Type, flown);
    EXPECT_EQ(minutes.GetShortInfo(), "0.3/5");

    auto ads = BikeLineupManager::data().GetBikeByID(6);
    for (int i = 0; i < ads->AdsToWatch; ++i) {
        EXPECT_TRUE(ads->IsLockedSimple());
        ads->AdWatched();
    }
    EXPECT_FALSE(ads->IsLockedSimple());
}

TEST_F(Records, DrawTheSamePartsForTheSameSeed) {
    auto draw = [](int seed) {
        std::string drawn;
        int total = 0;
        // Writes the drawn parts in order into one text, so two draws are equal only if kinds,
        // bikes, amounts and order all agree. The amounts have to add up to the 20 asked for,
        // however they are split.
        for (const auto& part : BikePartRandomizer::GetRandomBikeParts(20, seed, true)) {
            drawn += ToText(static_cast<int>(part.Record->Part.UpgradeType)) +
                     ToText(part.Record->Part.BikeId) + "x" + ToText(part.Amount) + " ";
            total += part.Amount;
        }
        EXPECT_EQ(total, 20);
        return drawn;
    };
    EXPECT_EQ(draw(5), draw(5));
    EXPECT_NE(draw(5), draw(500));
}

// Neither the bike nor the sector of the wheel may decide which upgrade a part is for.
TEST_F(Records, DrawPartsOfEveryKind) {
    // Static so that the clock, a lambda without captures, can read it. A tick is 100 nanoseconds,
    // so 10'000 make a millisecond, and the loop walks through one second.
    static std::int64_t milliseconds;
    DateTime::SetDeviceClock([] { return DateTime(milliseconds * 10'000, DateKind::Utc); });
    const GameSettings& settings = GameSettings::Instance();
    BikePartRandomizer parts = settings.BikePartRandomizer;
    std::map<std::string, std::set<BikeUpgradeType>> kinds;
    for (milliseconds = 0; milliseconds < 1000; ++milliseconds) {
        BikePart part = parts.GetRandomBikePart(true, true)->Part;
        kinds["bike " + ToText(part.BikeId)].insert(part.UpgradeType);
        // One seed picks both the sector and the part, which is where the two could become tied to
        // each other.
        int seed = PlayerState::DailySpinSeed = BikePartRandomizer::GenerateNewSeed(0);
        const DailySpinReward* prize = settings.DailySpinRewards.GetRandomDailySpinReward(true);
        part = BikePartRandomizer::GetRandomPartWithSpecificSeed(seed, true)->Part;
        kinds["sector " + ToText(prize->Id)].insert(part.UpgradeType);
    }
    // With a fixed link between source and upgrade, some set would hold fewer than the four kinds.
    for (const auto& [source, drawn] : kinds) EXPECT_EQ(drawn.size(), 4u) << source;
}

}  // namespace
