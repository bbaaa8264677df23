/*
 * Plays the game as a newcomer would and checks that the tutorial shows a way on. Each test gets a
 * fresh fixture, whose Journey taps, waits and takes pictures, while Scene and UIManager tell what
 * is on the screen. Pointed finds the spot to press, Begin goes from the start panel into the
 * race, and FinishRace ends that race by command. Where a test needs progress, chapters or
 * boosters, it writes them straight into the game's data before it opens the level.
 */
#include <gtest/gtest.h>

#include "data/DataManager.h"
#include "data/LevelData.h"
#include "engine/input/Input.h"
#include "engine/scene/Scene.h"
#include "race/BoostManager.h"
#include "race/GameManager.h"
#include "support/Journey.h"
#include "ui/TutorialService.h"
#include "ui/UIManager.h"

namespace {

class TutorialJourney : public testing::Test {
protected:
    void SetUp() override {
        _game.HasTutorial = true;
        _game.Start();
    }
    // Where the tutorial wants a finger: at the button of a film, or at the tip of the glove.
    static std::string Pointed() {
        // The first film found decides. While it runs without its button the result is empty, even
        // if the glove is there too, so an empty string means that there is nothing to press yet.
        for (const char* film : {"PreGame", "Brakes", "Revive", "Shield", "Nitro"})
            if (Scene::Find(std::string("Tutorial/") + film))
                return Scene::Find(std::string("Tutorial/") + film + "/Play")
                           ? std::string("Tutorial/") + film + "/Play"
                           : "";
        return Scene::Find("Tutorial/Pointer") ? "Tutorial/Pointer" : "";
    }
    // A race can be begun, or is explained: never an empty screen.
    static bool LeadsOn() {
        return !Pointed().empty() || Scene::Find("PreGame/Start/Play") ||
               Scene::Find("PreGame/Ride/Background");
    }
    void Begin() {
        _game.Tap("PreGame/Start/Play");
        if (Scene::Find("PreGame/Ride/Background")) _game.Tap("PreGame/Ride/Background");
        ASSERT_TRUE(_game.Until([] { return UIManager::CurrentScreen() == "Game"; }, 2));
        _game.Wait(0.5f);
    }
    // The gas is held for 1.5 seconds and let go again, then the finish is called directly, so no
    // test depends on the length of a track.
    void FinishRace() {
        Input::Simulate(Key::Up, true);
        _game.Wait(1.5f);
        Input::Simulate(Key::Up, false);
        GameManager::PlayerJustFinished();
        ASSERT_TRUE(_game.Until([] { return UIManager::CurrentScreen() == "PostGame"; }, 5));
    }

    Journey _game{std::string("tutorial-") + testing::UnitTest::GetInstance()->current_test_info()->name()};
};

}  // namespace

// Somebody who knows nothing, and presses only what is pointed at.
TEST_F(TutorialJourney, LeadsToTheFirstResult) {
    std::vector<std::string> way;
    // One entry for each press. The loop ends only after a press on PostGame, and the empty list
    // has to be asked first, because back() needs an entry.
    while (way.empty() || way.back() != "PostGame") {
        ASSERT_LT(way.size(), 8u) << "it leads in a circle";
        ASSERT_TRUE(_game.Until([] { return !Pointed().empty(); }, 30))
            << "nothing is pointed at on " << UIManager::CurrentScreen();
        _game.Wait(0.5f);
        std::string screen = UIManager::CurrentScreen();
        way.push_back(screen);
        _game.Picture(screen);
        EXPECT_FALSE(Scene::Find("PreGame/Info/Bubble/Text")) << "there are no boosters to tap yet";
        _game.Tap(Pointed());
        ASSERT_TRUE(_game.Until([&] { return UIManager::CurrentScreen() != screen; }, 5))
            << "a press on what is pointed at does nothing on " << screen;
        if (UIManager::CurrentScreen() == "Game") FinishRace();
    }
    EXPECT_EQ(way.front(), "Levels");
    // The last entry is PostGame, so the one before it is where the race was begun: with Levels,
    // PreGame, PostGame that is index 1.
    EXPECT_EQ(way[way.size() - 2], "PreGame");
    EXPECT_TRUE(LevelLineupManager::data().GetLevelFromButtonID("1")->CompletionRequirementsMet());
    ASSERT_TRUE(
        _game.Until([] { return GameManager::AllReady && UIManager::CurrentScreen() == "PreGame"; }, 30));
    _game.Wait(0.5f);
    EXPECT_TRUE(LeadsOn());
    EXPECT_FALSE(TutorialService::Tutorial().IsTaskActive("Intro"));
}

