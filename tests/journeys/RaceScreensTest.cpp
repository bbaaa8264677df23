/*
 * Leads a player through the screens around a race, mostly by tapping buttons by their path and
 * waiting until the next screen is active. Crashes and finishes are called for directly, so the
 * tests don't depend on how well the bike is ridden. One test follows the whole way to the next
 * level, one keeps account of coins, best time and stars, and the others look at the end of the
 * last level and at the stars. The steps build on each other: keys stay pressed, and coins add up
 * from one race to the next.
 */
#include <gtest/gtest.h>

#include "app/SettingsData.h"
#include "bike/BikeControl.h"
#include "bike/BikeStateData.h"
#include "bike/TrickNotification.h"
#include "data/DataManager.h"
#include "data/LevelRecord.h"
#include "engine/base/Time.h"
#include "engine/input/Input.h"
#include "engine/scene/Scene.h"
#include "level/LevelManager.h"
#include "objects/PickupManager.h"
#include "race/GameManager.h"
#include "race/Timer.h"
#include "support/Journey.h"
#include "ui/UIManager.h"

// A whole race through its screens, as a player with a finger and the keys takes them.
TEST(RaceScreens, LeadFromTheStartToTheNextLevel) {
    Journey game("screens");
    // Makes a condition that Until can ask again and again; the type is copied into it.
    auto isOn = [](GameScreenType type) { return [type] { return UIManager::IsScreenActive(type); }; };
    game.Start();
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

    float bonus = GameManager::timer->TrickBonus;
    Ref<SceneObject> screen = UIManager::GetScreen(GameScreenType::Game);
    // Tells the game screen of two flips as if they had been ridden. They have to be worth 2 more
    // in the timer's bonus.
    screen->Get<ITrickNotificationPlayer>()->SetFrontFlips(2);
    game.Wait(0.5f);
    game.Picture("trick");
    EXPECT_EQ(GameManager::timer->TrickBonus, bonus + 2);
    game.Wait(1);
    screen->Get<IGameCallback>()->CheckpointReached(2, 5);
    game.Wait(0.5f);
    game.Picture("checkpoint");

    game.Tap("Game/PauseButton");
    game.Wait(0.5f);
    game.Picture("pause");
    // The race stands still, but game.Wait goes on and the screens above it still answer.
    EXPECT_EQ(Time::Scale, 0);
    float x = GameManager::player->Position().x;
    game.Tap("Pause/Settings");
    game.Wait(0.5f);
    game.Picture("settings");
    EXPECT_TRUE(SettingsManager::data().GetMusic());
    game.Tap("Settings/Panel/Switches/Music");
    EXPECT_FALSE(SettingsManager::data().GetMusic());
    // Settings lies over Pause, so one press has to close Settings and leave Pause open.
    Input::Simulate(Key::Escape, true);
    game.Wait(0.1f);
    Input::Simulate(Key::Escape, false);
    EXPECT_FALSE(UIManager::IsScreenActive(GameScreenType::Settings));
    EXPECT_TRUE(UIManager::IsScreenActive(GameScreenType::Pause)) << "the back key closes one at a time";
    // Exactly equal: nothing may have moved the bike while the two screens were open.
    EXPECT_EQ(GameManager::player->Position().x, x);
    game.Tap("Pause/Resume");
    // Up has been held since the ride began, so the bike goes on without a new press.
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
    // The throttle is still down from the ride before the crash. It is released first, so that
    // pressing it after Space is a new press.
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
    // Both are read while the result is still open, before leaving it pays out the coins.
    int coins = DataManager::Coins(), won = PickupManager::CoinsCollected;
    EXPECT_GT(won, 0);
    // The second tap comes at once, as from an impatient finger, and must neither pay again nor
    // skip a level.
    game.Tap("PostGame/Forward/Next");
    game.Tap("PostGame/Forward/Next");
    EXPECT_EQ(DataManager::Coins(), coins + won) << "they are paid once";
    ASSERT_TRUE(game.Until([] { return GameManager::AllReady && LevelManager::loadedLevel; }));
    game.Wait(0.5f);
    game.Picture("next");
    EXPECT_EQ(GameManager::LevelRecord->Name, "2");
}

