/*
 * Opens a level and rides it by letting frames pass, after bringing up the race screen if it isn't
 * there.
 */
#include "support/Race.h"

#include <gtest/gtest.h>

#include "bike/BikeControl.h"
#include "engine/base/Time.h"
#include "ui/UIManager.h"

Race::Race(const std::string& level) {
    Game.Start();
    Game.OpenLevel(level);
}

void Race::Ride(float seconds) {
    if (UIManager::currentScreenType != GameScreenType::Game) {
        Time::Scale = 1;
        GameManager::playerControl->Unfreeze();
        UIManager::SwitchScreen(GameScreenType::Game);
        ASSERT_TRUE(Game.Until([] { return !GameManager::gamePaused; }, 1));
    }
    Game.Wait(seconds);
}

void Race::Do(GameCommand command) {
    GameManager::ExecuteCommand(command);
    // AllReady must fall first, or its old value would end the next wait before the restart.
    ASSERT_TRUE(Game.Until([] { return !GameManager::AllReady; }, 1));
    ASSERT_TRUE(Game.Until([] { return GameManager::AllReady; }, 2));
    Game.Wait(0.04f);
}
