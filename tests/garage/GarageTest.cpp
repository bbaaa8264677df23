/*
 * Checks what the garage sells: upgrades that raise a bike's values and boosters that are spent in
 * races. Before each test the fixture points the storage at a folder of its own, loads the data
 * from there and selects a level and chapter. The tests then buy, activate or give something
 * through the game's own classes and read the result back from memory, from a file or from a saved
 * node. Boosters, levels and the tracker are shared by the whole process, so each test relies on
 * the state that the loading leaves behind.
 */
#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>

#include "data/DataManager.h"
#include "data/LevelData.h"
#include "data/Localization.h"
#include "data/RecordFile.h"
#include "engine/base/Text.h"
#include "engine/storage/Files.h"
#include "garage/BikeUpgrades.h"
#include "garage/BoostManager.h"
#include "level/LevelManager.h"
#include "rewards/AchievementData.h"

using BoostType = BoostManager::BoostType;

namespace {

class Garage : public testing::Test {
protected:
    void SetUp() override {
        // The process id keeps tests that run at the same time out of each other's files. The
        // folder has to be set before LoadData, which reads from it.
        Files::SetFolder(testing::TempDir() + "garage-" + ToText(static_cast<int>(getpid())));
        Localization::Instance().Initialize();
        DataManager::LoadData();
        Select("7");
    }
    void TearDown() override { std::filesystem::remove_all(Files::Folder()); }

    static void Select(const std::string& buttonId) {
        LevelData& levels = LevelLineupManager::data();
        levels.SetSelectedRecord(levels.GetLevelFromButtonID(buttonId));
        LevelManager::CurrentChapter = 1;
    }
    static double Achieved(AchievementType type) { return AchievementData::Instance().CurrentAmount(type); }
};

}  // namespace

TEST_F(Garage, AnUpgradeAddsItsValueAndIsKept) {
    BikeUpgrades bike(1);
    BikeUpgrade& speed = *bike.GetUpgrade(0);
    // All three are read before the purchase, because speed refers to the live upgrade and its
    // next record changes once it is bought.
    float base = bike.GetTopSpeed(), next = speed.GetNextLevelRecord().Value(), bar = bike.GetCurrentStats();
    double before = Achieved(AchievementType::UpgradesMade);
    speed.BuyUpgrade();
    EXPECT_FLOAT_EQ(bike.GetTopSpeed(), base + next);
    EXPECT_GT(bike.GetCurrentStats(), bar) << "the bars grow with it";
    EXPECT_EQ(Achieved(AchievementType::UpgradesMade), before + 1);

    // Each round buys one level of every upgrade, the full ones included, so a purchase beyond the
    // top must change nothing.
    while (!bike.AllUpgradesMaxed())
        for (int i = 0; i < bike.GetUpgradeCount(); ++i) bike.GetUpgrade(i)->BuyUpgrade();
    EXPECT_EQ(speed.CurrentLevel(), 10);
    EXPECT_FLOAT_EQ(bike.GetCurrentStats(), bike.GetMaxStats());

    // A new object knows only the base values until Load is called; that it is full afterwards
    // shows that each purchase was written down.
    BikeUpgrades again(1);
    EXPECT_FLOAT_EQ(again.GetTopSpeed(), base);
    again.Load();
    EXPECT_TRUE(again.AllUpgradesMaxed());
}

TEST_F(Garage, OddLevelsInTheFileAreIgnored) {
    struct {
        // Only whole levels within the range count: 11 lies above the top of 10 and falls back to
        // 0 instead of being cut to 10. An unknown upgrade, an empty object and an empty file give
        // 0 too.
        const char* file;
        int level;
    } cases[] = {{R"({"1":"4"})", 4},          {R"({"1":"0"})", 0}, {R"({"1":"11"})", 0},
                 {R"({"1":"x", "9":"5"})", 0}, {"{}", 0},           {"", 0}};
    for (const auto& each : cases) {
        Files::DeleteFolder(DataManager::BikeUpgradesCacheFilePath());
        Files::Write(DataManager::BikeUpgradesCacheFilePath() + "1.qelo", each.file);
        BikeUpgrades bike(1);
        bike.Load();
        EXPECT_EQ(bike.GetCurrentLevel(1), each.level) << each.file;
        EXPECT_EQ(bike.GetCurrentLevel(0), 0) << each.file;
    }
}

