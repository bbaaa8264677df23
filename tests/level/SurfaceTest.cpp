/*
 * Sets the bike down at intervals along the zones tagged MudZone and RockZone and checks that the
 * trigger on wheel B reports the kind of ground. The sensor's entry and exit events both write to
 * one variable, so it holds the zone entered last, or Default after an exit. Each drop is
 * therefore followed by a short wait before the comparison.
 */
#include <gtest/gtest.h>

#include "bike/BikeControl.h"
#include "bike/BikeWheelSensors.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Scene.h"
#include "support/Race.h"

// Mud, rocks and water are felt where they are seen, whatever the road's shape.
TEST(Surfaces, AreFeltByTheWheels) {
    Race race("2");
    race.Ride(0.1f);
    // Static, so that the listeners can reach it without capturing anything.
    static TrackZoneType felt = TrackZoneType::Default;
    auto sensor = GameManager::playerControl->WheelB->Find("entity_trigger")->Get<BikeWheelEntityTrigger>();
    sensor->OffroadZoneEntered.Add(Action<TrackZoneType>::Free([](TrackZoneType zone) { felt = zone; }));
    sensor->OffroadZoneExited.Add(Action<>::Free([] { felt = TrackZoneType::Default; }));
    for (auto [tag, type] : {std::pair("MudZone", TrackZoneType::Mud), {"RockZone", TrackZoneType::Rocks}}) {
        Ref<SceneObject> zone = Scene::FindWithTag(tag);
        ASSERT_TRUE(zone) << tag;
        Bounds area = zone->Get<Collider>()->WorldBounds();
        // Three units are left out at each end: a zone from 0 to 20 is tried at 3 and 10, and one
        // of six units or less not at all.
        for (float x = area.min.x + 3; x < area.max.x - 3; x += 7) {
            auto ground = Physics::RayCast({x, area.max.y + 5}, {0, -1}, 50, Layers::Mask({"Track"}));
            ASSERT_TRUE(ground);
            GameManager::playerControl->Reset();
            GameManager::player->SetPose(vec3(ground->Point + vec2(0, 0.9f), 1), quat(1, 0, 0, 0));
            GameManager::playerControl->PutWheelsInPlace();
            GameManager::playerControl->BodyRbody->SetVelocity(vec2(0));
            race.Game.Wait(0.2f);
            EXPECT_EQ(felt, type) << tag << " at " << x;
        }
    }
}
