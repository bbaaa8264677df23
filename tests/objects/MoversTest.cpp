// What moves by itself or under the bike.

#include <gtest/gtest.h>

#include "ObstacleCourse.h"
#include "bike/BikeControl.h"
#include "engine/physics/Joint.h"
#include "engine/scene/Scene.h"
#include "objects/ObstacleInterface.h"
#include "race/GameManager.h"

// Where a platform is after each second.
static std::vector<vec2> Follow(ObstacleCourse& course, const SceneObject& object, int seconds) {
    std::vector<vec2> places;
    for (int i = 0; i < seconds; ++i) {
        // One place is kept for each full second, so five seconds give five places and the last
        // shows where it has come to.
        course.Ride(1);
        places.push_back(course.PlaceOf(object));
    }
    return places;
}

TEST(Movers, PlatformsFollowTheirNodes) {
    ObstacleCourse course("platforms");
    course.Put({-50, 0});
    // Nodes 4 apart, 5 units a second once it is on its way; a start from rest takes a second more.
    const std::string path = R"("nodeCount": 3, "moveSpeed": 0.1, "startASAP": true,
                                "node": ["0,5,0", "4,5,0", "8,5,0"])";
    struct Case {
        const char* mode;
        float furthest, last;
    };
    // Five seconds are enough for all 8 units. The waits of 20 seconds are longer than the run, so
    // afterWait keeps the platform at the far end and segmWait keeps it at the first node.
    for (const Case& test : {Case{"", 8, 8}, Case{R"(, "reverse": true, "afterWait": 20)", 8, 8},
                             Case{R"(, "segmWait": 20)", 0, 0}}) {
        SceneObject& object = course.Add("PathFinder", {0, 0}, path + test.mode);
        SceneObject& platform = *object.Find("PathFinder/Platform");
        for (int run = 0; run < 2; ++run) {
            std::vector<vec2> places = Follow(course, platform, 5);
            EXPECT_NEAR(places.back().x, test.last, 0.35f) << test.mode;
            EXPECT_NEAR(places.back().y, 5, 0.01f);
            // A restart must put the platform back on its first node at once, before another frame
            // is ridden.
            course.Restart();
            EXPECT_NEAR(course.PlaceOf(platform).x, 0, 0.01f);
        }
        course.Clear();
    }
    SceneObject& loop = course.Add("PathFinder", {0, 0}, path + R"(, "loop": true)");
    SceneObject& ferry = course.Add("PathFinder", {0, 9}, path + R"(, "reverse": true)");
    int loops = 0, trips = 0;
    float lastLoop = 0, lastTrip = 0;
    // 1000 frames are 20 seconds. A loop of 8 units out and 8 back takes 3.2 seconds at 5 units a
    // second, which makes about six rounds.
    for (int i = 0; i < 1000; ++i) {
        course.Ride(0.02f);
        float a = course.PlaceOf(*loop.Find("PathFinder/Platform")).x;
        float b = course.PlaceOf(*ferry.Find("PathFinder/Platform")).x;
        // Adds 1 only in the frame in which the platform passes 4 on its way out, so the way back
        // isn't counted.
        loops += lastLoop < 4 && a >= 4;
        trips += lastTrip < 4 && b >= 4;
        lastLoop = a;
        lastTrip = b;
    }
    EXPECT_NEAR(loops, 6, 1);
    EXPECT_NEAR(trips, 4, 1) << "it gathers speed anew at each end";
    // A path of one node, or none, stays where it is.
    SceneObject& still =
        course.Add("PathFinder", {0, 12}, R"("nodeCount": 1, "startASAP": true, "node": ["0,0,0"])");
    // With nowhere to go, the platform must not move at all, even though it is told to start at
    // once.
    EXPECT_EQ(Follow(course, *still.Find("PathFinder/Platform"), 1).back().x, 0);
}

