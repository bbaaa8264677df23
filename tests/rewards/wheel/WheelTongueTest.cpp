/*
 * Turns a wheel under its tongue at three frame rates and counts how often the tongue is pushed
 * aside, then checks that it hangs straight at each of the eight resting places.
 */
#include <gtest/gtest.h>

#include <cmath>

#include "engine/Engine.h"
#include "rewards/wheel/WheelTongue.h"

TEST(WheelTongue, FlicksOncePerPegAtAnyFrameRateAndHangsStraightOverEachPrize) {
    for (double frame : {0.1, 0.02, 0.004}) {
        SceneObject& wheel = SceneObject::Create("wheel");
        auto& tongue = SceneObject::Create("tongue").Add<WheelTongue>();
        tongue.Wheel = wheel;
        float bend = 0, most = 0;
        int flicks = 0;
        bool isPushed = false;
        for (int i = 1; i * frame < 8; ++i) {
            wheel.SetLocalEuler({0, 0, static_cast<float>(i * frame * 90)});
            Engine::Frame(frame, false);
            float now = -std::remainder(tongue.Object().LocalEuler().z, 360.0f);
            // Counts only the frame in which a push begins, so one that lasts several frames is
            // one flick.
            if (bool wasPushed = std::exchange(isPushed, now > bend + 0.01f); isPushed && !wasPushed)
                ++flicks;
            most = std::max(most, now);
            bend = now;
        }
        // 90 degrees a second for 8 seconds are 720 degrees, so 2 times 8 flicks.
        EXPECT_EQ(flicks, 16) << "two turns past eight pegs, " << frame << " s each frame";
        EXPECT_GT(most, 15);
        EXPECT_LE(most, tongue.Bend + 0.1f);
        for (int prize = 0; prize < 8; ++prize) {
            wheel.SetLocalEuler({0, 0, static_cast<float>(prize * 45)});
            for (int i = 0; i * frame < 1; ++i) Engine::Frame(frame, false);
            EXPECT_NEAR(std::remainder(tongue.Object().LocalEuler().z, 360.0f), 0, 0.1f) << "prize " << prize;
        }
    }
}
