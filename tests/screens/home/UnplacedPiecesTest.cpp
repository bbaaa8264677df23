/*
 * Builds interface pieces from templates written in the tests, or directly in code, and runs
 * engine frames by hand to check them without a whole game. The pointer and the cup list are
 * created inactive, so that the tests decide when they wake up. Both the cup list and the offers
 * work in a folder of their own, deleted at the end. Global values such as the time scale, the
 * level and the race count are set before the step that reads them.
 */
#include <gtest/gtest.h>
#include <unistd.h>

#include "core/StartupState.h"
#include "data/DataManager.h"
#include "engine/Engine.h"
#include "engine/animation/Tween.h"
#include "engine/base/Time.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Template.h"
#include "engine/storage/Files.h"
#include "online/MultiplayerManager.h"
#include "screens/home/CupLevelList.h"
#include "screens/home/PlayerPointerBehaviour.h"
#include "screens/home/PromoScheduler.h"

// Pieces that no screen holds yet.

static void Wait(float seconds) {
    // Time passes in frames of 0.02 seconds, so 0.54 seconds are about 27 of them, and a wait of
    // zero runs none.
    for (float time = 0; time < seconds; time += 0.02f) Engine::Frame(0.02, false);
}

TEST(PlayerPointer, GlidesAlsoInAPauseAndKeepsTheHelmetUpright) {
    SceneObject& object = Template::Read("pointer", R"({
      "name": "Pointer", "active": false,
      "components": { "RectTransform": {}, "PlayerPointerBehaviour": {} },
      "children": [{ "name": "Visual", "children": [{ "name": "PlayerPointer", "children": [
        { "name": "PlayerCircle", "components": { "RectTransform": {}, "Button": {} } } ] }] }]
    })")
                              ->Create();
    Ref<SceneObject> circle = object.Find("Visual/PlayerPointer/PlayerCircle");
    // Before the start of the game no helmet is made. The second true wakes the pointer once more
    // and must not add a second helmet.
    for (bool isStarted : {false, true, true}) {
        StartupState::Initialized = isStarted;
        object.SetActive(true);
        EXPECT_EQ(circle->ChildCount(), isStarted ? 1 : 0) << "one helmet, once the game has started";
        object.SetActive(false);
    }
    object.SetActive(true);
    auto& pointer = *object.Get<PlayerPointerBehaviour>();
    int presses = 0;
    // This press comes before a delegate is set. It has to pass without one, and it isn't counted
    // below.
    circle->Get<Button>()->Press();
    pointer.clickDelegate = Action<>::Free([&] { ++presses; });
    circle->Get<Button>()->Press();
    EXPECT_EQ(presses, 1);

    // With the scale at zero the game stands still, so the glide has to run on real frame time.
    Time::Scale = 0;
    pointer.SetPosition({10, 20}, false);
    pointer.SetPosition({110, -80}, true);
    // No frame has run since the call, so the glide hasn't left its starting point yet.
    EXPECT_EQ(pointer.anchoredPosition(), vec2(10, 20));
    Wait(0.54f);
    EXPECT_EQ(pointer.anchoredPosition(), vec2(110, -80));
    Time::Scale = 1;
    // The parent is turned by 130 degrees. After one frame a step of one unit up within the circle
    // must still be one unit up in the world, so the circle has turned against it.
    object.SetLocalEuler({0, 0, 130});
    Wait(0.02f);
    EXPECT_NEAR(circle->ToWorld(vec3(0, 1, 0)).y - circle->ToWorld(vec3(0)).y, 1, 0.001f);
}