TEST(Movers, ElevatorsCarryTheBike) {
    ObstacleCourse course("elevator");
    const char* values = R"("maxDistance": 4, "activeTime": 0.5, "elevTime": 2, "grav": 1, "reverseTime": 1)";
    // The platform is at 0.4, just under the bike, which is set down on it and so starts it.
    SceneObject& platform = *course.Add("Elevator", {5, 0.4f}, values).Find("Elevator/Platform");
    course.Put({5, 0.5f});
    course.Ride(1.5f);
    // Half a second passes before it starts, and one of the two seconds of its rise is over, so it
    // is halfway up.
    EXPECT_NEAR(platform.LocalPosition().y, 2, 0.2f);
    GameManager::ExecuteCommand(GameCommand::PauseOn);
    course.Ride(1);
    // The second spent in the pause must not count towards the rise.
    EXPECT_NEAR(platform.LocalPosition().y, 2, 0.2f);
    GameManager::ExecuteCommand(GameCommand::PauseOff);
    // Together with the first 1.5 seconds this makes 2.8, a little more than the 2.5 at which it
    // reaches the top.
    course.Ride(1.3f);
    EXPECT_NEAR(platform.LocalPosition().y, 4, 0.01f);
    EXPECT_NEAR(course.Place().y, 5.2f, 0.2f) << "he stands on it";
    // It rests for a second at the top and takes two to come down, so it is back after 5.5 of the
    // 5.8 seconds ridden.
    course.Ride(3);
    EXPECT_NEAR(platform.LocalPosition().y, 0, 0.01f);
    EXPECT_FALSE(course.Crashed());
    course.Clear();
    course.Put({-50, 0});

    SceneObject& reversed =
        *course
             .Add("Elevator", {5, 0.4f},
                  R"("reverse": true, "maxDistance": 4, "activeTime": 0.1, "elevTime": 1)")
             .Find("Elevator/Platform");
    // A reversed elevator starts at the top and carries the bike down. It is checked before any
    // frame is ridden, so the place must be right from the moment it is added.
    EXPECT_EQ(reversed.LocalPosition().y, 4);
    course.Put({5, 4.5f});
    course.Ride(2);
    EXPECT_NEAR(reversed.LocalPosition().y, 0, 0.01f);
}

TEST(Movers, ThrowTheBike) {
    ObstacleCourse course("throws");
    course.Add("Spring", {5, 0}, R"("mass": 2, "lowFreq": 1.5, "highFreq": 5, "lowDist": 1)");
    for (int run = 0; run < 2; ++run) {
        // Dropped from 5 units, the bike presses the spring down and must be thrown back up. The
        // second run shows that a restart leaves the spring as strong as before.
        course.Put({5, 5});
        float fastest = 0;
        for (int i = 0; i < 100; ++i) {
            course.Ride(0.02f);
            fastest = std::max(fastest, GameManager::playerControl->BodyRbody->Velocity().y);
        }
        std::printf("spring: %.1f u/s\n", fastest);
        EXPECT_GT(fastest, 7);
        course.Restart();
    }
    course.Clear();

    SceneObject& launcher =
        course.Add("Launcher", {5, 0}, R"("launchTime": 0.2, "launchRetract": 0.5, "launchReset": 0.5,
                                         "launchSpeed": 200, "maxAngle": 40, "useTrigger": true)");
    HingeJoint& hinge = *launcher.GetInChildren<HingeJoint>();
    // With useTrigger set, touching the arm isn't enough; only the start area sets it off.
    launcher.Find("Launcher")->Get<ObstacleInterface>()->OnCollisionEntered();
    course.Ride(0.5f);
    EXPECT_NEAR(hinge.JointAngle(), 0, 1) << "it waits for its trigger";
    launcher.Find("Launcher")->Get<ObstacleInterface>()->OnStartEntered();
    course.Ride(0.65f);
    // Only the size of the angle matters, since its sign depends on which way the hinge turns.
    EXPECT_NEAR(std::fabs(hinge.JointAngle()), 40, 3);
    course.Ride(1);
    EXPECT_NEAR(hinge.JointAngle(), 0, 3);
    launcher.Find("Launcher")->Get<ObstacleInterface>()->OnStartEntered();
    // The restart comes while the arm is up, and a tenth of a second later it must already lie
    // flat.
    course.Ride(0.65f);
    course.Restart();
    course.Ride(0.1f);
    EXPECT_NEAR(hinge.JointAngle(), 0, 3) << "a raised arm would bar the way";
}

