// What blows up or breaks: whom it throws, and that a restart makes it whole.

#include <gtest/gtest.h>

#include "ObstacleCourse.h"
#include "bike/BikeControl.h"
#include "engine/animation/Animator.h"
#include "engine/physics/Collider.h"
#include "objects/Blast.h"
#include "objects/ObstacleInterface.h"
#include "race/GameManager.h"

TEST(Explosives, PushEachAxisByItself) {
    // Each axis loses strength with its own distance: at 4 of 10 units 60 of 100 are left, at 3 it
    // is 70, and at -8 it is 20, pointing down. An offset of 0 gets the full push upwards or to
    // the right. A radius of 0 gives no force instead of a division by zero.
    EXPECT_EQ(BlastForce({0, 4}, 10, 100), vec2(100, 60));
    EXPECT_EQ(BlastForce({3, -8}, 10, 100), vec2(70, -20));
    EXPECT_EQ(BlastForce({3, -8}, 0, 100), vec2(0, 0));
}

TEST(Explosives, BombPlanksThrowTheBikeAndSetOffFakes) {
    ObstacleCourse course("bomb-plank");
    SceneObject& plank =
        course.Add("BombPlank", {5, 0}, R"("force": 150, "scaleX": 1, "scaleY": 1, "group": 2)");
    // This fake shares group 2 with the plank and must go off with it. The next one is in group 3
    // and must stay.
    SceneObject& fake = course.Add("BombFake", {12, 0}, R"("lifeAfterExplosion": 1, "group": 2)");
    SceneObject& other = course.Add("BombFake", {14, 0}, R"("lifeAfterExplosion": 1, "group": 3)");
    // A bomb counts as gone once the animator of its blast is switched on.
    auto isGone = [](SceneObject& bomb) {
        return bomb.Find("Blast_animation")->GetInChildren<Animator>()->Enabled();
    };
    // The second run shows that the restart has made everything ready to go off again.
    for (int run = 0; run < 2; ++run) {
        float highest = 0, fastest = 0;
        course.Put({0, 0}, 12);
        // 90 frames of 0.02 are 1.8 seconds, time enough to reach the plank 5 units away at speed
        // 12 and be thrown.
        for (int frame = 0; frame < 90; ++frame) {
            course.Ride(0.02f);
            highest = std::max(highest, course.Place().y);
            fastest = std::max(fastest, GameManager::playerControl->BodyRbody->Velocity().y);
        }
        std::printf("up at %.1f u/s, %.1f u high\n", fastest, highest);
        EXPECT_NEAR(fastest, 10, 2.5f);
        EXPECT_TRUE(isGone(fake));
        EXPECT_FALSE(isGone(other));
        EXPECT_FALSE(plank.Find("BombPlank")->Get<Collider>()->Enabled());
        course.Restart();
        EXPECT_FALSE(isGone(fake));
        EXPECT_TRUE(plank.Find("BombPlank")->Get<Collider>()->Enabled());
        EXPECT_LT(glm::distance(course.PlaceOf(*plank.Find("BombPlank")), vec2(5, 0)), 0.01f);
    }
}