TEST_F(Garage, ABoosterIsSpentOnceARaceAndItsFirstUseRemembered) {
    double before = Achieved(AchievementType::BoostersUsed);
    BoostManager::ActivateBoost(BoostType::Nitro);
    Boost& nitro = BoostManager::GetBoost(BoostType::Nitro);
    EXPECT_TRUE(nitro.Activated && nitro.UsedInLevel && BoostManager::IsFirstUseOfItem());
    EXPECT_EQ(nitro.Count, 2);
    EXPECT_EQ(Achieved(AchievementType::BoostersUsed), before + 1);
    BoostManager::ActivateBoost(BoostType::Nitro);
    // FirstUse is 1 after level 7 and stays so on a second activation there; level 8 makes it 2,
    // and from then on it is no first use.
    EXPECT_EQ(nitro.FirstUse, 1) << "still in the same level";
    BoostManager::ResetAllBoosts();
    Select("8");
    BoostManager::ActivateBoost(BoostType::Nitro);
    EXPECT_EQ(nitro.FirstUse, 2);
    EXPECT_FALSE(BoostManager::IsFirstUseOfItem());
    BoostManager::ResetAllBoosts();
    BoostManager::ActivateBoost(BoostType::Nitro);
    EXPECT_FALSE(nitro.Activated) << "there is none left";

    JsonNode saved = BoostManager::Save();
    // Back to the defaults first, or the checks below would hold even if Load did nothing.
    BoostManager::InitBoosts();
    BoostManager::Load(saved);
    EXPECT_EQ(BoostManager::GetBoost(BoostType::Nitro).Count, 0);
    EXPECT_EQ(BoostManager::GetBoost(BoostType::Nitro).FirstUse, 2);
    EXPECT_EQ(BoostManager::GetBoost(BoostType::Revive).Count, 3);
}

TEST_F(Garage, AChapterThatTeachesABoosterGivesItAway) {
    // While the tutorial is unseen, the booster works but the stock stays at 3 and the tracker
    // hears nothing of it. Once it is seen, the same call takes one and leaves 2.
    LevelManager::CurrentChapter = 2;
    BoostManager::ActivateBoost(BoostType::Revive);
    EXPECT_TRUE(BoostManager::CheckIfBoostActive(BoostType::Revive));
    EXPECT_EQ(BoostManager::GetBoost(BoostType::Revive).Count, 3);
    EXPECT_FALSE(BoostLevelTracker::Instance().HasUsedAnyBoost());
    DataManager::ReviveTutorialSeen = 2;
    BoostManager::ActivateBoost(BoostType::Revive);
    EXPECT_EQ(BoostManager::GetBoost(BoostType::Revive).Count, 2);
}

TEST_F(Garage, BoostersUnlockWithTheChaptersOrWhenTheyAreGiven) {
    struct {
        BoostType type;
        int chapter;
    } cases[] = {{BoostType::Revive, 2}, {BoostType::Invincibility, 3}, {BoostType::Nitro, 4}};
    for (const auto& each : cases) {
        DataManager::LastUnlockedChapter = each.chapter - 1;
        EXPECT_FALSE(BoostManager::CheckIfBoostUnlocked(each.type));
        DataManager::LastUnlockedChapter = each.chapter;
        EXPECT_TRUE(BoostManager::CheckIfBoostUnlocked(each.type));
        // With no chapter reached, only the gift itself can unlock the booster.
        DataManager::LastUnlockedChapter = 0;
        BoostManager::AddBoost(each.type, 1, true);
        EXPECT_TRUE(BoostManager::CheckIfBoostUnlocked(each.type));
    }
}

TEST_F(Garage, TheReportNamesBoostersInTheOrderOfTheirFirstUse) {
    BoostLevelTracker& tracker = BoostLevelTracker::Instance();
    EXPECT_EQ(tracker.UsedBoostTypes(), "[]");
    // Revive is 1 and Nitro is 3. The repeated Revive adds no second entry to the list, but it
    // does count: 3 uses in all, 2 of them Revive.
    for (BoostType type : {BoostType::Revive, BoostType::Nitro, BoostType::Revive})
        tracker.AddUsedBoost(static_cast<int>(type));
    EXPECT_EQ(tracker.UsedBoostTypes(), "[1,3]");
    EXPECT_EQ(tracker.UsedBoosterTotalCount(), 3);
    EXPECT_EQ(tracker.UsedBoosterOnceCount(BoostType::Revive), 2);
}
