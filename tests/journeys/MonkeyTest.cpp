/*
 * Plays 8000 turns of random keys, touches, commands, jumps and losses of focus against a double
 * of the game server. Each turn does one thing, lets a few steps pass and then looks at which
 * screen is open. A race that has stayed on its screen long enough must be running with a bike
 * that can be ridden, and the first error in the log ends the loop. When the turns get stuck in
 * the menus, a random level is loaded, so that most of the play isn't spent there.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <random>

#include "bike/BikeControl.h"
#include "data/LevelData.h"
#include "engine/Device.h"
#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "engine/input/Input.h"
#include "engine/scene/Scene.h"
#include "level/LevelManager.h"
#include "support/GameServerDouble.h"
#include "support/Race.h"
#include "ui/UIManager.h"

// A fixed seed gives the same rolls in each run, so a failure can be repeated by its turn number.
// An additional roll anywhere changes all that follow.
static std::mt19937 dice(7);
// Gives 0 to sides - 1; sides has to be above zero.
static int Roll(int sides) { return static_cast<int>(dice() % static_cast<unsigned>(sides)); }

static void Touch(Journey& game) {
    vec2 place(static_cast<float>(Roll(1280)), static_cast<float>(Roll(720)));
    Input::SimulateTouch(1, place, true);
    // The finger stays down for one to four steps of 0.02 seconds.
    game.Wait(0.02f * static_cast<float>(1 + Roll(4)));
    Input::SimulateTouch(1, place, false);
}

static void DoSomething(Journey& game) {
    constexpr GameCommand commands[] = {
        GameCommand::Reset,   GameCommand::HardReset, GameCommand::ResetCrash,      GameCommand::RetryGame,
        GameCommand::PauseOn, GameCommand::KillBike,  GameCommand::ToggleSettingsHD};
    bool rides = GameManager::initialized && GameManager::AllReady;
    // Out of 100 rolls, 35 go to the keys, 25 to touches, 2 to Escape and one each to a command, a
    // jump ahead, a jump to the finish and a loss of focus. The other 34 only let time pass, and
    // so does a roll whose further condition isn't met.
    int what = Roll(100);
    if (what < 35) {
        // Presses in two cases out of three and releases in the third. A key can stay down over
        // many turns and screens, and can be released without having been pressed.
        Input::Simulate(static_cast<Key>(Roll(5)), Roll(3) > 0);
    } else if (what < 60) {
        Touch(game);
    } else if (what < 62) {
        Input::Simulate(Key::Escape, true);
        game.Wait(0.02f);
        Input::Simulate(Key::Escape, false);
    } else if (what == 62 && GameManager::initialized) {
        GameManager::ExecuteCommand(commands[Roll(std::size(commands))]);
    } else if (what == 63 && rides) {
        GameManager::player->SetPosition(GameManager::player->Position() + vec3(20, 3, 0));
    } else if (what == 64 && rides && Roll(3) == 0) {
        // Just before the finish and above the ground, so that the bike gets there by its own
        // movement or not at all.
        GameManager::player->SetPosition(Scene::FindWithTag("Finish")->Position() + vec3(-4, 3, 0));
    } else if (what == 65 && Roll(4) == 0) {
        Engine::SetFocus(false);
        game.Wait(0.1f);
        Engine::SetFocus(true);
    }
    game.Wait(0.02f * static_cast<float>(1 + Roll(6)));
}

static bool IsInMenu() {
    constexpr GameScreenType raceScreens[] = {GameScreenType::PreGame, GameScreenType::PreGamePause,
                                              GameScreenType::Game,    GameScreenType::Pause,
                                              GameScreenType::Crash,   GameScreenType::PostGame};
    return std::ranges::find(raceScreens, UIManager::currentScreenType) == std::end(raceScreens);
}

// Whatever is pressed, whenever it is: nothing fails, and a race that is shown can be ridden.
TEST(Monkey, BreaksNothing) {
    Device::IsDevelopmentBuild = false;  // the developers' own buttons tell mistakes as errors
    GameServerDouble server;
    Race race;
    std::vector<std::string> errors;
    Log::SetListener([&](Log::Level level, const std::string& line) {
        if (level == Log::Level::Error) errors.push_back(line);
    });
    int onThisScreen = 0, inMenus = 0, races = 0;
    GameScreenType last = GameScreenType::None;
    for (int i = 0; i < 8000 && errors.empty(); ++i) {
        DoSomething(race.Game);
        GameScreenType screen = UIManager::currentScreenType;
        // Counts the arrivals in a race from a menu. This has to come before the next line, as
        // inMenus still tells about the turn before.
        races += inMenus > 0 && screen == GameScreenType::PreGame;  // whoever chose it
        inMenus = IsInMenu() ? inMenus + 1 : 0;
        // The number of turns in a row without a change of screen; a change sets it back to 0.
        onThisScreen = std::exchange(last, screen) == screen ? onThisScreen + 1 : 0;
        if (inMenus > 20) {
            LevelData& levels = LevelLineupManager::data();
            levels.SetSelectedRecord(levels.GetLevelFromList(Roll(levels.RegularLevelCount)));
            LevelManager::LoadLevel();
            // Not 0, so that the race which was just loaded still counts as one that was reached
            // from a menu.
            inMenus = 1;
        }
        bool isRestarting = !GameManager::AllReady || UIManager::IsScreenActive(GameScreenType::PopupLoading);
        // The state of the bike is checked only after 30 turns on the race screen and not during a
        // restart, when a bike that is paused or frozen is in order.
        if (screen != GameScreenType::Game || onThisScreen < 30 || isRestarting) continue;
        const BikeControl& bike = *GameManager::playerControl;
        ASSERT_TRUE(std::isfinite(bike.Object().Position().x)) << i;
        ASSERT_FALSE(GameManager::gamePaused) << i;
        ASSERT_TRUE(bike.Enabled() && bike.BodyRbody->Kind == BodyKind::Dynamic) << i;
        ASSERT_EQ(Time::Scale, 1) << i;
    }
    Log::SetListener({});
    // The message is built only if the check fails, and then there is a first error to read.
    EXPECT_TRUE(errors.empty()) << errors[0];
    // Shows that the turns really got into races and didn't pass by staying in the menus.
    EXPECT_GT(races, 5);
}
