#include <gtest/gtest.h>

#include "bike/BikeControl.h"
#include "bike/BikeStateData.h"
#include "data/DataManager.h"
#include "data/LevelRecord.h"
#include "engine/base/Time.h"
#include "engine/input/Input.h"
#include "level/LevelManager.h"
#include "objects/PickupManager.h"
#include "race/GameManager.h"
#include "support/Journey.h"
#include "ui/UIManager.h"

// A whole race through its screens, as a player with a finger and the keys takes them.
TEST(RaceScreens, LeadFromTheStartToTheNextLevel) {
    Journey game("screens");
    auto isOn = [](GameScreenType type) { return [type] { return UIManager::IsScreenActive(type); }; };
    game.Start();
    LevelManager::CurrentChapter = 1;
    game.OpenLevel("1");
    game.Wait(0.5f);
    game.Picture("pre-race");
    game.Tap("PreGame/Start/Play");
    game.Wait(0.3f);
    game.Picture("tap-to-ride");
    game.Tap("PreGame/Ride/Background");
    ASSERT_TRUE(game.Until(isOn(GameScreenType::Game), 2));
    EXPECT_EQ(Time::Scale, 1);
    Input::Simulate(Key::Up, true);
    game.Wait(3);
    game.Picture("ride");
    EXPECT_GT(GameManager::player->Position().x, 30);

    game.Tap("Game/PauseButton");
    game.Wait(0.5f);
    game.Picture("pause");
    EXPECT_EQ(Time::Scale, 0);
    float x = GameManager::player->Position().x;
    game.Wait(0.5f);
    EXPECT_EQ(GameManager::player->Position().x, x);
    game.Tap("Pause/Resume");
    ASSERT_TRUE(game.Until([&] { return GameManager::player->Position().x > x + 5; }, 3));

    GameManager::BikeJustDied();
    ASSERT_TRUE(game.Until(isOn(GameScreenType::Crash), 3));
    game.Wait(0.5f);
    game.Picture("crash");
    game.Tap("Crash/StartButton");
    ASSERT_TRUE(game.Until([] { return GameManager::AllReady; }, 3));
    game.Wait(0.3f);
    game.Picture("again");

    // The keyboard does as well.
    auto press = [&](Key key, bool isDown) {
        Input::Simulate(key, isDown);
        game.Wait(0.1f);
    };
    press(Key::Up, false);
    press(Key::Space, true);
    press(Key::Space, false);
    press(Key::Up, true);
    ASSERT_TRUE(game.Until(isOn(GameScreenType::Game), 2));
    game.Wait(3);
    EXPECT_GT(GameManager::player->Position().x, 20);
    GameManager::PlayerJustFinished();
    ASSERT_TRUE(game.Until(isOn(GameScreenType::PostGame), 4));
    game.Wait(0.3f);
    game.Picture("result-begins");
    game.Wait(3);
    game.Picture("result");
    int coins = DataManager::Coins(), won = PickupManager::CoinsCollected;
    EXPECT_GT(won, 0);
    game.Tap("PostGame/Forward/Next");
    game.Tap("PostGame/Forward/Next");
    EXPECT_EQ(DataManager::Coins(), coins + won) << "they are paid once";
    ASSERT_TRUE(game.Until([] { return GameManager::AllReady && LevelManager::loadedLevel; }));
    game.Wait(0.5f);
    game.Picture("next");
    EXPECT_EQ(GameManager::LevelRecord->Name, "2");
}
