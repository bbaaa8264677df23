/*
 * Feeds Pace with made-up times, so nothing really sleeps. The caller asks Wait how long to hold
 * back, then calls Begin, which returns the seconds the frame is to count.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>

#include "engine/base/Pace.h"

TEST(Pace, TellsEvenTimesWhereADisplaySetsIt) {
    for (double rate : {59.94, 144.0}) {
        Pace pace(0);
        double now = 0, told = 0;
        pace.Begin(now, rate);
        for (int picture = 1; picture <= 300; ++picture) {
            now = picture / rate + 0.0005 * (picture % 4);  // woken late, sometimes
            EXPECT_LE(pace.Wait(now), 0) << "the display waits for it";
            // The rate asked for is slightly above the display's, 60 for 59.94, so the display
            // remains the slower of the two.
            double seconds = pace.Begin(now, std::floor(rate) + 1);
            told += seconds;
            // The first 100 pictures are left for it to settle.
            if (picture > 100) {
                EXPECT_NEAR(seconds, 1 / rate, 0.0003) << rate;
            }
        }
        EXPECT_NEAR(told, now, 0.003) << "none of it is lost";
    }
}

TEST(Pace, IsSetByTheClockWhereNothingWaits) {
    Pace pace(0);
    double now = 0;
    // Each frame takes 2 ms of work plus the wait; now is shared, so a second count goes on where
    // the first ended.
    auto count = [&](double end) {
        int frames = 0;
        for (; now < end; now += 0.002, ++frames) {
            now += std::max(pace.Wait(now), 0.0);
            EXPECT_LT(pace.Begin(now, 60), 0.6);
        }
        return frames;
    };
    EXPECT_NEAR(count(10), 600, 1);
    now += 0.5;
    // One second remains after the pause; making up for it would add about 30 frames.
    EXPECT_NEAR(count(11.5), 60, 2) << "a long one isn't made up for in haste";
}
