/*
 * Plays one race against another player from the garage to its result, once for cups and once
 * ranked, taking a picture at each stage and checking that the opponent really rides.
 */
#include <gtest/gtest.h>

#include "engine/input/Input.h"
#include "engine/scene/Scene.h"
#include "race/GameManager.h"
#include "support/OnlineGame.h"
#include "ui/UIManager.h"

// A whole race against another player through its screens.
class VersusRace : public testing::TestWithParam<bool> {};

TEST_P(VersusRace, LeadsFromTheGarageToItsResult) {
    bool isRanked = GetParam();
    OnlineGame game;
    game.OpenGarage(isRanked);
    game.Game.Picture("garage");
    game.FindOpponent(isRanked);
    game.Game.Picture("pre-race");
    game.StartRace();
    Input::Simulate(Key::Up, true);
    game.Game.Wait(0.4f);
    game.Game.Picture("start");
    game.Game.Wait(4);
    game.Game.Picture("ride");
    // After 0.4 and 4 seconds of riding, the opponent must be more than 10 units past the start.
    EXPECT_GT(GameManager::ai->Position().x, GameManager::startPos.x + 10);
    game.Finish(90);
    game.Game.Wait(1);
    game.Game.Picture("result");
}

INSTANTIATE_TEST_SUITE_P(, VersusRace, testing::Bool(),
                         [](const auto& test) { return test.param ? "Ranked" : "ForCups"; });
