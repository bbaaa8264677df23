/*
 * Shares the game from the popup for free coins and checks that the reward is paid, the text is
 * copied, and a message appears and goes away. A second share by the other button must not pay
 * again.
 */
#include <gtest/gtest.h>

#include "data/DataManager.h"
#include "engine/Device.h"
#include "engine/scene/Scene.h"
#include "support/Journey.h"
#include "ui/UIManager.h"

// Without a social network, too, the game can be shared: by whatever the player pastes it into.
TEST(Share, PaysAndSaysWhatHasBecomeOfIt) {
    Journey game("share");
    game.Start();
    game.Wait(2.2f);  // home opens
    int coins = DataManager::Coins();
    game.Tap("Levels/Tools/FreeCoins");
    game.Wait(0.5f);
    game.Picture("free-coins");
    game.Tap("PopupFreeCoins/FBButton");
    game.Wait(0.3f);
    game.Picture("copied");
    EXPECT_EQ(DataManager::Coins(), coins + 7500);
    EXPECT_NE(Device::CopiedText().find("https://"), std::string::npos);
    EXPECT_FALSE(UIManager::IsScreenActive(GameScreenType::PopupFreeCoins));
    EXPECT_TRUE(Scene::Find("Toast"));
    EXPECT_FALSE(Scene::Find("Levels/Tools/FreeCoins")) << "there are no more";
    game.Wait(2);
    EXPECT_FALSE(Scene::Find("Toast"));

    // The button that leads here is gone after the first share, so the popup is opened directly to
    // try the second one.
    UIManager::ToggleScreen(GameScreenType::PopupFreeCoins, true);
    game.Wait(0.5f);
    game.Tap("PopupFreeCoins/TwitterButton");
    game.Wait(0.3f);
    game.Picture("once");
    EXPECT_EQ(DataManager::Coins(), coins + 7500);
}
