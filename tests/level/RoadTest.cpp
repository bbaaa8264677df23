#include <gtest/gtest.h>

#include <algorithm>
#include <fstream>

#include "engine/render/Mesh.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Scene.h"
#include "levels/Builder.h"
#include "levels/Composer.h"
#include "objects/GroundShadow.h"
#include "support/Journey.h"

// However many points a road has, each of its parts leads to the next one, and none back to the start.
TEST(Roads, AreDrawnFromTheirStartToTheirEnd) {
    Journey game("road-parts");
    game.Start();
    std::string file = "build/journeys/road-parts/1-long.txt";
    for (int length : {306, 312, 690}) {  // 64, 65 and 128 points
        std::ofstream(file) << "name Long\nplace Sydney\n\nrun " << length << '\n';
        game.OpenLevelFile(Build(Compose(file)));
        SceneObject& road = *Scene::Find("LevelContainer/GeoContainer/Road");
        float longest = 0;
        for (int i = 0; i < road.ChildCount(); ++i)
            if (Ref<MeshFilter> part = road.Child(i).Get<MeshFilter>())
                longest = std::max(longest, part->Mesh->Bounds().max.x - part->Mesh->Bounds().min.x);
        EXPECT_GT(longest, 5);
        EXPECT_LT(longest, 30) << length;
    }
}

// What stands on it throws its shadow there. A lift stands clear of the wall that it climbs, with its foot in the dark.
TEST(Roads, ShowWhereThingsStand) {
    Journey game("things");
    game.Start();
    std::string file = "build/journeys/things/1-things.txt";
    std::ofstream(file) << "name Things\nplace Sydney\n\nrun 60\n  barrel at 20\n  crate at 26\n"
                           "  rocket at 38\n  tnt at 44\nlift\nrun 30\n";
    Course course = Compose(file);
    game.OpenLevelFile(Build(course));
    game.Picture("start");
    for (const char* name : {"Barrel", "Crate", "Tnt", "TntRadial"}) {
        Ref<GroundShadow> shadow = Scene::Find(name)->GetInChildren<GroundShadow>();
        ASSERT_TRUE(shadow) << name;
        EXPECT_GT(shadow->Get<SpriteRenderer>()->Tint.a, 0.5f) << name;
    }

    const Obstacle& lift = course.obstacles.back();
    ASSERT_EQ(lift.kind, "elevator");
    auto wall = std::ranges::find_if(
        course.road, [&](const auto& stretch) { return stretch.line.front().x > lift.place.x; });
    Ref<SceneObject> plate = Scene::Find("Elevator/Elevator/Platform/Picture");
    EXPECT_LT(plate->Get<SpriteRenderer>()->WorldBounds().max.x, wall->line.front().x - 0.3f);
    EXPECT_LT(Scene::Find("Elevator/Elevator/Base")->Position().y, lift.place.y - 12);
}
