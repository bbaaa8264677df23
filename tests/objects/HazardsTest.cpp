// What kills, and what doesn't: each is ridden into.

#include <gtest/gtest.h>

#include "ObstacleCourse.h"
#include "bike/BikeControl.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Scene.h"
#include "objects/ObstacleInterface.h"
#include "race/BoostManager.h"
#include "race/GameManager.h"

TEST(Hazards, KillOnlyWhileTheyAreDeadly) {
    ObstacleCourse course("hazards");
    struct Case {
        const char* name;
        float height;
        const char* values;
        bool survives;
    };
    for (const Case& test : {
             // The values decide the outcome as much as the kind of hazard: the same axe kills at
             // two heights, but not when it isn't deadly or starts turned by 90 degrees. Lasers
             // and flames are tried on, off, and switched by a trigger.
             Case{"Saw", 0, R"("rotationSpeed": 360)", false},
             Case{"Axe", 4.2f, R"("deadly": true)", false},
             Case{"Axe", 5.6f, R"("deadly": true)", false},  // at his head
             Case{"Axe", 5.6f, R"("deadly": false)", true},
             Case{"Axe", 4.2f, R"("deadly": true, "startRotation": 90)", true},
             Case{"Laser", 0, R"("on": true)", false},
             Case{"Laser", 0, R"("on": false)", true},
             Case{"Laser", 0, R"("on": true, "startTrigger": true)", true},  // goes out as he comes
             Case{"FlamePod", 0, R"("on": true)", false},
             Case{"FlamePod", 0, R"("on": false)", true},
             Case{"FlamePod", 0, R"("on": false, "startTrigger": true)", false},
             Case{"BombRadial", 0.48f, R"("radius": 6, "force": 1, "isKinematic": true)", false},
         }) {
        SceneObject& object = course.Add(test.name, {5, test.height}, test.values);
        // Puts the trigger five units before the hazard, so that it has switched by the time the
        // rider gets there. A burning laser goes out and lets him pass, while a cold flame pod
        // lights up and kills him.
        if (Ref<SceneObject> trigger = object.Find("Start")) trigger->SetLocalPosition({-5, 0, 0});
        // The hazard stands at 5 and the ride ends at 12, so to arrive he must have gone right
        // through it.
        EXPECT_EQ(course.RollTo(12, 14), test.survives) << test.name << " " << test.values;
        course.Clear();
    }

    // A crate in the beam shields whoever rides below it.
    SceneObject& laser = course.Add("Laser", {5, 0}, R"("on": true)");
    SceneObject& roof = SceneObject::Create("roof");
    roof.SetPosition(laser.Position() + vec3(0, 3.5f, 0));
    roof.Add<BoxCollider>();
    EXPECT_TRUE(course.RollTo(12, 14));
    // The same laser must kill once the roof is gone, which shows that the roof was what saved
    // him. DestroyNow takes it away before the next ride begins.
    roof.DestroyNow();
    EXPECT_FALSE(course.RollTo(12, 14));

    // A shield takes the first hit, and lasts.
    Boost& shield = BoostManager::GetBoost(BoostManager::BoostType::Invincibility);
    shield.Activated = true;
    shield.Amount = 1;
    EXPECT_TRUE(course.RollTo(12, 14));
    // The one shield is used up by the hit, yet it stays in use afterwards.
    EXPECT_EQ(shield.Amount, 0);
    EXPECT_TRUE(GameManager::playerControl->ShieldInUse);
}

// Whatever waits for the rider in a level lies in his way, from the road up.
TEST(Hazards, NoticeTheRiderOnTheRoad) {
    Journey game("notice");
    game.Start();
    int count = 0;
    for (const char* level : {"39", "56", "72", "80"}) {
        game.OpenLevel(level);
        for (const Ref<ObstacleTrigger>& trigger : Scene::FindComponents<ObstacleTrigger>()) {
            Ref<Collider> area = trigger->Get<Collider>();
            Bounds bounds = area->WorldBounds();
            if (!area->IsRunning() || bounds.min.y > 500) continue;  // it waits for nobody
            // The ray starts at the top of the area, above its middle, and looks for the road at
            // most 50 units below.
            auto road =
                Physics::RayCast({bounds.Middle().x, bounds.max.y}, {0, -1}, 50, Layers::Mask({"Track"}));
            if (!road) continue;  // over a gap
            // With the road at 2, the area must begin below 2.7, or the bike could pass beneath it
            // unnoticed.
            EXPECT_LT(bounds.min.y, road->Point.y + 0.7f) << trigger->Object().Path() << " in " << level;
            ++count;
        }
    }
    // Guards against a pass in which the conditions above have skipped nearly every trigger.
    EXPECT_GT(count, 10);
}

