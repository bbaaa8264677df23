/*
 * Plays the game with random input and turns every logged error into a test failure. Each step
 * either taps a visible button, holds a key for a while or ends the ride, and then lets a random
 * time pass. At the end no loading screen may still be open. The seed comes from the test's
 * parameter, so a run that failed can be repeated with the same choices.
 */
#include <gtest/gtest.h>

#include "engine/Device.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/input/Input.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Button.h"
#include "race/GameManager.h"
#include "support/Journey.h"
#include "ui/UIManager.h"

// Whoever presses whatever there is, at any moment, meets no error and is never left on a loading screen.
class AnyKey : public testing::TestWithParam<int> {
protected:
    void SetUp() override {
        Device::IsDevelopmentBuild = false;  // the developers' own buttons tell mistakes as errors
        Log::SetListener([](Log::Level level, const std::string& line) {
            if (level == Log::Level::Error) ADD_FAILURE() << line;
        });
    }
    // The log outlives the test, so the listener must not stay behind in it.
    void TearDown() override { Log::SetListener({}); }

    template <class T>
    T OneOf(const std::vector<T>& all) {
        // The list must not be empty: there would be nothing to pick.
        return all[static_cast<std::size_t>(_random.Next(0, static_cast<int>(all.size())))];
    }
    void PressAButton() {
        std::vector<Ref<Button>> shown = Scene::Find("SafeArea")->GetAllInChildren<Button>();
        if (!shown.empty()) _game.Tap(OneOf(shown)->Object().Path());
    }
    void PressAKey() {
        Key key = OneOf(std::vector{Key::Escape, Key::Space, Key::Up, Key::Left, Key::Right, Key::R});
        Input::Simulate(key, true);
        // Holds the key for some tenths of a second, and always lets go of it afterwards.
        _game.Wait(0.1f * static_cast<float>(_random.Next(1, 20)));
        Input::Simulate(key, false);
    }
    static void EndTheRide(bool well) {
        if (!UIManager::IsScreenActive(GameScreenType::Game)) return;
        if (well) {
            GameManager::PlayerJustFinished();
        } else {
            GameManager::BikeJustDied();
        }
    }

    Journey _game{"any-key-" + std::to_string(GetParam())};
    Random _random{static_cast<std::uint32_t>(GetParam())};
};

TEST_P(AnyKey, DoesNoHarm) {
    _game.Start();
    for (int i = 0; i < 400 && !HasFailure(); ++i) {
        int choice = _random.Next(0, 10);
        // Values below 6 tap a button, 6 and 7 press a key, 8 finishes the ride and 9 crashes it.
        if (choice < 6) PressAButton();
        if (choice == 6 || choice == 7) PressAKey();
        if (choice >= 8) EndTheRide(choice == 8);
        _game.Wait(0.02f * static_cast<float>(_random.Next(0, 50)));
    }
    // Gives a loading screen that has just opened the time to close by itself.
    _game.Wait(5);
    EXPECT_FALSE(UIManager::IsScreenActive(GameScreenType::PopupLoading));
    EXPECT_FALSE(UIManager::IsScreenActive(GameScreenType::PopupPreGameLoading));
}

// The end of the range is left out, so the seeds are 1 and 2.
INSTANTIATE_TEST_SUITE_P(Journeys, AnyKey, testing::Range(1, 3));