TEST(CupLevels, FillAsFarAsThePlayerHasCome) {
    // The process number keeps runs side by side out of each other's files.
    Files::SetFolder(testing::TempDir() + "dirtwing-cups-" + std::to_string(getpid()));
    PlayerState::PlayerMultiplayerLevels =
        PlayerMultiplayerLevelLineupManager::DefinePlayerMultiplayerLevels();
    SceneObject& list = Template::Read("cups", R"({
      "name": "Leagues", "active": false,
      "components": {
        "RectTransform": { "SizeDelta": [400, 300] },
        "ScrollView": { "Content": "Content" },
        "RecyclingList": { "Cell": "Row", "View": "." },
        "LevelInfoTabBehaviour": { "loopVerticalScrollRect": "." }
      },
      "children": [
        { "name": "Content", "components": { "RectTransform": { "SizeDelta": [400, 0] } } },
        { "name": "Row", "active": false,
          "components": {
            "RectTransform": { "SizeDelta": [400, 50] },
            "LevelInfoScrollIndexCallback": {},
            "LevelSliderBehaviour": { "highlightImage": "Fill/HighlightImageContainer" }
          },
          "children": [{ "name": "Fill", "children": [
            { "name": "IconImage", "components": { "Image": {} } },
            { "name": "NumberImage", "components": { "Image": {} } },
            { "name": "CupText", "components": { "Label": {} } },
            { "name": "LockedPanelContainer" },
            { "name": "HighlightImageContainer", "components": { "Image": {} } }
          ] }]
        }
      ]
    })")
                            ->Create();
    // A movement that doesn't belong to the list. It lasts 5 seconds and so is still under way
    // after the three rounds of 1.1 seconds, when the check at the end needs it.
    float other = 0;
    Tween::Run(SceneObject::Create("other"), "other",
               {.To = vec4(1), .Seconds = 5, .OnStep = [&](vec4 value) { other = value.x; }});
    struct {
        int Level, Cups;
        int Top;               // the first row in view
        float Length, Filled;  // the player's own bar
    } const cases[] = {{1, 150, 1, 0.517f, 0.5f}, {3, 800, 2, 0.552f, 0.667f}, {30, 31000, 25, 1.02f, 1}};
    // The view is 300 high and a row 50, so six rows fit. Level 3 has one row above it and starts
    // at 2; level 1 has nothing above it; level 30 is the last and ends the view, which leaves 25
    // at the top.
    for (const auto& [level, cups, top, length, filled] : cases) {
        MultiplayerManager::MPLevel = level;
        MultiplayerManager::SetCups(cups);
        list.SetActive(true);
        // The bars grow after the list wakes up, so their lengths can be compared once that
        // movement is over.
        Wait(1.1f);
        int first = 30;
        for (const auto& row : list.GetAllInChildren<LevelSliderBehaviour>()) {
            // The row's number follows the first ten characters of its name.
            int shown = std::stoi(row->Object().Name().substr(10));
            first = std::min(first, shown);
            Ref<SceneObject> fill = row->Object().Find("Fill/HighlightImageContainer");
            EXPECT_EQ(fill->Active(), shown <= level) << shown;
            if (shown != level) continue;
            EXPECT_NEAR(row->Object().Find("Fill/LockedPanelContainer")->LocalScale().x, length, 0.001f);
            // The fill is a share of the row's own bar: for level 3 it is 0.552 * 0.667, about
            // 0.368.
            EXPECT_NEAR(fill->LocalScale().x, length * filled, 0.001f);
        }
        EXPECT_EQ(first, top);
        // Switching the list off ends the movements of its rows, and the next case fills it
        // afresh.
        list.SetActive(false);
    }
    float before = other;
    Wait(0.1f);
    EXPECT_GT(other, before) << "only the rows' own movement ends with them";
    Files::DeleteFolder(Files::Folder());
}

TEST(Offers, AreCountedFromTheSixtiethRaceOn) {
    Files::SetFolder(testing::TempDir() + "dirtwing-offers-" + std::to_string(getpid()));
    std::string file = DataManager::PromoCacheFilePath() + "Promos.qelo";
    for (int races : {59, 60, 60, 61}) {
        DataManager::RaceCount = races;
        // A new scheduler is made for each check, so the count can go on only through what the
        // last one has written.
        PromoScheduler().CheckToShowPromos();
        EXPECT_EQ(Files::Exists(file), races >= 60);
    }
    // Three of the four checks reached 60 races, and the repeated 60 counts again, which makes the
    // counter 3.
    EXPECT_EQ(Files::Read(file), R"({"ScheduledPromoOnTop":"0", "LastScheduledPromoOnTop":"0", )"
                                 R"("LastRaceCheck":"61", "RegularCounter":"3"})");
    Files::DeleteFolder(Files::Folder());
}