// Whatever the player does in between, a finished race counts once, and an abandoned one doesn't.
TEST(RaceScreens, KeepTheAccountsRight) {
    Journey game("accounts");
    auto isOn = [](GameScreenType type) { return [type] { return UIManager::IsScreenActive(type); }; };
    auto ride = [&](float seconds) {
        game.Wait(0.2f);
        // After a retry the race can come up without its start panel, so Play is tapped only if it
        // is shown.
        if (Ref<SceneObject> play = Scene::Find("PreGame/Start/Play"); play && play->IsShown())
            game.Tap("PreGame/Start/Play");
        game.Tap("PreGame/Ride/Background");
        ASSERT_TRUE(game.Until(isOn(GameScreenType::Game), 2));
        Input::Simulate(Key::Up, true);
        game.Wait(seconds);
        Input::Simulate(Key::Up, false);
    };
    auto finish = [&] {
        GameManager::PlayerJustFinished();
        ASSERT_TRUE(game.Until(isOn(GameScreenType::PostGame), 4));
        // Lets the result play out before its buttons are tapped.
        game.Wait(2.5f);
    };
    game.Start();
    game.OpenLevel("1");
    // A reference to the record itself, so the checks below see what each finished race has
    // written to it.
    const LevelCollected& progress = GameManager::LevelRecord->LevelCollected;
    int coins = DataManager::Coins();

    // A crash, a restart and a pause on the way, then the finish; and again at once, with a double tap.
    ride(2);
    GameManager::BikeJustDied();
    ASSERT_TRUE(game.Until(isOn(GameScreenType::Crash), 3));
    game.Tap("Crash/StartButton");
    ASSERT_TRUE(game.Until([] { return GameManager::AllReady; }, 3));
    ride(2);
    game.Tap("Game/PauseButton");
    game.Wait(0.5f);
    game.Tap("Pause/Resume");
    game.Wait(1);
    finish();
    int won = PickupManager::CoinsCollected;
    float best = progress.BestTime;
    EXPECT_EQ(DataManager::Coins(), coins) << "they are paid on leaving";
    // The crash and the pause on the way must not leave the best time different from the time that
    // the timer shows for this ride.
    EXPECT_NEAR(best, GameManager::TimeElapsed(), 0.01f);
    game.Tap("PostGame/Buttons/Retry");
    game.Tap("PostGame/Buttons/Retry");
    ASSERT_TRUE(game.Until([] { return GameManager::AllReady; }, 3));
    EXPECT_EQ(DataManager::Coins(), coins + won);

    // A slower ride changes neither the best time nor the stars.
    ride(5);
    finish();
    EXPECT_EQ(progress.BestTime, best);
    EXPECT_EQ(progress.BestStars, 3);
    // The retry paid for the first race, and going home pays for this one, so both have to be in
    // the balance.
    won += PickupManager::CoinsCollected;
    game.Tap("PostGame/Buttons/Home");
    ASSERT_TRUE(game.Until(isOn(GameScreenType::Levels), 3));
    EXPECT_EQ(DataManager::Coins(), coins + won);

    // Who leaves in the middle gets nothing.
    game.OpenLevel("1");
    ride(3);
    // Without coins on the way, the unchanged balance below would prove nothing.
    EXPECT_GT(PickupManager::CoinsCollected, 0);
    game.Tap("Game/PauseButton");
    game.Wait(0.5f);
    game.Tap("Pause/Home");
    ASSERT_TRUE(game.Until(isOn(GameScreenType::Levels), 3));
    EXPECT_EQ(DataManager::Coins(), coins + won);
}

TEST(RaceScreens, CongratulateAfterTheLastLevel) {
    Journey game("last");
    auto isOn = [](GameScreenType type) { return [type] { return UIManager::IsScreenActive(type); }; };
    game.Start();
    // Level 8 has no next one: the button that otherwise leads on has to open the closing popup,
    // and its Ok leads to the levels.
    game.OpenLevel("8");
    game.Wait(0.2f);
    game.Tap("PreGame/Start/Play");
    game.Tap("PreGame/Ride/Background");
    ASSERT_TRUE(game.Until(isOn(GameScreenType::Game), 2));
    game.Wait(1);
    GameManager::PlayerJustFinished();
    ASSERT_TRUE(game.Until(isOn(GameScreenType::PostGame), 4));
    game.Wait(2.5f);
    game.Tap("PostGame/Forward/Next");
    ASSERT_TRUE(game.Until(isOn(GameScreenType::PopupEndgame), 3));
    game.Wait(0.5f);
    game.Picture("end");
    game.Tap("PopupEndgame/Panel/Ok");
    game.Wait(0.2f);
    EXPECT_FALSE(UIManager::IsScreenActive(GameScreenType::PopupEndgame));
    EXPECT_EQ(UIManager::currentScreenType, GameScreenType::Levels);
}

TEST(RaceScreens, ShowTheStarsThatTheTimeIsWorth) {
    Journey game("stars");
    auto isOn = [](GameScreenType type) { return [type] { return UIManager::IsScreenActive(type); }; };
    game.Start();
    game.OpenLevel("1");
    const float times[] = {60, 40, 30};  // of 51, 32.5 and 28.5 seconds
    for (int stars = 0; stars < 3; ++stars) {
        game.Wait(0.2f);
        game.Tap("PreGame/Start/Play");
        game.Tap("PreGame/Ride/Background");
        ASSERT_TRUE(game.Until(isOn(GameScreenType::Game), 2));
        game.Wait(0.5f);
        // A negative bonus makes the result slower by as much. 60 is above 51 and earns no star,
        // 40 lies between 51 and 32.5 and earns one, 30 lies between 32.5 and 28.5 and earns two.
        // The short ride adds little enough to stay within these limits.
        GameManager::timer->TrickBonus = -times[stars];
        GameManager::PlayerJustFinished();
        ASSERT_TRUE(game.Until(isOn(GameScreenType::PostGame), 4));
        game.Wait(2.5f);
        game.Picture(std::to_string(stars));
        EXPECT_EQ(GameManager::playerState->starsEarned, stars);
        bool goesOn = Scene::Find("PostGame/Forward/Next") != nullptr;
        EXPECT_EQ(goesOn, stars > 0) << "without a star the way on stays closed";
        // Either button starts the same level again, which the next round needs.
        game.Tap(goesOn ? "PostGame/Buttons/Retry" : "PostGame/Forward/Again");
        ASSERT_TRUE(game.Until([] { return GameManager::AllReady; }, 3));
    }
}
