#include <gtest/gtest.h>

#include "bike/BikeControl.h"
#include "engine/input/Input.h"
#include "race/GameManager.h"
#include "support/Journey.h"

// From the first scene into the first level: it loads, the bike stands ready, and the throttle is all it
// needs.
TEST(Race, BeginsAndIsRidden) {
    Journey game("race");
    game.Start();
    game.Wait(1);
    game.Picture("levels");
    game.OpenLevel("1");
    game.Picture("start");
    GameManager::playerControl->Unfreeze();
    GameManager::ExecuteCommand(GameCommand::PauseOff);
    Input::Simulate(Key::Up, true);
    game.Wait(5);
    game.Picture("ride");
    EXPECT_GT(GameManager::player->Position().x, 80);
    EXPECT_FALSE(GameManager::playerControl->DeathBrake);
}
