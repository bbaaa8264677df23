/*
 * Checks gift boxes, energy and the offer for stars against files and preferences, without a
 * running game. A clock that stands still and a folder of its own make each result exact. Data is
 * written by hand or reset first, then loaded or refreshed, and read back from memory or storage.
 */
#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>

#include "data/DataManager.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "rewards/gifts/BikeForStarsOfferManager.h"
#include "rewards/gifts/EnergyService.h"
#include "rewards/gifts/GiftBoxUsageRecord.h"

namespace {

class Gifts : public testing::Test {
protected:
    void SetUp() override {
        // The process number keeps runs that go on at the same time out of each other's files.
        Files::SetFolder(testing::TempDir() + "dirtwing-gifts-" + std::to_string(getpid()));
        SetClock(DateTime(2026, 3, 5, 12, 0, 0, DateKind::Utc));
    }
    void TearDown() override { std::filesystem::remove_all(Files::Folder()); }
    static void SetClock(DateTime now) {
        // The time is copied into the lambda, so it stands still until the next SetClock.
        DateTime::SetDeviceClock([now] { return now; });
    }
    static constexpr int Minute = 60;
};

}  // namespace

TEST_F(Gifts, BoxesRememberThatTheyWereOpened) {
    EXPECT_TRUE(GiftBoxUsageRecord::LoadAll().empty());
    std::string folder = DataManager::GiftBoxCacheFilePath();
    Files::Write(folder + "opened.qelo", R"({"Usage":1})");
    Files::Write(folder + "damaged.qelo", "{{");
    Files::Write(folder + "empty.qelo", "");
    // The keys are file names without their ending. A damaged file counts as pending and doesn't
    // stop the others; an empty one gets the default written into it.
    auto boxes = GiftBoxUsageRecord::LoadAll();
    EXPECT_EQ(boxes.at("opened")->Usage, GiftBoxUsage::Used);
    EXPECT_EQ(boxes.at("damaged")->Usage, GiftBoxUsage::Pending);
    EXPECT_EQ(Files::Read(folder + "empty.qelo"), R"({"Usage":"0"})");
    GiftBoxUsageRecord::ClearCache();
    EXPECT_EQ(Files::Read(folder + "opened.qelo"), R"({"Usage":"0"})");
}

TEST_F(Gifts, EnergyComesBackWithTime) {
    DateTime now = DateTime::UtcNow();
    EXPECT_EQ(EnergyService::Instance().EnergyLeft(), "NONE");
    EnergySettings settings;
    struct {
        int Energy, Minutes;
        bool GoesOver;
        int After, BegunMinutes;
    } const cases[] = {{10, 130, false, 20, 0}, {10, 130, true, 20, 10}, {10, 59, false, 10, 59},
                       {0, 2000, false, 50, 0}, {48, 60, false, 50, 0},  {48, 60, true, 53, 0}};
    // An hour brings 5 energy, so 130 minutes make 10 + 2 * 5 = 20. With goesOver the other 10
    // minutes stay on the clock and 48 + 5 may pass the limit of 50; without it, both are cut off.
    for (const auto& [energy, minutes, goesOver, after, begun] : cases) {
        EnergyData data;
        data.Settings = &settings;
        data.Energy = energy;
        data.LastUpdate = now - TimeSpan::Seconds(minutes * Minute);
        data.RefreshEnergy(nullptr, goesOver);
        EXPECT_EQ(data.Energy, after) << energy << " after " << minutes << " minutes";
        EXPECT_NEAR((now - data.LastUpdate).TotalSeconds(), begun * Minute, 1);
    }
    EnergyService::SetDefault();
    EXPECT_EQ(EnergyService::Instance().EnergyLeft(), "10/50");
    EXPECT_EQ(EnergyService::Instance().TimeTillFullInMinutes(), 540);
    EXPECT_FALSE(EnergyService::Instance().RemoveEnergy(11));
}

TEST_F(Gifts, TheNextOfferIsAnnouncedInTheEvening) {
    struct {
        int Hour;
        const char* Display;
    } const cases[] = {{12, "03/06/2026 19:00:00"}, {15, "03/07/2026 19:00:00"}};
    // 19:00 on the next day is 31 hours from noon, but just 28 from 15:00. That is too soon, so
    // the second case moves on by a day.
    for (const auto& [hour, display] : cases) {
        SetClock(DateTime(2026, 3, 5, hour, 0, 0, DateKind::Utc));
        BikeForStarsOfferManager::Reset();
        BikeForStarsOfferManager::offerNotificationTimestamp = {};
        BikeForStarsOfferManager::Init();
        BikeForStarsOfferManager::Refresh();
        EXPECT_EQ(Preferences::GetText("OfferDisplayTimestamp"), display);
        EXPECT_FALSE(BikeForStarsOfferManager::OfferAvailable());
    }
}
