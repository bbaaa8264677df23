/*
 * Plays a short race while nothing can be saved, then makes the folder writable and checks that
 * all of it reaches the disk. The log listener counts the errors, and the labels in the scene show
 * whether the player was told. Loading the data anew at the end replaces what is in memory, so the
 * last checks see only what was written.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "data/DataManager.h"
#include "data/LevelData.h"
#include "data/Localization.h"
#include "engine/Device.h"
#include "engine/base/Log.h"
#include "engine/scene/Scene.h"
#include "engine/storage/Files.h"
#include "engine/ui/Graphic.h"
#include "level/LevelManager.h"
#include "race/GameManager.h"
#include "support/Journey.h"
#include "ui/UIManager.h"

static int CountShown(const std::string& text) {
    int count = 0;
    for (const Ref<Label>& label : Scene::FindComponents<Label>()) count += label->Text() == text;
    return count;
}

// The player's folder can't be written: the game starts and plays, says so once, and saves all when it can.
TEST(FullDisk, LosesNothingAndSaysSoOnce) {
    Journey game("full-disk");
    std::string folder = Files::Folder() + "/game";
    // A plain file takes the place of the folder, so nothing can be created inside it. This must
    // happen before the start, which already tries to save.
    std::ofstream(folder) << "no folder";
    Files::SetFolder(folder);
    int errors = 0;
    Log::SetListener([&](Log::Level level, const std::string& line) {
        errors += level == Log::Level::Error && line.find("can't be written") != std::string::npos;
    });
    game.Start();
    std::string id = Device::UniqueId(), notice = Localization::Instance().Get("App:NotSaved");
    // If the text were missing, the counting below would look for the bare key.
    EXPECT_NE(notice, "App:NotSaved");
    ASSERT_TRUE(game.Until([&] { return CountShown(notice) == 1; }, 2));
    game.Picture("notice");

    game.OpenLevel("1");
    game.Wait(0.2f);
    // This step isn't always shown, so it is tapped only when it is there.
    if (Ref<SceneObject> play = Scene::Find("PreGame/Start/Play"); play && play->IsShown())
        game.Tap("PreGame/Start/Play");
    game.Tap("PreGame/Ride/Background");
    ASSERT_TRUE(game.Until([] { return UIManager::IsScreenActive(GameScreenType::Game); }, 2));
    game.Wait(0.5f);
    GameManager::PlayerJustFinished();
    ASSERT_TRUE(game.Until([] { return UIManager::IsScreenActive(GameScreenType::PostGame); }));
    game.Wait(1);
    EXPECT_EQ(CountShown(notice), 0) << "once is enough";
    auto level = LevelLineupManager::data().SelectedRecord();
    float time = level->LevelCollected.BestTime;
    EXPECT_GT(time, 0);
    DataManager::SetCoins(4321);

    // Clears the way; losing the focus then makes the game save what it has held back.
    std::filesystem::remove(folder);
    Scene::SetFocus(false);
    EXPECT_EQ(errors, 1);
    EXPECT_FALSE(Files::IsStuck());
    DataManager::LoadData();
    EXPECT_EQ(DataManager::Coins(), 4321);
    EXPECT_EQ(LevelLineupManager::data().GetLevelFromButtonID("1")->LevelCollected.BestTime, time);
    EXPECT_EQ(Device::UniqueId(), id);
    // The listener refers to a local variable and must go before that does.
    Log::SetListener({});
}
