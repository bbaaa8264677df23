/*
 * Starts the game from different saved states and looks at what the player would find: the saved
 * files, the language of the first screen, the log and the server's time. Whatever a start should
 * read, such as files or the device language, is put in place before the scene is loaded. Results
 * are then read back from the files on disk or from the scene.
 */
#include <gtest/gtest.h>

#include <set>

#include "app/Startup.h"
#include "core/ServerTime.h"
#include "data/DataManager.h"
#include "data/RecordFile.h"
#include "engine/Device.h"
#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/scene/Scene.h"
#include "engine/storage/Files.h"
#include "engine/ui/Graphic.h"
#include "support/GameServerDouble.h"
#include "support/Journey.h"

// Reads the file anew on each call, so it shows what was really saved and not what the game holds
// in memory.
static std::string SavedCoins() {
    return RecordFile::Read(DataManager::GameDataFilePath())["info"]["Coins"].AsText();
}

TEST(Start, ClosingTheGameWhileItLoadsLosesNothing) {
    Journey game("closed-early");
    Files::Write(DataManager::GameDataFilePath(), R"({"info":{"Coins":"1234"}})");
    Files::Write(Files::Folder() + "/consent.json", R"({"agreed":"true"})");
    std::string parts = DataManager::BikePartFilePath() + "BikeParts.qelo";
    Files::Write(parts, R"({"0":"5,1"})");
    Scene::Load("MainOneAtATime");
    ASSERT_TRUE(game.Until([] { return Startup::Initialized; }));
    // Focus is taken away as soon as Initialized turns true, with no frames in between for the
    // rest of the loading.
    Engine::SetFocus(false);
    EXPECT_EQ(Files::Read(parts), R"({"0":"5,1"})");
    EXPECT_EQ(SavedCoins(), "1234");
}

// Even what is asked before the game has begun to load.
TEST(Start, SpeaksThePlayersLanguageFromTheFirstWord) {
    Device::Language = "German";
    Journey game("german");
    game.Open();
    game.Picture("consent");
    EXPECT_EQ(Scene::Find("Consent/Panel/Ribbon/Title")->Get<Label>()->Text(), "PRIVATSPHÄRE");
}

TEST(Start, TheFirstScreenStandsAndTheClockFollowsTheServer) {
    // Declared before the journey, so it is destroyed after it and the game has its server to the
    // end.
    GameServerDouble server;
    Journey game("start");
    std::set<std::string> lines;
    Log::SetListener([&](Log::Level level, const std::string& line) {
        EXPECT_EQ(level, Log::Level::Info) << line;
        EXPECT_TRUE(lines.insert(line).second) << "written twice: " << line;
    });
    game.Open();
    game.Picture("consent");
    game.Start();
    EXPECT_EQ(SavedCoins(), "400");
    ASSERT_TRUE(game.Until([] { return ServerTime::Initialized; }));
    // Only the dates are compared, as the clock runs on between the two readings.
    EXPECT_EQ(ServerTime::Now().Date(), DateTime::FromUnix(server.Time).Date());
    // The set is destroyed before the journey, so a line logged while the game closes would
    // otherwise reach a dead object.
    Log::SetListener({});
    EXPECT_LT(lines.size(), 10u);
}
