#include <gtest/gtest.h>

#include "bike/BikeControl.h"
#include "engine/input/Input.h"
#include "race/GameManager.h"
#include "support/Journey.h"

// From the first scene into the first level: it loads, the bike stands ready, and the throttle is all it
// needs.
TEST(Race, BeginsAndIsRidden) {
    Journey game;
    game.Start();
    game.OpenLevel("1");
    GameManager::playerControl->Unfreeze();
    GameManager::ExecuteCommand(GameCommand::PauseOff);
    Input::Simulate(Key::Up, true);
    game.Wait(5);
    EXPECT_GT(GameManager::player->Position().x, 80);
    EXPECT_FALSE(GameManager::playerControl->DeathBrake);
}
