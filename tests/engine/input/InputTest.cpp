/*
 * Feeds hand-made SDL events to the input layer and checks what it makes of them. The helpers only
 * queue events; Input learns of them at the next Poll, which stands for one frame. So each test
 * queues what the player does, polls, and then reads the touches, typed text, axes or back key of
 * that frame. The window of 800 by 600 gives the scale for the positions expected below.
 */
#include <SDL.h>
#include <gtest/gtest.h>

#include "engine/base/Time.h"
#include "engine/input/Input.h"
#include "engine/render/Display.h"

namespace {

// As the system reports what the player does.
class InputTest : public testing::Test {
protected:
    InputTest() {
        Display::Open(800, 600, "input");
        Input::Poll();
    }
    static void Mouse(bool isDown, int x, int y, Uint32 which = 0) {
        SDL_Event event{};
        event.type = isDown ? SDL_MOUSEBUTTONDOWN : SDL_MOUSEBUTTONUP;
        event.button.which = which;
        event.button.button = SDL_BUTTON_LEFT;
        event.button.x = x;
        event.button.y = y;
        SDL_PushEvent(&event);
    }
    // Takes fractions of the window, counted from the top left, while touches are in pixels from
    // the bottom left: 0.25, 0.25 becomes 200 and 600 - 150 = 450. The finger's id stays 0, so all
    // calls speak of the same finger.
    static void Finger(Uint32 type, float x, float y) {
        SDL_Event event{};
        event.type = type;
        event.tfinger.touchId = 5;
        event.tfinger.x = x;
        event.tfinger.y = y;
        SDL_PushEvent(&event);
    }
    static void Press(SDL_Keycode key, bool isDown = true) {
        SDL_Event event{};
        event.type = isDown ? SDL_KEYDOWN : SDL_KEYUP;
        event.key.keysym.sym = key;
        SDL_PushEvent(&event);
    }
};

}  // namespace

TEST_F(InputTest, TakesBackASignForEachReportOfAHeldBackspace) {
    for (int i = 0; i < 3; ++i) Press(SDLK_BACKSPACE);
    Input::Poll();
    EXPECT_EQ(Input::Typed(), "\b\b\b");
}

TEST_F(InputTest, CountsMouseAndFingerAsOneTouchEach) {
    Finger(SDL_FINGERDOWN, 0.25f, 0.25f);
    Mouse(true, 200, 150, SDL_TOUCH_MOUSEID);  // the system's own echo of the finger
    Mouse(true, 600, 150);
    Input::Poll();
    ASSERT_EQ(Input::Touches().size(), 2u);
    EXPECT_EQ(Input::Touches()[0].Position, vec2(200, 450));
    EXPECT_EQ(Input::Touches()[1].Position, vec2(600, 450));
    // Only the finger moves, to 0.5 * 800 = 400; the mouse, with no event of its own, has to turn
    // from begun to held.
    Finger(SDL_FINGERMOTION, 0.5f, 0.25f);
    Input::Poll();
    EXPECT_EQ(Input::Touches()[0].Position, vec2(400, 450));
    EXPECT_EQ(Input::Touches()[1].Phase, Touch::Phase::Held);
    Finger(SDL_FINGERUP, 0.5f, 0.25f);
    Input::Poll();
    EXPECT_EQ(Input::Touches()[0].Phase, Touch::Phase::Ended);
    // An ended touch is told of in one poll only. What remains is the mouse, still down.
    Input::Poll();
    EXPECT_EQ(Input::Touches().size(), 1u);
}

// Within one slow frame the button is let go and pressed again, and stays down.
TEST_F(InputTest, LosesNoPressInASlowFrame) {
    Mouse(true, 100, 100);
    Input::Poll();
    // The first poll may only tell of the release, at the old place. The press waits for the next
    // poll, or the touch would seem to slide from 100 to 300.
    Mouse(false, 100, 100);
    Mouse(true, 300, 100);
    Input::Poll();
    ASSERT_EQ(Input::Touches().size(), 1u);
    EXPECT_EQ(Input::Touches()[0].Phase, Touch::Phase::Ended);
    EXPECT_EQ(Input::Touches()[0].Position.x, 100);
    Input::Poll();
    ASSERT_EQ(Input::Touches().size(), 1u);
    EXPECT_EQ(Input::Touches()[0].Phase, Touch::Phase::Began);
    EXPECT_EQ(Input::Touches()[0].Position.x, 300);
    Input::Poll();
    EXPECT_EQ(Input::Touches().size(), 1u);

    Press(SDLK_ESCAPE);
    // Down and up arrive in the same poll, so looking only at whether the key is down afterwards
    // would miss it.
    Press(SDLK_ESCAPE, false);
    Input::Poll();
    EXPECT_TRUE(Input::BackPressed());
    Input::Poll();
    EXPECT_FALSE(Input::BackPressed());
}

TEST_F(InputTest, RidesByKeysAndByTilt) {
    // No engine frame runs here to set the delta that the axes move by. A hundred polls of 0.02
    // are two seconds, enough for them to reach their ends.
    Time::UnscaledDelta = 0.02f;
    Press(SDLK_w);
    Press(SDLK_LEFT);
    for (int i = 0; i < 100; ++i) Input::Poll();
    EXPECT_EQ(Input::Axis("Accelerate"), 1);
    EXPECT_EQ(Input::Axis("Break"), 0);
    EXPECT_GT(Input::Axis("Vertical"), 0.95f) << "leans back";
    EXPECT_EQ(Input::Axis("Horizontal"), 0) << "an axis that nothing is bound to";
    Press(SDLK_LEFT, false);
    Press(SDLK_RIGHT);
    Input::Poll();
    EXPECT_LT(Input::Axis("Vertical"), 0) << "the other side answers at once";

    SDL_Event event{};
    event.type = SDL_SENSORUPDATE;
    // The sign turns and gravity becomes the unit: minus half of it is told as 0.5.
    event.sensor.data[0] = -SDL_STANDARD_GRAVITY / 2;  // the right edge is lower
    SDL_PushEvent(&event);
    Input::Poll();
    EXPECT_FLOAT_EQ(Input::Acceleration().x, 0.5f);
}
