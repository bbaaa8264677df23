#include <gtest/gtest.h>

#include <cstdio>

#include "race/GameManager.h"
#include "support/Journey.h"
#include "support/TestRider.h"

class Levels : public testing::TestWithParam<std::string> {};

// A careful rider, who has no more than two thumbs and what he sees, gets through.
TEST_P(Levels, CanBeFinishedWithoutAFall) {
    std::string file = GetParam(), name = file.substr(0, file.find('-'));
    Journey game("level-" + name);
    game.Start();
    game.OpenLevel(name);
    TestRider rider("assets/levels/" + file + ".json", TestRider::Style::Steady);
    int frame = 0;
    TestRider::Result result = rider.Ride([&] {
        if (++frame == 1000) game.Picture("on-the-way");
    });
    for (float x : result.falls) ADD_FAILURE() << "fell at " << x;
    EXPECT_TRUE(result.finished) << "stopped at " << GameManager::player->Position().x;
    std::printf("%s: %.2f s\n", file.c_str(), result.time);
}

INSTANTIATE_TEST_SUITE_P(Shipped, Levels,
                         testing::Values("1-first-light", "2-timber-yard", "3-high-water", "4-thin-air",
                                         "5-the-works", "6-green-wave", "7-short-fuse", "8-king-of-the-hill"),
                         [](const auto& level) { return "Level" + level.param.substr(0, 1); });
