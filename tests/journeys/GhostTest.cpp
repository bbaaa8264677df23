/*
 * Rides level 1 twice and compares the ghost of the second ride with the path noted during the
 * first. Positions are stored by tick of the race clock, fifty to a second, so both rides can be
 * compared at equal moments. The recording is given a fall on the way to show that the ghost
 * follows its events as well as its line. After that come a restart once the ghost is through, and
 * a quicker finish that must replace the best ride.
 */
#include <gtest/gtest.h>

#include <cmath>
#include <map>

#include "bike/BikeControl.h"
#include "bike/BikeInputFile.h"
#include "bike/BikeManager.h"
#include "bike/BikeStateData.h"
#include "bike/RagdollBehaviour.h"
#include "data/DataManager.h"
#include "engine/input/Input.h"
#include "engine/render/Renderer.h"
#include "online/MultiplayerManager.h"
#include "race/GameManager.h"
#include "support/Journey.h"
#include "ui/UIManager.h"

// The best ride is kept, and rides along the next time: on the same line, at the same moments.
TEST(Ghost, RidesTheBestRide) {
    Journey game("ghost");
    // Goes through the screens before the race and returns only when the clock runs. A failed
    // ASSERT leaves just this lambda, not the test.
    auto start = [&] {
        game.OpenLevel("1");
        game.Tap("PreGame/Start/Play");
        game.Tap("PreGame/Ride/Background");
        ASSERT_TRUE(game.Until([] { return UIManager::IsScreenActive(GameScreenType::Game); }, 2));
        ASSERT_TRUE(game.Until([] { return !GameManager::gamePaused; }, 2));
    };
    game.Start();
    start();
    Input::Simulate(Key::Up, true);
    // Rounds the clock to the nearest tick: 2 seconds give 100, and so do 2.004.
    auto moment = [] { return static_cast<int>(std::lround(GameManager::TimeElapsed() * 50)); };
    std::map<int, vec2> way;
    while (GameManager::TimeElapsed() < 5) {
        way[moment()] = vec2(GameManager::player->Position());
        game.Wait(0.02f);
    }
    Input::ReleaseAll();
    GameManager::PlayerJustFinished();
    ASSERT_TRUE(game.Until([] { return UIManager::IsScreenActive(GameScreenType::PostGame); }, 5));

    start();
    ASSERT_TRUE(GameManager::ai);
    EXPECT_FALSE(BikeManager::AIBike->GetInChildren<RagdollEntityTrigger>(true))
        << "his fall into a pit would restart the race";
    auto order = [](const Ref<SceneObject>& bike, const char* part) {
        return bike->Find<SpriteRenderer>(part)->SortingOrder;
    };
    const char *lowest = "Player_parts/FarArm/Upper", *highest = "Player_parts/Spine/Head/Look";
    // Sorting orders decide who is drawn on top. Even the ghost's foremost part must lie behind
    // the rearmost part of the player, yet all of him stays above 19.
    EXPECT_LT(order(GameManager::ai, highest), order(GameManager::player, lowest)) << "he covers the player";
    EXPECT_LT(order(GameManager::ai, lowest), order(GameManager::ai, highest));
    EXPECT_GT(order(GameManager::ai, lowest), 19) << "obstacles cover him";
    // The record begins a moment before the clock does; the ghost makes that up until the finish.
    float worst = 0, last = 0;
    int compared = 0, fallen = 0;
    // A fall from tick 100 to tick 140 is written into the recording. The loop below runs once per
    // tick and finds the ragdoll active in about 40 rounds.
    GameManager::ai->Get<BikeInputFile>()->Replay.CrashEvents = {{EventLifecycle::Start, 100},
                                                                 {EventLifecycle::End, 140}};
    while (GameManager::TimeElapsed() < 4.5f) {
        auto then = way.find(moment());
        // The first half second is left out, and so are ticks that the first ride didn't note
        // because rounding skipped them.
        if (then != way.end() && GameManager::TimeElapsed() > 0.5f) {
            vec2 ghost(GameManager::ai->Position());
            last = glm::distance(ghost, then->second);
            worst = std::max(worst, last);
            ++compared;
        }
        fallen += GameManager::ai->Get<BikeControl>()->Ragdoll->Object().Active();
        // The player sets off 0.4 seconds later than in the recorded ride, so the ghost can't
        // simply be copying him.
        if (moment() == 20) Input::Simulate(Key::Up, true);
        if (moment() == 120) game.Picture("rides");
        game.Wait(0.02f);
    }
    Input::ReleaseAll();
    EXPECT_GT(compared, 100);
    EXPECT_LT(worst, 2.2f);
    // The gap may reach 2.2 on the way, but it must have closed to under 0.6 by the last
    // comparison.
    EXPECT_LT(last, 0.6f);
    EXPECT_NEAR(fallen, 40, 4) << "he falls and gets up when his record says so";

    // Whoever begins again after the ghost has finished meets it again.
    ASSERT_TRUE(game.Until([] { return GameManager::ai->Get<BikeStateData>()->dead; }, 9));
    GameManager::ExecuteCommand(GameCommand::HardReset);
    game.Wait(0.5f);
    game.Tap("PreGame/Start/Play");
    game.Tap("PreGame/Ride/Background");
    ASSERT_TRUE(game.Until([] { return GameManager::TimeElapsed() > 2 && !GameManager::gamePaused; }, 4));
    // Until returns just after the second second, which is tick 100 of the first ride.
    EXPECT_LT(glm::distance(vec2(GameManager::ai->Position()), way[100]), 2.2f);

    GameManager::PlayerJustFinished();
    ASSERT_TRUE(game.Until([] { return UIManager::IsScreenActive(GameScreenType::PostGame); }, 5));
    // The ghost of this race is still the ride of 5 seconds. Only the retry loads the new best
    // one, finished just after 2.
    EXPECT_NEAR(MultiplayerManager::EnemyReplayData->AdjustedTime, 5, 0.1);
    GameManager::ExecuteCommand(GameCommand::RetryGame);
    ASSERT_TRUE(game.Until([] { return UIManager::IsScreenActive(GameScreenType::PreGame); }, 2));
    EXPECT_NEAR(MultiplayerManager::EnemyReplayData->AdjustedTime, 2, 0.1) << "the new best ride";
}
