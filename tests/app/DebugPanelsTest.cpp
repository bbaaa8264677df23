/*
 * Plays through the development tools by tapping and pressing keys as a person would, then checks
 * the player's data behind them. The panel behind Debug/Switch comes first, then what F2 and F1
 * bring up, and finally a level is started from the list. The development flag is set before the
 * Journey is created.
 */
#include <gtest/gtest.h>

#include "data/BikePartData.h"
#include "data/DataManager.h"
#include "data/LevelData.h"
#include "engine/Device.h"
#include "engine/input/Input.h"
#include "race/GameManager.h"
#include "support/Journey.h"

// Holds the key for 0.1 s, so that some frames see it down, then waits for the screen to react.
static void Press(Journey& game, Key key) {
    Input::Simulate(key, true);
    game.Wait(0.1f);
    Input::Simulate(key, false);
    game.Wait(0.5f);
}

TEST(DebugPanels, StartAnyLevelAndChangeWhatThePlayerHas) {
    Device::IsDevelopmentBuild = true;
    Journey game;
    game.Start();

    game.Tap("Debug/Switch");
    game.Wait(0.5f);
    for (const char* button : {"RemoveCoins", "AddCoins", "AddStars", "UnlockLevels", "ShowInfo"})
        game.Tap(std::string("Debug/Panel/") + button);
    EXPECT_EQ(DataManager::Coins(), 10000);
    EXPECT_FALSE(LevelLineupManager::data().GetLevelFromButtonID("20")->IsLocked());
    game.Wait(1.5f);
    game.Picture("console");
    // Takes back both changes checked above: the coins return to 400 and level 20 is locked again.
    game.Tap("Debug/Panel/ResetAll");
    EXPECT_EQ(DataManager::Coins(), 400);
    EXPECT_TRUE(LevelLineupManager::data().GetLevelFromButtonID("20")->IsLocked());
    game.Tap("Debug/Switch");

    Press(game, Key::F2);
    game.Picture("player");
    game.Tap("Debug/Overlay/OtherPanelDebug/AddPart", 2);
    EXPECT_EQ(BikePartManager::data().GetPartRecord(0, 1)->Count, 2);
    Press(game, Key::F2);

    Press(game, Key::F1);
    game.Picture("levels");
    game.Tap("Debug/Overlay/PanelLevelsDebug/Scroll/Content/Panel/lvl-12");
    // An ASSERT, because LevelRecord is dereferenced right after it.
    ASSERT_TRUE(game.Until([] { return GameManager::AllReady; }));
    EXPECT_EQ(GameManager::LevelRecord->Name, "12");
}
