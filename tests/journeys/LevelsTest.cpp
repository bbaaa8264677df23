/*
 * Has a simulated rider drive each shipped level and checks that it can be finished and how many
 * stars that earns. The level's file name is the parameter; its first character is also the button
 * that opens the level. A further test, switched off by default, measures the times from which the
 * star limits are derived. The last one drives the first level with nothing but a held throttle.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <cstdio>

#include "bike/BikeControl.h"
#include "bike/BikeStateData.h"
#include "engine/input/Input.h"
#include "race/GameManager.h"
#include "support/Journey.h"
#include "support/TestRider.h"
#include "ui/UIManager.h"

class Levels : public testing::TestWithParam<std::string> {
protected:
    // Through the whole level, with a picture on the way; the stars that it earns.
    int Ride(TestRider::Style style, const std::string& name) {
        // For "1-first-light" the button is "1". This takes a single digit, so a tenth level would
        // open the first.
        std::string file = GetParam();
        Journey game("level-" + file.substr(0, 1) + "-" + name);
        game.Start();
        game.OpenLevel(file.substr(0, 1));
        TestRider rider("assets/levels/" + file + ".json", style);
        int frame = 0;
        TestRider::Result ride = rider.Ride([&] {
            if (++frame == 1000) game.Picture("on-the-way");
        });
        // A steady rider must not fall at all; a daring one may, as long as he finishes.
        for (float x : ride.falls)
            if (style == TestRider::Style::Steady) ADD_FAILURE() << "fell at " << x;
        EXPECT_TRUE(ride.finished) << "stopped at " << GameManager::player->Position().x;
        int stars = GameManager::playerState->starsEarned;
        std::printf("%s, %s: %.2f s, %d stars\n", file.c_str(), name.c_str(), ride.score, stars);
        return stars;
    }
};

// Two thumbs and what can be seen are enough; care alone earns one star, courage three.
TEST_P(Levels, LetACarefulRiderFinish) { EXPECT_EQ(Ride(TestRider::Style::Steady, "steady"), 1); }
TEST_P(Levels, GiveADaringRiderThreeStars) { EXPECT_EQ(Ride(TestRider::Style::Daring, "daring"), 3); }

// What to write into the table of levels when a track has changed. Run it with
// build/tests/test_journeys --gtest_also_run_disabled_tests --gtest_filter='*StarTimes*'
TEST_P(Levels, DISABLED_MeasureStarTimes) {
    std::string file = GetParam();
    Journey game("stars-" + file.substr(0, 1));
    game.Start();
    auto typical = [&](TestRider::Style style) {
        std::vector<float> scores;
        for (unsigned seed = 1; seed <= 9; ++seed) {
            game.OpenLevel(file.substr(0, 1));
            scores.push_back(TestRider("assets/levels/" + file + ".json", style, seed).Ride().score);
            game.Wait(1);
        }
        // Puts the median of the nine scores at index 4, so one unlucky ride doesn't move the
        // result.
        std::ranges::nth_element(scores, scores.begin() + 4);
        return scores[4];
    };
    // Up to the next half second: 41.2 becomes 82.4, then 83, then 41.5.
    auto roundUp = [](float seconds) { return std::ceil(seconds * 2) / 2; };
    float steady = typical(TestRider::Style::Steady), daring = typical(TestRider::Style::Daring);
    float three = roundUp((steady + daring) / 2);
    // With 50 seconds steady and 40 daring, three stars take 45, two take 47.5 and one takes 75.
    // With 40 and 36, three take 38, and two take 40 because they must lie at least 2 seconds
    // above.
    std::printf("%s: three stars %.1f, two %.1f, one %.1f\n", file.c_str(), three,
                roundUp(std::max(0.95f * steady, three + 2)), roundUp(1.5f * steady));
}

// The first level asks for nothing more.
TEST(FirstLevel, IsFinishedByWhoOnlyHoldsTheThrottle) {
    Journey game("throttle");
    game.Start();
    game.OpenLevel("1");
    // Starts the ride directly, without the screens that usually come before it.
    GameManager::playerControl->Unfreeze();
    UIManager::SwitchScreen(GameScreenType::Game);
    GameManager::ExecuteCommand(GameCommand::PauseOff);
    Input::Simulate(Key::Up, true);
    // A fall ends the waiting as well, so that the check below can tell where it happened.
    ASSERT_TRUE(
        game.Until([] { return GameManager::playerState->finished || GameManager::playerState->dead; }, 60));
    EXPECT_FALSE(GameManager::playerState->dead) << "fell at " << GameManager::player->Position().x;
}

INSTANTIATE_TEST_SUITE_P(Shipped, Levels,
                         testing::Values("1-first-light", "2-timber-yard", "3-high-water", "4-thin-air",
                                         "5-the-works", "6-green-wave", "7-short-fuse", "8-king-of-the-hill"),
                         [](const auto& level) { return "Level" + level.param.substr(0, 1); });
