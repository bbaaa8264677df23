/*
 * Rides a bike through the game and compares the names of the sounds playing with what the bike is
 * doing at that moment. The steps build on each other: throttle and boost stay pressed from the
 * moment they are simulated, so the pause, the resume and the crash all meet a running engine. A
 * listener on the mixed sound runs alongside and keeps the highest peak, which is judged after the
 * crash. The second test needs no ride and looks only at the bike templates and their clips.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <set>

#include "bike/BikeControl.h"
#include "bike/BikeSounds.h"
#include "engine/audio/Audio.h"
#include "engine/input/Input.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Template.h"
#include "race/BoostManager.h"
#include "race/GameManager.h"
#include "support/Journey.h"
#include "ui/AudioController.h"
#include "ui/UIManager.h"

using testing::AllOf;
using testing::Contains;
using testing::Not;
using testing::UnorderedElementsAre;

// What a player hears between the start line and the first fall.
TEST(Sounds, TellWhatTheBikeDoes) {
    Journey game("sounds");
    // Highest absolute sample since the listener was set, so it covers the whole ride and not just
    // the crash.
    float loudest = 0;
    Audio::SetListener([&](const std::vector<float>& sound) {
        for (float value : sound) loudest = std::max(loudest, std::abs(value));
    });
    game.Start();
    game.OpenLevel("1");
    game.Wait(1);
    EXPECT_THAT(Audio::Playing(), UnorderedElementsAre("RaceDesert", "Spark/SIdle"));

    GameManager::ExecuteCommand(GameCommand::PauseOff);
    GameManager::playerControl->Unfreeze();
    UIManager::SwitchScreen(GameScreenType::Game);
    Input::Simulate(Key::Up, true);
    game.Wait(0.3f);
    EXPECT_THAT(Audio::Playing(), AllOf(Contains("Spark/SSlow"), Not(Contains("Spark/SIdle"))));
    game.Wait(0.8f);
    EXPECT_THAT(Audio::Playing(), Contains("Spark/SSlowLoop")) << "the start has run into its loop";
    game.Wait(2);
    BoostManager::ActivateBoost(BoostManager::BoostType::Nitro);
    Input::Simulate(Key::Space, true);
    auto isBurning = [] { return std::ranges::count(Audio::Playing(), "NitroActive") > 0; };
    EXPECT_TRUE(game.Until(isBurning, 2));

    // Up and Space are still held here. The exact list shows that the pause silences them, and the
    // boost has to come back afterwards without a new key press.
    GameManager::ExecuteCommand(GameCommand::PauseOn);
    UIManager::SwitchScreen(GameScreenType::Pause);
    game.Wait(0.1f);
    EXPECT_THAT(Audio::Playing(), UnorderedElementsAre("RaceDesert", "Spark/SIdle"));
    GameManager::ExecuteCommand(GameCommand::PauseOff);
    UIManager::SwitchScreen(GameScreenType::Game);
    EXPECT_TRUE(game.Until(isBurning, 2)) << "it goes on after the pause";
    game.Wait(0.3f);
    UIManager::currentScreenType = GameScreenType::RankGame;  // as in every kind of race
    game.Wait(0.3f);
    EXPECT_THAT(Audio::Playing(), Contains(testing::StartsWith("Spark/")));
    UIManager::currentScreenType = GameScreenType::Game;

    // Started together right before the crash, so that the peak is measured with many sounds
    // overlapping.
    for (const char* sound : {"TntExplosion", "GlassBreaking", "NitroActive", "PickupCoin2x"})
        AudioController::PlaySound(sound, 0);
    GameManager::BikeJustDied();
    game.Wait(0.2f);
    EXPECT_THAT(Audio::Playing(), AllOf(Contains("BikeCrash"), Contains("Spark/SAfterCrash")));
    EXPECT_THAT(Audio::Playing(), Not(Contains("NitroActive")));
    game.Wait(1);
    EXPECT_LT(loudest, 1) << "all at once is too much";
    EXPECT_GT(loudest, 0.5f);
    // The listener writes to a local variable, so it has to go before the test returns.
    Audio::SetListener({});

    game.OpenLevel("80");
    game.Wait(1);
    EXPECT_THAT(Audio::Playing(), Contains("RaceSnow")) << "each place has music of its own";
}

TEST(Sounds, GiveEveryBikeAnEngineOfItsOwn) {
    std::set<std::string> engines;
    for (const Ref<Template>& bike : Resources::LoadAll<Template>("Prefabs/Bikes")) {
        std::string engine = bike->Create().Get<BikeSounds>()->Engine;
        engines.insert(engine);
        EXPECT_EQ(Resources::LoadAll<AudioClip>(engine).size(), 8u) << bike->Path();
    }
    // The set drops duplicates, so this counts different engines, not bikes.
    EXPECT_EQ(engines.size(), 7u);
}