TEST(Hazards, KeepTheirTime) {
    ObstacleCourse course("hazard-times");
    course.Put({-50, 0});
    // Seconds at which it changes, within a few frames.
    auto changes = [&](const std::function<bool()>& isOn, float seconds) {
        std::vector<float> times;
        bool was = isOn();
        // A change is noted with the time at which its frame began, so it may be up to 0.02 early.
        // The tolerance of 0.15 below covers that.
        for (float time = 0; time < seconds; time += 0.02f) {
            course.Ride(0.02f);
            if (std::exchange(was, isOn()) != was) times.push_back(time);
        }
        return times;
    };
    auto expect = [](const std::vector<float>& times, const std::vector<float>& wanted) {
        // A different count ends this lambda here, before the loop could read past the end of the
        // shorter list.
        ASSERT_EQ(times.size(), wanted.size());
        for (std::size_t i = 0; i < times.size(); ++i) EXPECT_NEAR(times[i], wanted[i], 0.15f);
    };
    // On for 2 seconds, then off for 1, so it changes at 2, 3 and 5; the next change would be at
    // 6, after the watch ends.
    const char* blink = R"("on": true, "blink": true, "turnOff": 2, "turnOn": 1)";
    SceneObject& laser = course.Add("Laser", {5, 0}, blink);
    SceneObject& beam = *laser.Find("Laser/Beam");
    expect(changes([&] { return beam.Active(); }, 5.5f), {2, 3, 5});
    // The restart comes while the beam is half a second into its dark time. Its clock must begin
    // anew, or the first change would come after half a second instead of two.
    course.Restart();
    expect(changes([&] { return beam.Active(); }, 2.5f), {2});
    SceneObject& pod = course.Add("FlamePod", {9, 0}, blink);
    // The pod is judged by its collider, since that is what touches the rider.
    Collider& flame = *pod.Find("Pod/Death")->Get<Collider>();
    expect(changes([&] { return flame.Enabled(); }, 5.5f), {2, 3, 5});

    // The axe turns back twice and stops; one that waits does so at each end.
    for (const char* wait : {"0", "1"}) {
        SceneObject& axe =
            course.Add("Axe", {20, 9},
                       R"("rotationSpeed": 90, "useAngles": true, "limits": "-45,45", "reverse": 0.5,
                                         "iteration": 2, "waitTime": )" +
                           std::string(wait));
        SceneObject& arm = *axe.Find("Axe/Arm");
        float last = 0, highest = 0, lowest = 0, stood = 0;
        for (float time = 0; time < 8; time += 0.02f) {
            course.Ride(0.02f);
            // Brings the angle into the range from -180 to 180, so that 304 counts as -56.
            float angle = std::remainder(arm.LocalEuler().z, 360.0f);
            highest = std::max(highest, angle);
            lowest = std::min(lowest, angle);
            // Time for which the angle hasn't changed at all; the slightest movement sets it back
            // to 0.
            stood = angle == last ? stood + 0.02f : 0;
            last = angle;
        }
        // The axe goes past its limit while it turns. Going from 90 to -90 degrees a second within
        // 0.5 seconds, it stands still after 0.25 and has covered 11.25 degrees by then, so 45
        // becomes about 56.
        EXPECT_NEAR(highest, 56, 4) << wait;
        EXPECT_NEAR(lowest, -56, 4) << wait;
        // Longer than the one second it may wait at an end, so it has stopped for good.
        EXPECT_GT(stood, 2) << wait;
        EXPECT_LT(last, -45) << wait;
    }
}

TEST(Hazards, CrushersCountTheirMoves) {
    ObstacleCourse course("crusher");
    course.Put({-50, 0});
    struct Case {
        int count;
        int moves;
        float rest;
    };
    // Each move is 3 units. An odd number of moves leaves the block pushed out at 3, an even one
    // brings it back to 0, and a count of 0 acts like 1. With -1 it keeps going for as long as it
    // is watched.
    for (const Case& test : {Case{0, 1, 3}, Case{1, 1, 3}, Case{2, 2, 0}, Case{3, 3, 3}, Case{-1, 9, 0}}) {
        SceneObject& crusher =
            course.Add("RockBlock", {5, 9},
                       R"("maxDistance": 3, "pushTime": 0.5, "pullTime": 0.5, "pushCount": )" +
                           std::to_string(test.count));
        SceneObject& block = *crusher.Find("Rock/Block");
        float way = 0, last = 0, place = 0;
        for (int frame = 0; frame < 250; ++frame) {
            course.Ride(0.02f);
            place = std::fabs(block.LocalPosition().y);
            // Adds up the way travelled, not the displacement: out and back again makes 6, though
            // the block ends where it began.
            way += std::fabs(place - std::exchange(last, place));
        }
        // The endless one may be caught in the middle of a move, so its place says nothing.
        if (test.count >= 0) {
            EXPECT_NEAR(place, test.rest, 0.01f) << test.count;
        }
        // 250 frames are 5 seconds, which hold at most ten moves of half a second. Nine of them,
        // or 27 units, are expected of the endless one, with room for a move that was cut short.
        EXPECT_NEAR(way, static_cast<float>(test.moves) * 3, test.count < 0 ? 2.0f : 0.05f) << test.count;
        course.Clear();
    }
}
