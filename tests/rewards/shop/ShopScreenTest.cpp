#include <gtest/gtest.h>

#include "engine/input/Input.h"
#include "engine/scene/Scene.h"
#include "support/Journey.h"
#include "ui/UIManager.h"

// Its tip closes by itself, and at once when the player looks through the shop. It also answers who presses a
// price.
TEST(ShopScreen, ExplainsItselfUntilThePageIsMoved) {
    Journey game("shop");
    game.Start();
    UIManager::ToggleScreen(GameScreenType::PopupShop);
    game.Wait(1);
    auto size = [] { return Scene::Find("PopupShop/InfoPanel")->LocalScale().x; };
    auto open = [&](const char* button) {
        game.Tap(button);
        game.Wait(0.5f);
        EXPECT_EQ(size(), 1);
    };
    open("PopupShop/Counters/Info");
    game.Picture("tip");
    game.Wait(3);
    EXPECT_EQ(size(), 0);

    open("PopupShop/Panel/Page/Content/Offers/StarterPack/Price");
    vec2 finger(640, 400);
    for (int i = 0; i < 10; ++i, finger -= vec2(12)) {
        Input::SimulateTouch(1, finger, true);
        game.Wait(0.02f);
    }
    Input::SimulateTouch(1, finger, false);
    game.Wait(0.3f);
    EXPECT_EQ(size(), 0);
}
