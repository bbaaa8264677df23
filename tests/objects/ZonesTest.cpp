// Areas that change how the bike rides, or how long its rider can breathe.

#include <gtest/gtest.h>

#include "ObstacleCourse.h"
#include "bike/BikeControl.h"
#include "engine/base/Time.h"
#include "race/BoostManager.h"
#include "race/GameManager.h"

namespace {

// Fetched anew on each call, so a body replaced in the meantime isn't held on to.
RigidBody& Body() { return *GameManager::playerControl->BodyRbody; }

}  // namespace

TEST(Zones, WaterSlowsOnceAndTheRiderDrowns) {
    ObstacleCourse course("water");
    // Placed at 20, this outline reaches from 0 to 40, so -4 is just outside and 10 well inside.
    const std::string basin = R"("verts": ["-20,-3", "20,-3", "20,4", "-20,4"], "grav": 0.5, "speed": 0.6)";
    course.Add("Water", {20, 0}, basin + R"(, "time": 2)");
    float own = GameManager::playerControl->BikeSettings.NewSettings.BikeGravity;
    course.Put({-4, 0}, 20);
    course.Ride(0.3f);
    // Slowing the whole bike would give 20 * 0.6 = 12, and slowing the frame twice would leave
    // even less. About 15 is what remains when the wheels keep their speed.
    EXPECT_NEAR(course.Speed(), 15, 1) << "only the frame, and only once";
    EXPECT_NEAR(Body().GravityScale, own / 2, 0.01f);
    EXPECT_TRUE(GameManager::underWater);
    // Of the 2 seconds of air 0.3 have gone at most, and the counter shows whole seconds.
    EXPECT_EQ(GameManager::timeUnderWater, 1);
    course.Ride(1);
    EXPECT_FALSE(course.Crashed());
    course.Ride(1);
    EXPECT_TRUE(course.Crashed());

    // A shield is as good as three seconds of air for each of its charges.
    course.Restart();
    Boost& shield = BoostManager::GetBoost(BoostManager::BoostType::Invincibility);
    shield.Activated = true;
    shield.Amount = 2;
    // The bike has to leave and enter again, since the air is set on entering.
    course.Put({-50, 0});
    course.Ride(0.1f);
    course.Put({10, 0});
    course.Ride(0.2f);
    EXPECT_EQ(shield.Amount, 1);
    // Two charges of three seconds and the zone's own 2 make 8, of which 7 whole ones are left
    // after 0.2 seconds. The next 7 seconds therefore still end within the supply.
    EXPECT_EQ(GameManager::timeUnderWater, 7);
    course.Ride(7);
    EXPECT_FALSE(course.Crashed());
    course.Put({-50, 0});
    course.Ride(0.1f);
    EXPECT_NEAR(Body().GravityScale, own, 0.01f);
    EXPECT_FALSE(GameManager::underWater);
}

TEST(Zones, PushLiftAndSwitchOffNitro) {
    ObstacleCourse course("zones");
    float own = GameManager::playerControl->BikeSettings.NewSettings.BikeGravity;
    auto rideInto = [&](const char* name, const char* values) {
        SceneObject& zone = course.Add(name, {5, 0}, values);
        // Wind and zones without values bring no outline here, so they are scaled up to surround
        // the bike, which is put at their centre.
        if (std::string(values).empty() || name == std::string("Wind")) zone.SetLocalScale({6, 6, 1});
        course.Put({5, 0});
        course.Ride(0.5f);
    };
    rideInto("Wind", R"("force": 1)");
    EXPECT_GT(course.Speed(), 2);
    course.Clear();
    course.Ride(0.1f);

    rideInto("GravityZone", "");
    EXPECT_LT(Body().GravityScale, own);
    course.Clear();
    // No ride comes between Clear and this check, so the zone must restore gravity while it is
    // being destroyed.
    EXPECT_NEAR(Body().GravityScale, own, 0.01f) << "also when the zone itself goes away";

    rideInto("AntiNitro", R"("verts": ["-3,-3", "3,-3", "3,3", "-3,3"])");
    EXPECT_TRUE(GameManager::playerControl->InAntiNitroZone);
    course.Put({30, 0});
    // Leaving is only noticed while the game runs, hence the short ride after the jump.
    course.Ride(0.1f);
    EXPECT_FALSE(GameManager::playerControl->InAntiNitroZone);
}

TEST(Zones, SlowTimeDownForAMoment) {
    ObstacleCourse course("slow");
    course.Add("BulletTime", {5, 0}, R"("time": 1)");
    course.Put({-2, 0}, 14);
    course.Ride(0.5f);
    EXPECT_EQ(Time::Scale, 0.25f);
    course.Ride(1);
    EXPECT_EQ(Time::Scale, 1);

    // The zone is entered a second time without a restart, so it must work again.
    course.Put({-2, 0}, 14);
    course.Ride(0.5f);
    GameManager::ExecuteCommand(GameCommand::PauseOn);
    // Two seconds outlast the zone's one, so its end falls into the pause and must not set time
    // going again.
    course.Ride(2);
    EXPECT_EQ(Time::Scale, 0) << "a pause lasts longer";
    // The time scale is shared by the whole program, so a pause left on would reach later tests.
    GameManager::ExecuteCommand(GameCommand::PauseOff);
}