TEST(Explosives, ThrowWhatIsNear) {
    ObstacleCourse course("tnt");
    // The bike is parked far off, so that only the charge can move things.
    course.Put({-50, 0});
    struct Case {
        const char* values;
        vec2 way;
    };
    // The block shoots off along an axis of its own, which is turned here.
    for (const Case& test : {Case{R"("direction": 0, "force": 500, "targetRot": "0,0,0")", {0, 10}},
                             Case{R"("direction": 3, "force": 500, "targetRot": "0,0,0")", {10, 0}},
                             Case{R"("direction": 2, "force": 500, "targetRot": "0,0,90")", {10, 0}}}) {
        // The third case turns the block by 90 degrees, so direction 2 drives it to the right as
        // direction 3 does without a turn.
        SceneObject& tnt = course.Add("Tnt", {5, 3}, test.values);
        SceneObject& block = *tnt.Find("Tnt/Block");
        vec2 rest = block.Position();
        course.Ride(0.5f);
        EXPECT_EQ(vec2(block.Position()), rest) << "it waits";
        // Called directly in place of a rider entering the start area, so the blast begins at a
        // known moment.
        tnt.Find("Tnt")->Get<ObstacleInterface>()->OnStartEntered();
        course.Ride(0.04f);
        // Read after two frames, before gravity or a collision can change much.
        vec2 velocity = block.Get<RigidBody>()->Velocity();
        EXPECT_NEAR(velocity.x, test.way.x, 0.6f) << test.values;
        EXPECT_NEAR(velocity.y, test.way.y, 0.6f) << test.values;
        course.Restart();
        course.Ride(0.1f);
        // Compared exactly: after a restart the block must neither drift nor keep any speed from
        // the blast.
        EXPECT_EQ(vec2(block.Position()), rest);
        course.Clear();
    }

    SceneObject& crate = course.Add("ExplosiveCrate", {2, 0}, R"("mass": 1)");
    for (const char* values :
         {R"("force": 300, "radius": 5)", R"("force": 300, "radius": 5, "fake": true)"}) {
        SceneObject& charge = course.Add("TntRadial", {0, 0}, values);
        charge.Find("Tnt")->Get<ObstacleInterface>()->OnStartEntered();
        course.Ride(0.04f);
        float speed = crate.GetInChildren<RigidBody>()->Velocity().x;
        // The crate stands 2 units off, within the radius of 5, so only the fake charge may leave
        // it at rest.
        if (std::string(values).find("fake") == std::string::npos) {
            EXPECT_GT(speed, 4);
        } else {
            EXPECT_NEAR(speed, 0, 0.1f);
        }
    }
}

TEST(Explosives, PanesAndCratesBreakAndAreWholeAgain) {
    ObstacleCourse course("panes");
    SceneObject& pane = course.Add("Glass", {5, 0}, R"("lifeAfterExplosion": 0.1)");
    Collider& glass = *pane.GetInChildren<Collider>();
    // Twice, because the pane has to break again after it was mended.
    for (int run = 0; run < 2; ++run) {
        EXPECT_TRUE(glass.Enabled());
        EXPECT_TRUE(course.RollTo(14, 14)) << "one rides through";
        EXPECT_FALSE(glass.Enabled());
        course.Restart();
        // The bike is taken away, so that the pane must hold its place by itself for a second.
        course.Put({-50, 0});
        course.Ride(1);
        EXPECT_NEAR(course.PlaceOf(glass.Object()).x, 5, 0.05f) << "it stands where it stood";
    }
    course.Clear();

    // One speed on each side of minBoomSpeed, which is 8: the crate survives 6 and breaks at 12.
    for (float speed : {6.0f, 12.0f}) {
        SceneObject& crate =
            course.Add("ExplosiveCrate", {5, 0},
                       R"("mass": 0.2, "canExplode": true, "minBoomSpeed": 8, "timeUntilBoom": 0.3)");
        Collider& box = *crate.GetInChildren<Collider>();
        course.RollTo(9, speed);
        // Longer than the 0.3 seconds of timeUntilBoom, which may still be running when the ride
        // ends.
        course.Ride(0.5f);
        EXPECT_EQ(box.Enabled(), speed < 8) << speed;
        course.Restart();
        EXPECT_TRUE(box.Enabled());
        course.Clear();
    }

    SceneObject& barrel = course.Add("Barrel", {5, 0}, R"("lifeAfterCollision": 1, "mass": 0.1)");
    course.RollTo(9, 10);
    // The barrel lasts one second after the hit, so it is still there when the bike has passed and
    // is gone after the next second.
    EXPECT_TRUE(barrel.GetInChildren<Collider>()->Enabled());
    course.Ride(1);
    EXPECT_FALSE(barrel.GetInChildren<Collider>()->Enabled());
    EXPECT_FALSE(course.Crashed());
}
