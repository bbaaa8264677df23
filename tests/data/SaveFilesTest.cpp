// The player's files: written, read back, damaged, cut off by a kill, and wiped.

#include <gtest/gtest.h>
#include <signal.h>
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <map>
#include <random>

#include "app/SettingsData.h"
#include "app/Startup.h"
#include "data/BikeData.h"
#include "data/BikePartData.h"
#include "data/DataManager.h"
#include "data/LevelData.h"
#include "data/Localization.h"
#include "engine/base/Text.h"
#include "engine/storage/Files.h"
#include "garage/BoostManager.h"
#include "online/MultiplayerManager.h"
#include "race/GameManager.h"

namespace fs = std::filesystem;

namespace {

// Starts each test as the game does, with LoadData() on a folder of its own, and removes the
// folder afterwards.
class SaveFiles : public testing::Test {
protected:
    void SetUp() override {
        Files::SetFolder(testing::TempDir() + "dirtwing-" + ToText(static_cast<int>(getpid())));
        Localization::Instance().Initialize();
        // A fixed clock makes the times in the save predictable: this moment is 1772694489 in Unix
        // seconds, which KeepWhatThePlayerHas looks for.
        DateTime::SetDeviceClock([] { return DateTime(2026, 3, 5, 7, 8, 9, DateKind::Utc); });
        DataManager::LoadData();
        // Saving does nothing until this is set, so it follows the loading.
        Startup::Initialized = true;
    }
    void TearDown() override { fs::remove_all(Files::Folder()); }

