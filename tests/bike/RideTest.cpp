/*
 * Rides a bike over laid-out ground with simulated keys and compares distances, times and angles
 * with fixed numbers. A test usually places the bike with Put, holds keys down, and calls Ride in
 * steps of 0.02 s until something happens or a time limit ends the loop. The limits make a bike
 * that never gets there fail a check instead of hanging the run. Measured values are also printed,
 * which helps when the tuning changes. Tolerances are part of the contract: they say how far the
 * handling may drift.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <cstdio>

#include "bike/BikeControl.h"
#include "bike/BikeManager.h"
#include "engine/Engine.h"
#include "engine/input/Input.h"
#include "engine/render/ParticleSystem.h"
#include "race/GameManager.h"
#include "support/ProvingGround.h"

// How the first bike rides, measured: every level is built for these numbers.

constexpr float Step = 0.02f;

TEST(Ride, GathersSpeedAndBrakes) {
    ProvingGround ground("ride-speed");
    // It stands for a second first, so that settling on its wheels isn't measured as part of the
    // start.
    ground.Put({-50, 0});
    ground.Ride(1);
    float from = ground.Place().x;
    Input::Simulate(Key::Up, true);
    float time = 0;
    // One single run: time and distance go on from row to row, so each way is counted from the
    // start and not from the speed before.
    for (auto [speed, way] : {std::pair(10, 3.8f), {14, 8}, {18, 15}, {20, 20}, {25, 40}, {30, 84}}) {
        while (ground.Speed() < static_cast<float>(speed) && time < 10) ground.Ride(Step), time += Step;
        std::printf("%d u/s after %.1f u, %.2f s\n", speed, ground.Place().x - from, time);
        // The tolerance grows with the way: about 0.7 at 3.8 units, about 5.5 at 84.
        EXPECT_NEAR(ground.Place().x - from, way, 0.5f + 0.06f * way) << speed;
        if (speed == 20) {
            EXPECT_NEAR(time, 1.75f, 0.12f);
        }
    }
    while (time < 40 && ground.Place().x < 880) ground.Ride(Step), time += Step;
    std::printf("top %.1f u/s\n", ground.Speed());
    // Read after 40 s or at x = 880, whichever comes first.
    EXPECT_NEAR(ground.Speed(), 35, 1);

    for (auto [speed, way] : {std::pair(14, 9), {17, 13}, {20, 17}, {25, 26}}) {
        ground.Put({0, 0}, static_cast<float>(speed));
        float x = ground.Place().x;
        Input::Simulate(Key::Down, true);
        // Below 0.1 u/s counts as standing, since the speed may never be exactly zero.
        for (time = 0; ground.Speed() > 0.1f && time < 5; time += Step) ground.Ride(Step);
        std::printf("from %d u/s to a stop in %.1f u\n", speed, ground.Place().x - x);
        EXPECT_NEAR(ground.Place().x - x, way, 2) << speed;
        EXPECT_FALSE(ground.Crashed());
    }
}

// On a slope the brake holds it, and backwards it goes only once it stands.
TEST(Ride, ParksAndGoesBackwards) {
    ProvingGround ground("ride-back");
    ground.Lay({{0, 0}, {100, 40}});
    // The slope climbs 40 in 100, about 22 degrees, and is 4 high at x = 10. So the bike starts
    // just above it, tilted to match, at 3 u/s uphill.
    ground.Put({10, 4.3f}, 3, 22);
    Input::Simulate(Key::Down, true);
    ground.Ride(1);
    // The first second is for coming to a stop; only the two after it must show no movement.
    float parked = ground.Place().x;
    ground.Ride(2);
    EXPECT_NEAR(ground.Place().x, parked, 0.02f);
    Input::ReleaseAll();
    ground.Ride(1);
    EXPECT_LT(ground.Speed(), -1);

    ground.Lay();
    ground.Put({0, 0}, 10);
    Input::Simulate(Key::Backspace, true);
    float slowest = 10;
    for (float time = 0; ground.Speed() > 0 && time < 3; time += Step) {
        ground.Ride(Step);
        // Holds the last step's speed plus 0.1 for jitter, so a push forward while braking shows
        // up at once.
        EXPECT_LT(ground.Speed(), slowest + 0.1f) << "it brakes first";
        slowest = ground.Speed();
    }
    ground.Ride(3);
    EXPECT_NEAR(ground.Speed(), -14, 4);
    EXPECT_FALSE(ground.Crashed());
}

TEST(Ride, RaisesItsFrontWheelAsFastAsAThumbFollows) {
    ProvingGround ground("ride-wheelie");
    // Leans back for the given time at 14 u/s under power and returns the greatest angle reached
    // within three seconds or until the fall.
    auto lean = [&](float seconds) {
        ground.Put({0, 0}, 14);
        Input::Simulate(Key::Up, true);
        ground.Ride(0.5f);
        Input::Simulate(Key::Left, true);
        float tenAfter = 0, most = 0;
        for (float time = 0; time < 3 && !ground.Crashed(); time += Step) {
            if (time >= seconds) Input::Simulate(Key::Left, false);
            ground.Ride(Step);
            // Zero means not reached yet. Step is added because the ride up to this angle has
            // already taken place.
            if (tenAfter == 0 && ground.Angle() > 10) tenAfter = time + Step;
            most = std::max(most, ground.Angle());
        }
        std::printf("leaned back for %.1f s: 10 degrees after %.2f s, most %.0f%s\n", seconds, tenAfter, most,
                    ground.Crashed() ? ", falls" : "");
        EXPECT_NEAR(tenAfter, 0.3f, 0.06f);
        return most;
    };
    // The longer the lean, the greater the risk: 0.6 s peaks near 30 degrees, 0.9 s can still be
    // caught, 1.2 s tips the bike over.
    EXPECT_NEAR(lean(0.6f), 30, 6);
    EXPECT_FALSE(ground.Crashed());
    lean(0.9f);
    EXPECT_FALSE(ground.Crashed());
    lean(1.2f);
    EXPECT_TRUE(ground.Crashed()) << "it rides on, standing on its tail";
}

TEST(Ride, TurnsItsWheelsAtOnceWhenItGoesTheOtherWay) {
    ProvingGround ground("ride-wheels");
    BikeControl& bike = *GameManager::playerControl;
    for (float speed : {-6.0f, 6.0f}) {
        // Half a second the wrong way gives the wheels a spin against the coming direction. Then
        // all three bodies are reversed together, so that only the spin is left to correct.
        ground.Put({0, 0}, -speed);
        ground.Ride(0.5f);
        for (const Ref<RigidBody>& body : {bike.BodyRbody, bike.WheelARbody, bike.WheelBRbody})
            body->SetVelocity({speed, 0});
        ground.Ride(2 * Step);
        // Rolling to the right means turning clockwise, a negative spin, so speed and spin must
        // differ in sign after just two steps.
        for (const Ref<RigidBody>& wheel : {bike.WheelARbody, bike.WheelBRbody})
            EXPECT_LT(wheel->Spin() * speed, 0) << speed;
    }
}

// The lean on the ground counts frames: where drawing is slower, the race has more of them than are drawn.
TEST(Ride, LiftsItsWheelAsHighOnSlowAndFastDisplays) {
    ProvingGround ground("ride-frames");
    for (int rate : {30, 144}) {
        ground.Put({0, 0}, 14);
        Input::Simulate(Key::Up, true);
        ground.Ride(0.5f);
        Input::Simulate(Key::Left, true);
        float most = 0;
        // One and a half seconds at either rate: 45 frames at 30, 216 at 144.
        for (int frame = 0; frame < rate * 3 / 2; ++frame) {
            // Let go after 0.6 s, at frame 18 or 86, which is the lean that gives about 30 degrees
            // in the wheelie test.
            if (frame == rate * 3 / 5) Input::Simulate(Key::Left, false);
            Engine::Advance(1.0 / rate, false);
            most = std::max(most, ground.Angle());
        }
        EXPECT_NEAR(most, 30, 8) << rate;
    }
}

TEST(Ride, TurnsOverInAJump) {
    ProvingGround ground("ride-turn");
    for (Key key : {Key::Left, Key::Right}) {
        // High up, so that a whole turn fits in before the ground comes.
        ground.Put({0, 90}, 15);
        float start = ground.Angle(), time = 0;
        Input::Simulate(key, true);
        // Relies on Angle running on past a full turn; an angle that wrapped around would never
        // differ by 360.
        for (; std::fabs(ground.Angle() - start) < 360 && time < 3; time += Step) ground.Ride(Step);
        std::printf("a turn in %.2f s\n", time);
        EXPECT_NEAR(time, 1.55f, 0.1f);
    }
    // Let go, it runs on for a third of a second, and then stays as it is.
    Input::Simulate(Key::Right, false);
    // Right was the last key held, so the bike still turns clockwise and the run-on is negative.
    float released = ground.Angle();
    ground.Ride(0.9f);
    float left = ground.Angle();
    std::printf("runs on by %.0f degrees\n", left - released);
    EXPECT_NEAR(left - released, -95, 15);
    ground.Ride(0.2f);
    EXPECT_NEAR(ground.Angle(), left, 5);
}

TEST(Ride, SurvivesLandingsThatAreNearlyLevel) {
    ProvingGround ground("ride-landing");
    for (auto [angle, survives] :
         {std::pair(-80, false), {-60, true}, {-30, true}, {0, true}, {30, true}, {60, true}, {85, false}}) {
        ground.Put({0, 12}, 20);
        while (ground.Place().y > 2.2f) ground.Ride(Step);
        // Set just before touch-down, so the angle at landing is the one from the table and not
        // what the fall made of it.
        ground.Tilt(static_cast<float>(angle));
        for (float time = 0; time < 2 && !ground.Crashed(); time += Step) ground.Ride(Step);
        std::printf("lands at %d degrees: %s, %.0f u/s\n", angle, ground.Crashed() ? "falls" : "rides on",
                    ground.Speed());
        EXPECT_EQ(ground.Crashed(), !survives) << angle;
    }
}

// A ramp, and behind it the ground falls away, as it does in most jumps.
static std::vector<vec2> HillJump(float length, float height) {
    std::vector<vec2> points;
    // A parabola that starts flat and is steepest at the edge, where it rises by 2 * height /
    // length. That is 0.4 or about 22 degrees for 7 x 1.4, and 0.83 or about 40 degrees for 12 x
    // 5.
    for (float x = 0.7f; x < length; x += 0.7f) points.push_back({x, height * x * x / length / length});
    points.push_back({length, height});
    // The back side drops steeply, so its foot lies only a little behind the edge: 3.8 units for a
    // height of 5.
    float foot = length + height / 1.327f;
    // From there the ground sinks by 6 over 42 units in a curve that is level at both ends and 3
    // down at the middle.
    for (float way = 0; way <= 1; way += 0.02f)
        points.push_back({foot + 42 * way, -6 * way * way * (3 - 2 * way)});
    return points;
}

// A burst below each wheel, but not after every little hop.
TEST(Ride, ThrowsUpDustWhereItLands) {
    ProvingGround ground("ride-dust");
    auto dustOfAFall = [&](float height) {
        ground.Put({0, height}, 12);
        // Puffs fade again, so the greatest number seen in any step is kept rather than the last.
        std::size_t most = 0;
        for (float time = 0; time < 2; time += Step) {
            ground.Ride(Step);
            std::size_t puffs = 0;
            for (const auto& particles :
                 BikeManager::PlayerBike->Find("Smoke")->GetAllInChildren<ParticleSystem>(true))
                if (particles->Object().Name().starts_with("Landing")) puffs += particles->Particles().size();
            most = std::max(most, puffs);
        }
        return most;
    };
    EXPECT_EQ(dustOfAFall(0.3f), 0u);
    EXPECT_GE(dustOfAFall(6), 9u) << "one wheel may be done before the other lands";
}

// The turn that a steep ramp gives stays in the bike until the rider leans: pace is a choice with a risk.
TEST(Ride, FallsAfterFastJumpsThatAreLeftAlone) {
    struct Jump {
        float length, height;
        // A zero means that no such speed is tried for this ramp.
        int safe, deadly;  // speeds at its foot
    };
    ProvingGround ground("ride-jumps");
    for (Jump jump : {Jump{7, 1.4f, 28, 0},
                      {12, 2, 28, 0},
                      {12, 2.6f, 20, 26},
                      {12, 3.2f, 14, 20},
                      {12, 5, 0, 20},
                      {8, 5, 0, 16}}) {
        ground.Lay(HillJump(jump.length, jump.height));
        auto falls = [&](int speed) {
            ground.Put({-30, 0}, static_cast<float>(speed));
            for (float time = 0; time < 7 && !ground.Crashed(); time += Step) {
                // Power only below the wanted speed, which keeps the run-up steady. No leaning key
                // is touched, so the turn from the ramp is left alone.
                Input::Simulate(Key::Up, ground.Speed() < static_cast<float>(speed));
                ground.Ride(Step);
            }
            std::printf("ramp %.0f x %.1f at %d u/s: %s\n", jump.length, jump.height, speed,
                        ground.Crashed() ? "falls" : "rides on");
            return ground.Crashed();
        };
        // The zero is tested first, so a ramp without a safe speed isn't ridden for it; the next
        // line does the same for deadly ones.
        EXPECT_FALSE(jump.safe && falls(jump.safe));
        EXPECT_TRUE(!jump.deadly || falls(jump.deadly));
    }
}

// Each bike pulls in its own way: how long it takes from standing to 20.
class Bikes : public testing::TestWithParam<std::pair<int, float>> {};

TEST_P(Bikes, PullInTheirOwnWay) {
    auto [bike, seconds] = GetParam();
    ProvingGround ground("ride-bike-" + std::to_string(bike), bike);
    ground.Put({-50, 0});
    ground.Ride(1);
    Input::Simulate(Key::Up, true);
    float time = 0;
    for (; ground.Speed() < 20 && time < 5; time += Step) ground.Ride(Step);
    std::printf("bike %d: 20 u/s after %.2f s\n", bike, time);
    EXPECT_NEAR(time, seconds, 0.12f);
}

// Pairs of bike number and seconds. Bike 0 has the 1.75 s that the first test also expects at 20
// u/s.
INSTANTIATE_TEST_SUITE_P(All, Bikes,
                         testing::Values(std::pair(0, 1.75f), std::pair(1, 1.5f), std::pair(2, 1.8f),
                                         std::pair(3, 1.7f), std::pair(4, 1.4f), std::pair(5, 1.6f),
                                         std::pair(6, 1.3f)));
