/*
 * Drives the level selection with a simulated finger and checks where its pages come to rest. A
 * test opens the screen, sends touches through Drag or Move, lets time pass and then reads the
 * position back through Place. The touches have to come in order, finger down first and lifted
 * last, with a frame between them for the scroll view to react.
 */
#include <gtest/gtest.h>

#include "data/DataManager.h"
#include "data/LevelState.h"
#include "engine/input/Input.h"
#include "engine/scene/Scene.h"
#include "engine/ui/ScrollView.h"
#include "support/Journey.h"
#include "ui/UIManager.h"

namespace {

class LevelPages : public testing::Test {
protected:
    // RaceCount has to be set before the screen opens; with no race ridden the pages don't turn at
    // all.
    void Open(int races) {
        _game.Start();
        DataManager::RaceCount = races;
        UIManager::SwitchScreen(GameScreenType::LevelSelect);
        _game.Wait(0.5f);
    }
    // So many pixels to the side in so many frames, then a rest with the finger down.
    void Drag(float way, int frames, float rest = 0) {
        // The lift repeats the last position, so it adds no movement of its own. For example, -900
        // in 20 frames moves 45 pixels a frame, and a rest lets that speed die down before the
        // finger leaves.
        Move(0, true);
        for (int i = 1; i <= frames; ++i)
            Move(way * static_cast<float>(i) / static_cast<float>(frames), true);
        _game.Wait(rest);
        Input::SimulateTouch(1, _start + vec2(way, 0), false);
        _game.Wait(0.02f);
    }
    void Move(float way, bool isDown) {
        Input::SimulateTouch(1, _start + vec2(way, 0), isDown);
        _game.Wait(0.02f);
    }
    static float Place() {
        // A page is 1120 units wide and the content moves to the left, so x = -2240 gives 2, and a
        // fraction means a stop between two pages.
        return Scene::Find("LevelSelect/Pages")->Get<ScrollView>()->Content->Position.x / -1120;
    }

    // Tests may run side by side.
    Journey _game{std::string("pages-") + testing::UnitTest::GetInstance()->current_test_info()->name()};
    const vec2 _start{640, 360};
};

}  // namespace

TEST_F(LevelPages, TurnExactlyOneAtATime) {
    Open(1);
    struct {
        float Way;
        int Frames;
        float Rest;
        int Page;
    } const drags[] = {
        {-400, 1, 0, 1}, {-60, 2, 0, 2}, {-900, 20, 0, 3},   {-300, 60, 0.5f, 4},
        {40, 1, 0, 3},   {600, 5, 0, 2}, {500, 3, 0, 1},     {500, 3, 0, 0},
        {500, 3, 0, 0},  {-12, 1, 0, 0}, {-100, 4, 0.2f, 1},
    };
    // The rows build on each other, each starting from the page where the last one ended. Even 900
    // pixels turn one page, 12 turn none, and a pull to the right on page 0 stays there. Chapters
    // count from one, so page 3 is chapter 4.
    for (const auto& drag : drags) {
        Drag(drag.Way, drag.Frames, drag.Rest);
        _game.Wait(0.8f);
        EXPECT_NEAR(Place(), drag.Page, 0.01f) << drag.Way << " pixels in " << drag.Frames << " frames";
        EXPECT_EQ(LevelState::CurrentChapter, drag.Page + 1);
    }
}

// Whoever only had a look at the next page comes back to his own.
TEST_F(LevelPages, StayIfTheFingerTurnsBack) {
    Open(1);
    Drag(-400, 1);
    _game.Wait(0.8f);
    for (float side : {-1.0f, 1.0f}) {
        for (float way = 0; way < 300; way += 20) Move(side * way, true);
        // The finger goes out by 300 pixels and is lifted at 150, still well to the side but
        // moving back. The direction at the end has to outweigh the distance. Page 1 has a
        // neighbour on both sides.
        for (float way = 300; way > 150; way -= 10) Move(side * way, true);
        Move(side * 150, false);
        _game.Wait(0.8f);
        EXPECT_NEAR(Place(), 1, 0.01f);
    }
}

TEST_F(LevelPages, FollowTheFingerWithoutAJump) {
    Open(1);
    Move(0, true);
    float before = Place(), most = 0;
    for (int i = 1; i <= 60; ++i) {
        Move(-5.0f * static_cast<float>(i), true);
        // A whole page answers to 1400 pixels of touch, so 5 pixels a frame should give steps of 5
        // here. A larger one is a jump.
        most = std::max(most, std::abs(Place() - before) * 1400);
        before = Place();
    }
    EXPECT_NEAR(most, 5, 0.5f);
    // The full 300 pixels would make 0.214 of a page. The limit of 0.18 leaves about 48 pixels for
    // the pages to start moving.
    EXPECT_GT(before, 0.18f);
}

// A finger that catches the pages on their way lets none of them stand half in view.
TEST_F(LevelPages, NeverStopBetweenTwo) {
    Open(1);
    // The second touch lands 0.02 to 0.22 seconds after the first is lifted. Which page wins is
    // left open, as long as it is a whole one.
    for (int frames = 1; frames < 12; ++frames) {
        Drag(-300, 3);
        _game.Wait(0.02f * static_cast<float>(frames));
        Drag(-12, 1);
        _game.Wait(0.8f);
        EXPECT_NEAR(Place(), std::round(Place()), 0.01f) << "caught after " << frames << " frames";
        // Two drags turn two pages at most, so two taps bring the next round back to where this
        // one began.
        _game.Tap("LevelSelect/Left");
        _game.Tap("LevelSelect/Left");
        _game.Wait(0.8f);
    }
}

TEST_F(LevelPages, StandStillBeforeTheFirstRace) {
    Open(0);
    Drag(-400, 4);
    _game.Wait(0.8f);
    EXPECT_NEAR(Place(), 0, 0.01f);
    EXPECT_EQ(LevelState::CurrentChapter, 1);
    EXPECT_FALSE(Scene::Find("LevelSelect/Right"));
}
