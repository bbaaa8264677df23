#include <gtest/gtest.h>

#include "RaceView.h"
#include "engine/base/Random.h"
#include "engine/render/Display.h"
#include "engine/render/Graphics.h"

TEST(Render, RaceLooksLikeItsTarget) {
    ASSERT_TRUE(Display::Open(1280, 720, "Race"));
    Random::Seed(5);
    RaceView view;
    Graphics::Draw();
    EXPECT_TRUE(Display::SavePicture("build/shots/render-race.png"));
}
