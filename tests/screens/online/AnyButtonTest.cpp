/*
 * Presses random buttons and keys in online races while the server now and then fails, and turns
 * every unexpected error in the log into a test failure. The test's number seeds the rolls, so a
 * failing run can be started again with the same choices. When the play stays in the menus too
 * long, the test opens a new race itself. At the end no loading screen may be left.
 */
#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/input/Input.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Button.h"
#include "race/GameManager.h"
#include "support/OnlineGame.h"
#include "ui/UIManager.h"

// Whatever is pressed in races against others, and whatever the server says meanwhile: nothing fails, and
// nobody is left on a screen without a way on.
class AnyButton : public testing::TestWithParam<int> {
protected:
    void SetUp() override {
        Log::SetListener([](Log::Level level, const std::string& line) {
            // The test makes the server answer 500 on purpose, so error lines that mention it are
            // expected.
            bool isAboutServer = line.find(" 500") != std::string::npos;
            if (level == Log::Level::Error && !isAboutServer) ADD_FAILURE() << line;
        });
    }
    // The listener goes before the game's own members are destroyed, so errors logged while they
    // close aren't counted.
    void TearDown() override { Log::SetListener({}); }

    // The result is used as an index, so it has to stay below sides: 0 to 5 for the six keys.
    int Roll(int sides) { return _random.Next(0, sides); }
    void PressAButton() {
        std::vector<Ref<Button>> shown = Scene::Find("SafeArea")->GetAllInChildren<Button>();
        // A screen may show no button at all, and then there is nothing to roll for.
        if (!shown.empty())
            _game.Game.Tap(
                shown[static_cast<std::size_t>(Roll(static_cast<int>(shown.size())))]->Object().Path());
    }
    void PressAKey() {
        constexpr Key keys[] = {Key::Escape, Key::Space, Key::Up, Key::Left, Key::Right, Key::R};
        Key key = keys[Roll(std::size(keys))];
        Input::Simulate(key, true);
        // Held for 0.1 to 2 seconds.
        _game.Game.Wait(0.1f * static_cast<float>(1 + Roll(20)));
        Input::Simulate(key, false);
    }

    OnlineGame _game;
    Random _random{static_cast<std::uint32_t>(GetParam())};
};

TEST_P(AnyButton, DoesNoHarm) {
    int races = 0, inMenus = 0;
    for (int i = 0; i < 250 && !HasFailure(); ++i) {
        // Of twenty rolls nine press a button and seven a key. 16 and 17 end a ride if one is
        // under way, 18 changes the server's answer, and 19 just lets time pass.
        int choice = Roll(20);
        if (choice < 9) PressAButton();
        if (choice >= 9 && choice < 16) PressAKey();
        bool rides = GameManager::initialized && GameManager::AllReady && GameManager::RaceStarted;
        if (choice == 16 && rides) GameManager::BikeJustDied();
        if (choice == 17 && rides) GameManager::PlayerJustFinished();
        if (choice == 18) _game.Server.Status = Roll(3) == 0 ? 500 : 200;
        // The condition is never met, so this is a plain wait of 0 to 0.98 seconds.
        _game.Until([] { return false; }, 0.02f * static_cast<float>(Roll(50)));
        // Counts steps in a row outside a race; a single step inside sets it back to 0. The
        // sixteenth opens the garage.
        inMenus = GameManager::initialized ? 0 : inMenus + 1;
        if (inMenus > 15) {
            _game.OpenGarage(Roll(2) == 0);
            _game.Game.Tap("Garage/BikeCustomizePanel/Info/BuyRaceButton/Race/Play");
            inMenus = 0;
            ++races;
        }
    }
    // The last press may have begun to look for a race.
    _game.Game.Wait(5);
    EXPECT_TRUE(_game.Until([] {
        return !UIManager::IsScreenActive(GameScreenType::PopupLoading) &&
               !UIManager::IsScreenActive(GameScreenType::PopupPreGameLoading);
    }));
    // Without a single race started the run would have proved nothing.
    EXPECT_GT(races, 0);
}

// The upper end is left out, so the seeds are 1 and 2.
INSTANTIATE_TEST_SUITE_P(, AnyButton, testing::Range(1, 3));