TEST(Movers, BridgesHoldBreakAndAreMended) {
    ObstacleCourse course("bridge");
    course.Lay();
    const std::string ends = R"("attribute": [ { "targetPos": "-6.5,0,0" }, { "targetPos": "6.5,0,0" },
                                               { "targetPos": "0,900,0" } ])";
    SceneObject& firm = course.Add("Bridge", {0, 20}, R"("partCount": 9, "anchor": 0.5, "mass": 1, )" + ends);
    SceneObject& planks = *firm.Find("Planks");
    ASSERT_EQ(planks.ChildCount(), 9);
    // With the bike far away, the bridge bears only its own weight.
    course.Put({-50, 0});
    course.Ride(3);
    float sag = 0;
    // Local heights are negative below the bridge's line, so the smallest is the deepest sag.
    for (int i = 0; i < 9; ++i) sag = std::min(sag, planks.Child(i).LocalPosition().y);
    std::printf("sags by %.2f\n", sag);
    EXPECT_GT(sag, -1.5f);
    course.Clear();

    SceneObject& wide = course.Add("Bridge", {0, 20},
                                   R"("partCount": 9, "anchor": 0.5, "mass": 1, "havePlatf": true, )" + ends);
    SceneObject& platform = *wide.Find("Platform");
    ASSERT_TRUE(platform.IsShown());
    // The platform takes the place of one of the nine planks.
    EXPECT_EQ(wide.Find("Planks")->ChildCount(), 8);
    course.Ride(2);
    // The platform must stay in the middle between both ends and may hang lower than plain planks,
    // down to 2.5 units.
    EXPECT_NEAR(platform.LocalPosition().x, 0, 0.3f);
    EXPECT_GT(platform.LocalPosition().y, -2.5f);
    course.Clear();

    SceneObject& weak = course.Add(
        "Bridge", {0, 20}, R"("partCount": 9, "anchor": 1, "canBreak": true, "breakIndex": 40, )" + ends);
    for (int run = 0; run < 2; ++run) {
        SceneObject& middle = weak.Find("Planks")->Child(4);
        course.Ride(1);
        // Taken after a second of settling, so the fall is measured from where the plank hangs and
        // not from where it was built.
        float before = middle.LocalPosition().y;
        // Breaks the bridge through the same call that a start area makes.
        weak.Get<ObstacleInterface>()->OnStartEntered();
        course.Ride(1.5f);
        EXPECT_LT(middle.LocalPosition().y, before - 1);
        course.Restart();
        // After the restart the plank is back exactly where it was built. Two more seconds then
        // show whether the joints hold it or let it fall again.
        EXPECT_EQ(middle.LocalPosition().y, 0);
        course.Ride(2);
        EXPECT_GT(middle.LocalPosition().y, before - 0.5f) << "it holds again";
    }
}

TEST(Movers, BridgesInLevelsLieBetweenTheirBanks) {
    Journey game("banks");
    game.Start();
    for (const char* level : {"10", "19"}) {
        game.OpenLevel(level);
        GameManager::ExecuteCommand(GameCommand::PauseOff);
        // Gives the planks time to settle under physics, which needs the race to be running.
        game.Wait(2);
        Ref<SceneObject> planks = Scene::Find("LevelContainer/GeoContainer/Bridge/Planks");
        ASSERT_TRUE(planks);
        // Only the upper side is checked: planks may sag, but one above the bridge's own line
        // would stand in the way as a hump.
        for (int i = 0; i < planks->ChildCount(); ++i)
            EXPECT_LT(planks->Child(i).LocalPosition().y, 0.05f) << i << " in " << level;
    }
}

