#include <gtest/gtest.h>

#include <fstream>

#include "engine/render/Mesh.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Scene.h"
#include "levels/Builder.h"
#include "levels/Composer.h"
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
