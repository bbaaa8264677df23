/*
 * Checks two steps on the way to a race: leaving a loading that takes too long, and the panel that
 * opens the garage after the log-in. The first test moves the clocks by hand instead of waiting,
 * the second builds a small panel of its own and clicks it before and after it is unlocked.
 */
#include <gtest/gtest.h>

#include "core/ServerTime.h"
#include "data/LevelData.h"
#include "engine/base/Time.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "level/LevelManager.h"
#include "online/MultiplayerManager.h"
#include "screens/online/MultiplayerPanelBehaviour.h"
#include "support/OnlineGame.h"
#include "ui/CanvasOneAtATimeBehaviour.h"
#include "ui/UIManager.h"

TEST(LoadingARace, CanBeLeftWhenItTakesTooLong) {
    OnlineGame game;
    game.OpenGarage(false);
    game.Game.Tap("Garage/BikeCustomizePanel/Info/BuyRaceButton/Race/Play");
    // The clocks may only be moved once loading is under way, or there would be no wait to cut
    // short.
    ASSERT_TRUE(game.Until([] { return LevelManager::loadingProgressPreObjects > 1; }));
    ServerTime::Update(ServerTime::Now() + TimeSpan::Seconds(31));  // a clock that is set right
    game.Game.Wait(0.02f);
    EXPECT_FALSE(Scene::Find("PopupPreGameLoading/ErrorPanel"));
    // Only real time counts for the limit: the same 31 seconds on the server's clock showed no
    // error, here they do.
    Time::RealNow += 31;
    game.Game.Wait(0.02f);
    game.Game.Picture("too-long");
    game.Game.Tap("PopupPreGameLoading/ErrorPanel/Home");
    game.Game.Wait(1);
    EXPECT_FALSE(UIManager::IsScreenActive(GameScreenType::PopupPreGameLoading));
    EXPECT_EQ(UIManager::currentScreenType, GameScreenType::Levels);

    // The loading that was left must not disturb the next one, which has to run through and take
    // its popup away.
    game.OpenGarage(false);
    game.FindOpponent(false);
    EXPECT_FALSE(Scene::Find("PopupPreGameLoading"));
}

// The panel for races for cups waits for the log-in.
TEST(MultiplayerPanel, LeadsToTheGarageOnceHeIsLoggedIn) {
    OnlineGame game;
    // Holds just the three children that the panel's fields name, so the test doesn't depend on
    // the layout of the real screen.
    auto source = Template::Read("panel", R"({
        "components": { "RectTransform": {}, "MultiplayerPanelBehaviour": {
            "_raceButton": "Race", "_leaderboard": "Leaderboard", "_achievements": "Achievements" } },
        "children": [
            { "name": "Race", "components": { "RectTransform": {}, "UIButtonSimpleDelegate": {} } },
            { "name": "Leaderboard", "components": { "RectTransform": {}, "PointerUpHandler": {} } },
            { "name": "Achievements", "components": { "RectTransform": {}, "PointerUpHandler": {} } } ] })");
    Ref<SceneObject> canvas = Scene::FindComponent<CanvasOneAtATimeBehaviour>()->CanvasSafeArea;
    SceneObject& object = source->Create(canvas.Get());
    Ref<MultiplayerPanelBehaviour> panel = object.Get<MultiplayerPanelBehaviour>();
    using Status = MultiplayerPanelBehaviour::MPStatus;
    game.Game.Wait(0.1f);
    EXPECT_EQ(panel->Status(), Status::LOCKED_W_MESSAGE);
    // A click on the locked panel must lead nowhere. The same call opens the garage after
    // EnableRaceButton and also selects a multiplayer level.
    panel->OnRaceClick();
    EXPECT_NE(UIManager::currentScreenType, GameScreenType::Garage);
    panel->EnableRaceButton(true);
    panel->OnRaceClick();
    EXPECT_EQ(UIManager::currentScreenType, GameScreenType::Garage);
    EXPECT_TRUE(LevelLineupManager::data().IsSelectedMultiplayer());
}