    // A missing file reads as "(none)", which tells it from an empty one.
    static std::string Read(const std::string& name) {
        return Files::Read(Files::Folder() + "/" + name).value_or("(none)");
    }
    static std::map<std::string, std::string> ReadAll() {
        std::map<std::string, std::string> files;
        for (const auto& entry : fs::recursive_directory_iterator(Files::Folder())) {
            std::string name = fs::relative(entry.path(), Files::Folder());
            // Names are relative to the folder, so this skips hidden entries at its top level
            // together with all that lies in them.
            if (entry.is_regular_file() && name.front() != '.') files[name] = Read(name);
        }
        return files;
    }
    static LevelRecord& Select(const std::string& buttonId) {
        LevelData& levels = LevelLineupManager::data();
        levels.SetSelectedRecord(levels.GetLevelFromButtonID(buttonId));
        return *levels.SelectedRecord();
    }
    // The total of stars is kept apart from the level's own, so both have to be raised.
    static void Win(LevelRecord& level, int stars, float time) {
        level.LevelCollected.Finished = true;
        level.LevelCollected.BestStars = stars;
        level.SetNewBestTime(time);
        DataManager::SetStars(DataManager::Stars() + stars);
    }
};

TEST_F(SaveFiles, KeepWhatThePlayerHas) {
    LevelRecord& level = Select("8");
    Win(level, 2, 38.1236f);
    level.LevelCollected.CoinCrateCollected = true;
    BikeData& bikes = BikeLineupManager::data();
    // An index, not an ID: index 1 is the bike with ID 2, which is why the save names bike 2 and
    // the file is 2.qelo.
    bikes.SetSelected(1);
    EXPECT_TRUE(bikes.GetSelected()->setLock(false, BikeRecord::UnlockReason::Coins));
    bikes.GetBike(0)->Upgrades->GetUpgrade(0)->BuyUpgrade();
    bikes.GetBike(0)->Upgrades->GetUpgrade(3)->BuyUpgrade();
    EXPECT_TRUE(BikePartManager::data().AddPart(2, 0, 3));
    MultiplayerManager::UpgradePartBonus = BikePartManager::data().GetPartRecord(1, 4);
    DataManager::SetCoins(1234);
    // 2 is a finished tutorial and 1 one that was begun; both are set to show that they are loaded
    // differently.
    DataManager::ReviveTutorialSeen = 2;
    DataManager::ShieldTutorialSeen = 1;
    DataManager::_singleSelectedBike["2"] = "1";
    SettingsManager::data().ToggleMusic();
    SettingsManager::data().ToggleAccelerometer();
    LevelEventData& history = BoostLevelTracker::Instance().LevelEventCache;
    history.AddMpLevel("908");
    history.AddMpLevel("909");
    history.SetLastMpResult(1);
    DataManager::Flush();

    // Compared as a whole text, so spacing, order and the quotes around numbers are all part of
    // the format. The file is called 2 although the button is 8, and the time 38.1236 is kept to
    // thousandths.
    EXPECT_EQ(Read("Levels-Cache/2.qelo"),
              R"({"ID":"2", "BestStars":"2", "PrevBestStars":"0", "BestTime":"38.124", "BestCoins":"0", )"
              R"("DiamondEggCollected":"0", "BoostIceCrateCollected":"0", "BoostMagnetCrateCollected":"0", )"
              R"("BoostInvincibilityCrateCollected":"0", "BoostFuelCrateCollected":"0", )"
              R"("CoinCrateCollected":"1", "Shared":"0", "Tried":"1", "FirstTry":"true", "Locked":"1", )"
              R"("HadStarsAnimation":"false", "HadUnlockAnimation":"false"})");
    EXPECT_EQ(Read("Bikes-Cache/2.qelo"), R"({"Locked":"0", "Used":"1", "AdsWatched":"0"})");
    // Lists the bought upgrades alone, by index, in a file named after the ID of the bike at index
    // 0.
    EXPECT_EQ(Read("BikeUpgrades-Cache/1.qelo"), R"({"0":"1", "3":"1"})");
    EXPECT_EQ(
        Read("Bike-Parts/BikeParts.qelo"),
        R"({"0":"0,0,0,0,0,0,0,0", "1":"0,0,0,0,0,0,0,0", "2":"3,0,0,0,0,0,0,0", "3":"0,0,0,0,0,0,0,0"})");
    EXPECT_EQ(
        Read("Settings-Cache/Settings.qelo"),
        R"({"SettingsSPGhost":"false", "SettingsMusic":"false", "SettingsSfx":"true", "SettingsHD":"true", )"
        R"("SettingsAccelerometer":"true", "SettingsNotification":"true"})");
    EXPECT_EQ(Read("MultiEvents-Cache/MultiEvents.qelo"),
              R"({"LevelsEntered":"908,909", "MpFirstBoosterUsed":"false", "MpLastResult":"1", )"
              R"("MpResultStreak":"0"})");
    // The start is compared literally because the boosts come first; the members after it are
    // searched for one by one, so their order is left open. The singleBikes member is a JSON text
    // inside the JSON, hence its escaped quotes.
    std::string save = Read("gamedata.qelo");
    std::string start = R"({"info":{"boosts":[ {"codename":"ice", "Number":"0", "Discovered":"false", )"
                        R"("FarmingTimestamp":"01/01/0001 00:00:00"}, )";
    EXPECT_EQ(save.substr(0, start.size()), start);
    for (const char* member :
         {R"("SelectedBike":"2")", R"("Coins":"1234")", R"("Stars":"2")", R"("TicketsOwned":"1")",
          R"("LaunchTimeStamp":"03/05/2026 07:08:09")", R"("CloseTimeStamp":"1772694489")",
          R"("MPPartBonus":"1,4")", R"("singleBikes":"{\"2\":\"1\"}")"})
        EXPECT_NE(save.find(member), std::string::npos) << member;

    // The next start.
    DataManager::LoadData();
    EXPECT_FALSE(DataManager::FirstTimer);
    EXPECT_EQ(DataManager::Coins(), 1234);
    EXPECT_EQ(DataManager::Stars(), 2);
    EXPECT_EQ(DataManager::ReviveTutorialSeen, 2);
    EXPECT_EQ(DataManager::ShieldTutorialSeen, 0);  // a tutorial that was only begun starts anew
    EXPECT_EQ(bikes.GetSelected(), bikes.GetBike(1));
    EXPECT_FALSE(bikes.GetBike(1)->IsLockedSimple());
    EXPECT_EQ(bikes.GetBike(0)->Upgrades->GetCurrentLevel(3), 1);
    EXPECT_EQ(BikePartManager::data().GetPartRecord(2, 0)->Count, 3);
    EXPECT_EQ(MultiplayerManager::UpgradePartBonus, BikePartManager::data().GetPartRecord(1, 4));
    EXPECT_FALSE(SettingsManager::data().GetMusic());
    EXPECT_FALSE(SettingsManager::data().GetAccelerometer());
    LevelRecord& again = *LevelLineupManager::data().GetLevelFromButtonID("8");
    // The selection has to be the very record the list holds; with an equal copy, later wins would
    // go to an object that the lookup doesn't see.
    EXPECT_EQ(&again, LevelLineupManager::data().SelectedRecord().get());
    EXPECT_FLOAT_EQ(again.LevelCollected.BestTime, 38.124f);
    EXPECT_TRUE(history.HasMpEntered("909"));

    // From the third start on, starting and saving changes nothing.
    DataManager::Flush();
    DataManager::LoadData();
    // The state is taken after a flush and another start, then compared byte by byte after one
    // more round.
    auto files = ReadAll();
    DataManager::LoadData();
    DataManager::Flush();
    EXPECT_EQ(ReadAll(), files);
}

TEST_F(SaveFiles, GiveWayToTheCopyBeforeThemWhenDamaged) {
    // The lambdas below capture nothing, so they convert to this plain function pointer.
    struct Damage {
        const char* name;
        std::string (*apply)(const std::string&);
    };
    const Damage damages[] = {
        {"cut off", [](const std::string& text) { return text.substr(0, text.size() / 2); }},
        {"last bracket missing", [](const std::string& text) { return text.substr(0, text.size() - 1); }},
        {"emptied", [](const std::string&) { return std::string(); }},
        {"overwritten", [](const std::string& text) { return std::string(text.size(), '\0'); }},
    };
    for (const Damage& damage : damages) {
        SCOPED_TRACE(damage.name);
        // Two saves are needed: the first, with 700 coins and 1 star, becomes the copy behind the
        // second, with 900 and 3. The damage then hits the newer one.
        LevelRecord& level = Select("7");
        level.LevelCollected.BestStars = 1;
        DataManager::SetCoinsWOAchievement(700);
        DataManager::Flush();
        level.LevelCollected.BestStars = 3;
        DataManager::SetCoinsWOAchievement(900);
        DataManager::Flush();
        for (const char* name : {"/gamedata.qelo", "/Levels-Cache/1.qelo"}) {
            std::string damaged = damage.apply(*Files::Read(Files::Folder() + name));
            // Written past the Files functions, so that the damaged text replaces the newest file
            // without pushing the copy out.
            std::ofstream(Files::Folder() + name, std::ios::binary) << damaged;
        }
        DataManager::LoadData();
        EXPECT_EQ(DataManager::Coins(), 700);
        // No test step sets the total of stars here, so this 1 is drawn from the level's recovered
        // file.
        EXPECT_EQ(DataManager::Stars(), 1);
        // Saving after a recovery must not put the damaged file in the place of the good copy; the
        // next start would lose the 700 coins.
        DataManager::Flush();
        DataManager::LoadData();
        EXPECT_EQ(DataManager::Coins(), 700);
    }
}

// Ends a process at any moment of its saving. Nothing that was saved may be lost.
TEST_F(SaveFiles, SurviveAKill) {
    // Shared memory survives the fork as one piece, so the parent sees what the child stored last.
    // volatile keeps the compiler from holding the value back in the endless loop. It starts at 0,
    // hence the comparison with the 400 coins of a new player.
    auto* saved = static_cast<volatile int*>(
        mmap(nullptr, sizeof(int), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0));
    // A fixed seed repeats the same waiting times in each run, though the moment a kill strikes
    // still varies.
    std::mt19937 random(7);
    Select("7");
    for (int round = 0; round < 100; ++round) {
        pid_t player = fork();
        if (player == 0) {
            // Stores the number after Flush() has returned, so it stands for coins that are surely
            // on disk.
            for (int coins = DataManager::Coins() + 1;; ++coins) {
                DataManager::SetCoinsWOAchievement(coins);
                DataManager::Flush();
                *saved = coins;
            }
        }
        // Waits 500 to 4499 microseconds, so the kills fall on different stages of a save.
        usleep(500 + random() % 4000);
        kill(player, SIGKILL);
        // The child must be gone before its files are read.
        waitpid(player, nullptr, 0);
        int kept = *saved;
        DataManager::LoadData();
        ASSERT_GE(DataManager::Coins(), std::max(kept, 400)) << "round " << round;
        // One coin more is possible when the kill fell between the flush and the store; two would
        // mean the files and the count had parted.
        ASSERT_LE(DataManager::Coins(), std::max(kept, 400) + 1) << "round " << round;
        *saved = DataManager::Coins();  // he may have been stopped before he could tell
    }
    // Without this the test would pass even if no child had ever finished a save.
    EXPECT_GT(*saved, 400);  // it did save
}

TEST_F(SaveFiles, StartAnewAfterAReset) {
    LevelRecord& level = Select("7");
    Win(level, 3, 20);
    LevelLineupManager::data().UnlockLevels();
    DataManager::SetCoins(5000);
    // Changes something in each kind of data that the checks after the reset look at, and saves
    // it, so the old values could come back from disk.
    BikeLineupManager::data().ChangeBikeLock(false, 3);
    BikeLineupManager::data().SetSelected(3);
    BikeLineupManager::data().GetBike(0)->Upgrades->GetUpgrade(1)->BuyUpgrade();
    BikePartManager::data().AddPart(0, 1, 5);
    DataManager::Flush();

    DataManager::ResetAllPlayerInfo();
    // The same checks run three times: right after the reset, after the flush that ends the first
    // round, and after the load that ends the second. Old values left in memory show at once,
    // those left in files at the end.
    for (const char* when : {"at once", "after a save", "after a start"}) {
        SCOPED_TRACE(when);
        EXPECT_EQ(DataManager::Coins(), 400);
        EXPECT_EQ(DataManager::Stars(), 0);
        EXPECT_EQ(LevelLineupManager::data().GetLevelFromButtonID("7")->LevelCollected.BestStars, 0);
        EXPECT_TRUE(BikeLineupManager::data().GetBike(3)->IsLockedSimple());
        EXPECT_EQ(BikeLineupManager::data().GetSelected()->ID(), 1);
        EXPECT_EQ(BikeLineupManager::data().GetBike(0)->Upgrades->GetCurrentLevel(1), 0);
        EXPECT_EQ(BikePartManager::data().GetPartRecord(0, 1)->Count, 0);
        // when is a plain pointer, so one side has to be a std::string for the texts to be
        // compared and not their addresses.
        if (when != std::string("after a save")) DataManager::Flush();
        if (when == std::string("after a save")) DataManager::LoadData();
    }
}

TEST_F(SaveFiles, AreOnlyWrittenOnceTheGameHasStarted) {
    Startup::Initialized = false;
    auto before = ReadAll();
    DataManager::SetCoins(1);
    DataManager::Flush();
    EXPECT_EQ(ReadAll(), before);
    // A name that isn't in the map gives an empty text, so this holds when no save exists. The
    // lookup adds that name to the map and therefore comes after the comparison.
    EXPECT_EQ(before["gamedata.qelo"], "");
}

TEST_F(SaveFiles, KeepTheBestRide) {
    Select("7");
    BikeLineupManager::data().SetSelected(0);
    GameReplay replay;
    replay.Frames.resize(3);
    std::string bytes;
    ASSERT_TRUE(DataManager::SaveLevelBikeGhost("", replay, bytes, RaceType::Regular));
    EXPECT_EQ(bytes, Read("sp-rides/1_best.bytes"));
    // The length is given because the text begins with a zero byte, where a plain literal would
    // end.
    EXPECT_EQ(bytes.substr(0, 3), std::string("\0\x1f\x8b", 3));

    std::string ranked;
    EXPECT_TRUE(DataManager::SaveRankBikeGhost("mine", replay, ranked));
    EXPECT_EQ(ranked, Read("rank-rides/mine.bytes"));

    // A ride with nine frames and a revive in it is turned down, and the load below still finds
    // the three frames of the first one.
    replay.Frames.resize(9);
    replay.BoostEvents.push_back({.Type = BoostManager::BoostType::Revive});
    EXPECT_FALSE(DataManager::SaveLevelBikeGhost("", replay, bytes, RaceType::Regular));
    auto ride = DataManager::LoadLevelBikeGhost();
    ASSERT_TRUE(ride);
    EXPECT_EQ(ride->Replay.Frames.size(), 3u);
    EXPECT_EQ(ride->BikeID, 1);

    // The temporary stream closes at the end of the statement, so the text is on disk before the
    // load. A damaged ride gives a ride without frames, not null.
    std::ofstream(Files::Folder() + "/sp-rides/1_best.bytes") << "nonsense";
    EXPECT_TRUE(DataManager::LoadLevelBikeGhost()->Replay.Frames.empty());
}

}  // namespace
