/*
 * Takes the focus from the game for ten seconds, by window events and a device clock set by hand,
 * and checks what the absence costs. A ride alone has to stop in its pause screen, fall silent and
 * go on from the same place. Against an opponent no screen may come up: the multiplayer race has
 * to count the seconds missed, the ranked one must not.
 */
#include <SDL.h>
#include <gtest/gtest.h>

#include "bike/BikeInputFile.h"
#include "engine/Engine.h"
#include "engine/audio/Audio.h"
#include "engine/base/DateTime.h"
#include "engine/input/Input.h"
#include "engine/scene/Scene.h"
#include "race/Timer.h"
#include "support/OnlineGame.h"
#include "support/Race.h"
#include "ui/UIManager.h"

// Another window has the keys for so long.
static void LookAwayFor(int seconds) {
    // Queues the event and runs one step of 0.02 seconds, so that the game has a chance to take it
    // up before the next thing happens.
    auto tell = [](SDL_WindowEventID what) {
        SDL_Event event{};
        event.type = SDL_WINDOWEVENT;
        event.window.event = static_cast<Uint8>(what);
        SDL_PushEvent(&event);
        Engine::Advance(0.02, false);
    };
    // The device clock stands still at this moment during the steps below and then jumps by the
    // whole absence, just before the focus returns. It keeps that last value after the function
    // ends.
    DateTime now = DateTime::UtcNow();
    DateTime::SetDeviceClock([now] { return now; });
    tell(SDL_WINDOWEVENT_FOCUS_LOST);
    // 50 steps of 0.02 seconds make one second, so looking away for 10 seconds takes 500 steps.
    for (int i = 0; i < 50 * seconds; ++i) Engine::Advance(0.02, false);
    DateTime::SetDeviceClock([=] { return now + TimeSpan::Seconds(seconds); });
    tell(SDL_WINDOWEVENT_FOCUS_GAINED);
}

TEST(LookingAway, PausesARideAlone) {
    Race race;
    Input::Simulate(Key::Up, true);
    race.Ride(1);
    float time = GameManager::TimeElapsed(), place = GameManager::player->Position().x;
    double heard = 0;
    Audio::SetListener(
        [&](const std::vector<float>& passed) { heard += static_cast<double>(passed.size()); });
    LookAwayFor(10);
    // Sound that is passed around the change of focus is let through, up to a fifth of
    // AudioClip::Rate over the whole absence.
    EXPECT_LT(heard, AudioClip::Rate * 2 * 0.1) << "it is silent meanwhile";
    // The listener writes to a local variable, so it has to go before the test returns.
    Audio::SetListener({});
    race.Game.Wait(1);
    race.Game.Picture("back");
    EXPECT_TRUE(UIManager::IsScreenActive(GameScreenType::Pause));
    EXPECT_NEAR(GameManager::TimeElapsed(), time, 0.05f);
    EXPECT_NEAR(GameManager::player->Position().x, place, 0.5f);
    race.Game.Tap("Pause/Resume");
    race.Game.Wait(1);
    // The throttle has been held since the start, so resuming is enough to move the bike.
    EXPECT_GT(GameManager::player->Position().x, place + 5);
}

class LookingAwayFromOthers : public testing::TestWithParam<bool> {};

// Both riders stand still. In a multiplayer race their clock doesn't, and the opponent gets his lead; a ranked
// one goes on from where it was.
TEST_P(LookingAwayFromOthers, CountsInMultiplayerRaces) {
    OnlineGame game;
    game.OpenGarage(GetParam());
    game.FindOpponent(GetParam());
    game.StartRace();
    game.Game.Wait(1);
    GameScreenType screen = UIManager::currentScreenType;
    int frame = GameManager::ai->Get<BikeInputFile>()->frameNumber;
    float time = GameManager::TimeFakeElapsed(), place = GameManager::player->Position().x;
    LookAwayFor(10);
    game.Game.Wait(0.04f);
    EXPECT_EQ(UIManager::currentScreenType, screen);
    // With 10 seconds counted, the opponent's recording has to be 50 * 10 = 500 frames further on;
    // with 0 it has to be where it was. The 25 frames allowed are half a second.
    int counted = GetParam() ? 0 : 10;
    EXPECT_NEAR(GameManager::TimeFakeElapsed(), time + counted, 0.15f);
    EXPECT_NEAR(GameManager::timer->TotalTimeElapsed(), time + counted, 0.15f);
    EXPECT_NEAR(GameManager::ai->Get<BikeInputFile>()->frameNumber, frame + 50 * counted, 25);
    EXPECT_NEAR(GameManager::player->Position().x, place, 1);
}

INSTANTIATE_TEST_SUITE_P(, LookingAwayFromOthers, testing::Bool(), [](const auto& isRanked) {
    return std::string(isRanked.param ? "Ranked" : "Multiplayer");
});
