/*
 * Gives commands to GameManager and checks both their effect and that its queue is empty
 * afterwards. One test flips six settings and reads each through its getter; the other puts a
 * change of a setting and a save before two resets, so that a restart meets commands still
 * waiting.
 */
#include <gtest/gtest.h>

#include "data/BikeData.h"
#include "data/DataManager.h"
#include "data/LevelData.h"
#include "data/SettingsData.h"
#include "engine/Device.h"
#include "support/Race.h"
#include "ui/UIManager.h"

using Command = GameCommand;

TEST(Commands, FlipTheSettings) {
    Journey game("commands");
    game.Start();
    SettingsData& settings = SettingsManager::data();
    struct Switch {
        Command command;
        bool (SettingsData::*get)() const;
    };
    const Switch switches[] = {{Command::ToggleSingleplayerGhost, &SettingsData::GetSPGhost},
                               {Command::ToggleSettingsMusic, &SettingsData::GetMusic},
                               {Command::ToggleSettingsSfx, &SettingsData::GetSfx},
                               {Command::ToggleSettingsHD, &SettingsData::GetHD},
                               {Command::ToggleSettingsControl, &SettingsData::GetAccelerometer},
                               {Command::ToggleNotifications, &SettingsData::GetNotification}};
    for (const Switch& test : switches) {
        bool was = (settings.*test.get)();
        GameManager::ExecuteCommand(test.command);
        game.Wait(0.1f);  // the quality of the pictures changes behind a popup
        // Only a change is asked for, so the test doesn't depend on what the settings begin with.
        EXPECT_NE((settings.*test.get)(), was) << static_cast<int>(test.command);
    }
    EXPECT_TRUE(GameManager::commandQueue.empty());
    EXPECT_FALSE(UIManager::IsScreenActive(GameScreenType::PopupLoading));
}

// A restart that waits for its frame doesn't lose what waits before it.
TEST(Commands, WaitForTheirTurn) {
    Race race;
    race.Ride(0.5f);
    bool hd = SettingsManager::data().GetHD();
    // The second Reset makes the restart happen at once, with the setting and the save asked for
    // before it. The setting must have flipped all the same, and the two resets together count as
    // one restart.
    for (Command command : {Command::ToggleSettingsHD, Command::SaveGameSP, Command::Reset, Command::Reset})
        GameManager::ExecuteCommand(command);
    EXPECT_FALSE(GameManager::AllReady) << "asked for twice, it restarts at once";
    race.Game.Wait(0.3f);
    EXPECT_TRUE(GameManager::AllReady);
    EXPECT_EQ(GameManager::TotalTimesRestarted, 1);
    EXPECT_NE(SettingsManager::data().GetHD(), hd);
    EXPECT_TRUE(GameManager::commandQueue.empty());
}