TEST(Movers, DoorsOpenAndPlanksSink) {
    ObstacleCourse course("doors");
    SceneObject& door =
        course.Add("TrapDoor", {5, 3}, R"("timeTillDrop": 0.5, "dropTime": 0.5, "finishAngle": -90)");
    // Turns 270 into -90, so that it can be compared with finishAngle.
    auto angle = [&] { return std::remainder(door.Find("TrapDoor/Left")->LocalEuler().z, 360.0f); };
    course.Put({5, 3.1f});
    // Still within the half second of timeTillDrop, so the door must be shut. One second later the
    // drop, another half second, is over as well.
    course.Ride(0.4f);
    EXPECT_NEAR(angle(), 0, 0.1f);
    course.Ride(1);
    EXPECT_NEAR(angle(), -90, 0.1f);
    EXPECT_LT(course.Place().y, 2.5f) << "he has fallen through";
    course.Restart();
    // The door must be shut again right after the restart, without a frame in between.
    EXPECT_NEAR(angle(), 0, 0.1f);
    course.Clear();

    SceneObject& plank =
        course.Add("FloatingPlank", {5, 3}, R"("waitTime": 0.5, "maxDistance": 2, "movingTime": 1,
                                                                "accelTime": 0.3, "upForce": 2)");
    SceneObject& main = *plank.Find("Float/Main");
    course.Put({5, 3.1f});
    course.Ride(0.4f);
    // The plank waits half a second under the bike before it gives way.
    EXPECT_EQ(main.LocalPosition().y, 0);
    course.Ride(2);
    // It is meant to sink 2 units, and the range from -2.65 to -1.95 leaves room for it to go
    // somewhat deeper.
    EXPECT_NEAR(main.LocalPosition().y, -2.3f, 0.35f);
    // Without its load the plank must rise by itself, with no restart, and end exactly at its old
    // height.
    course.Put({-50, 0});
    course.Ride(3);
    EXPECT_EQ(main.LocalPosition().y, 0) << "it has come up again";

    SceneObject& wheel =
        course.Add("WaterWheel", {20, 9}, R"("rotationSpeed": 90, "partCount": 4, "partSize": 1)");
    SceneObject& turning = *wheel.Find("Wheel/Turning");
    int shown = 0;
    // Counts only the active parts, so children that are switched off don't matter. Four parts
    // stand 360 / 4 = 90 degrees apart.
    for (int i = 0; i < turning.ChildCount(); ++i) shown += turning.Child(i).Active();
    EXPECT_EQ(shown, 4);
    EXPECT_NEAR(turning.Child(1).LocalEuler().z, 90, 0.1f);
    course.Ride(1);
    // At 90 degrees a second, one second makes a quarter turn; the 6 degrees allow for a few
    // frames more or less.
    EXPECT_NEAR(turning.LocalEuler().z, 90, 6);
}

// If it rose, a slow bike would get under it and stay there for good.
TEST(Movers, SwingsOnAnArmKeepTheirNearEndDown) {
    ObstacleCourse course("swing");
    course.Put({-50, 0});
    SceneObject& arm = *course.Add("SwingPlatformRadial", {5, 10}).Find("Arm");
    float highest = 0, farthest = 0;
    // Pushed once each way, because the near end must stay down whichever way the swing goes
    // first.
    for (float push : {-300.0f, 300.0f}) {
        arm.Get<RigidBody>()->SetSpin(push);
        for (int frame = 0; frame < 100; ++frame) {
            course.Ride(0.02f);
            // Follows the platform's left end, 3.5 units from its middle. Adding 5 to its height
            // relative to the arm makes 0 the level five units below the arm, so the result is how
            // far the end has risen above that.
            highest =
                std::max(highest, arm.Find("Platform")->ToWorld({-3.5f, 0, 0}).y - arm.Position().y + 5);
            farthest = std::max(farthest, arm.Find("Platform")->Position().x - arm.Position().x);
        }
    }
    EXPECT_LT(highest, 0.25f);
    // Without this, a swing that is stuck would pass the check on its height.
    EXPECT_GT(farthest, 1) << "it swings";
}