// Brakes and boosters: each once, where it is first needed.
TEST_F(TutorialJourney, ExplainsEachThingWhereItIsFirstMet) {
    _game.Wait(3);
    LevelLineupManager::data().GetLevelFromButtonID("1")->SetWinState();
    DataManager::RaceCount = 1;
    struct Lesson {
        const char* level;
        const char* film;     // none: it begins as always
        const char* booster;  // to take along
        int chapter;
    };
    using BoostType = BoostManager::BoostType;
    // The rows share one game and its progress, so their order counts: 3 and 10 follow a level
    // with a film and expect none, and Brakes is expected on 2 and again on 4.
    for (const Lesson& lesson : std::initializer_list<Lesson>{{"2", "Brakes", nullptr, 1},
                                                              {"3", nullptr, nullptr, 1},
                                                              {"4", "Brakes", nullptr, 1},
                                                              {"9", "Revive", "Revive", 2},
                                                              {"10", nullptr, nullptr, 2},
                                                              {"17", "Shield", "Shield", 3},
                                                              {"25", "Nitro", "Nitro", 4}}) {
        SCOPED_TRACE(lesson.level);
        DataManager::LastUnlockedChapter = lesson.chapter;
        auto level = LevelLineupManager::data().GetLevelFromButtonID(lesson.level);
        _game.OpenLevel(level->Name);
        _game.Wait(0.5f);
        // A film that has not shown its button yet gives nothing to press, so a row with a film
        // may pass without a way on.
        EXPECT_TRUE(LeadsOn() || lesson.film);
        // The missing film is asked for first, as a null pointer must not be compared with a
        // string. Level 25 goes straight to its film; level 9 is begun and reset before Revive may
        // show, and so is level 3, to see that Brakes stays away after a failure too.
        if (!lesson.film ||
            lesson.film != std::string("Nitro")) {  // the others wait until he has failed once
            EXPECT_TRUE(Pointed().empty());
            Begin();
            GameManager::ExecuteCommand(GameCommand::HardReset);
            ASSERT_TRUE(_game.Until([] { return UIManager::CurrentScreen() == "PreGame"; }, 5));
            _game.Wait(0.5f);
        }
        std::string film = std::string("Tutorial/") + (lesson.film ? lesson.film : "Brakes");
        ASSERT_EQ(static_cast<bool>(Scene::Find(film)), lesson.film != nullptr);
        if (lesson.film) {
            EXPECT_FALSE(Scene::Find("PreGame/Start")) << "the film stands alone";
            _game.Wait(1);
            _game.Picture(std::string(lesson.film) + "-" + lesson.level);
            ASSERT_TRUE(_game.Until([&] { return static_cast<bool>(Scene::Find(film + "/Play")); }, 15));
            // Comparing with a std::string compares the letters, not the pointers. Up is held
            // instead of tapping the button, and the rider must get more than 1 further within the
            // second.
            if (lesson.level == std::string("4")) {  // with the keyboard: the same press goes on as gas
                float start = GameManager::player->Position().x;
                Input::Simulate(Key::Up, true);
                _game.Wait(1);
                EXPECT_GT(GameManager::player->Position().x, start + 1);
                Input::Simulate(Key::Up, false);
            } else {
                _game.Tap(film + "/Play");
            }
            _game.Wait(0.5f);
        } else {
            Begin();
        }
        // A tap on the play button must not leave PreGame yet. The first tap on the pointer
        // chooses the booster, the second starts the race with it.
        if (lesson.booster) {
            ASSERT_TRUE(Scene::Find("Tutorial/PlayButton"));
            _game.Picture(std::string(lesson.booster) + "-select");
            _game.Tap("Tutorial/PlayButton");
            EXPECT_EQ(UIManager::CurrentScreen(), "PreGame") << "the booster comes first";
            _game.Tap("Tutorial/Pointer");
            _game.Wait(0.2f);
            _game.Picture(std::string(lesson.booster) + "-play");
            _game.Tap("Tutorial/Pointer");
            // A row with a booster needs a film too, since the film decides the type: Shield
            // stands for Invincibility, and what is neither Revive nor Shield for Nitro.
            BoostType type = lesson.film == std::string("Revive")   ? BoostType::Revive
                             : lesson.film == std::string("Shield") ? BoostType::Invincibility
                                                                    : BoostType::Nitro;
            EXPECT_TRUE(BoostManager::CheckIfBoostActive(type));
        }
        ASSERT_TRUE(_game.Until([] { return UIManager::CurrentScreen() == "Game"; }, 2));
        FinishRace();
        _game.Wait(0.5f);
    }
    EXPECT_TRUE(TutorialService::Tutorial().IsTaskCompleted("Boosters"));
}

TEST_F(TutorialJourney, LetsThoseRideWhoHaveNoBoosterLeft) {
    LevelLineupManager::data().GetLevelFromButtonID("1")->SetWinState();
    DataManager::LastUnlockedChapter = 4;
    BoostManager::GetBoost(BoostManager::BoostType::Nitro).Count = 0;
    _game.OpenLevel(LevelLineupManager::data().GetLevelFromButtonID("25")->Name);
    ASSERT_TRUE(_game.Until([] { return Pointed() == "Tutorial/Nitro/Play"; }));
    _game.Tap(Pointed());
    _game.Wait(0.5f);
    // Begin taps the usual start panel, so this passes only if the tutorial gives way to it after
    // the film, instead of waiting for a booster to be chosen.
    Begin();
}
