/*
 * Builds pieces of ground from outlines, from the bank templates and from a track template, then
 * examines the child objects that come out. Grass and shade are judged by their triangle count,
 * which gives away an outline that was cut badly. The track is judged by its collider and by the
 * material on its side.
 */
#include <gtest/gtest.h>

#include <algorithm>

#include "engine/physics/Collider.h"
#include "engine/render/Mesh.h"
#include "engine/render/Renderer.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Template.h"
#include "level/LevelBuilder.h"
#include "level/PolyMesh.h"

// An outline that crosses itself can't be cut whole.
static void ExpectWhole(const SceneObject& ground, const std::string& name) {
    // A failed ASSERT leaves only this helper, and the test goes on with its next check.
    Ref<SceneObject> part = ground.Find(name);
    ASSERT_TRUE(part) << name;
    const Mesh& mesh = *part->Get<MeshFilter>()->Mesh;
    // A simple outline of n points is cut into n - 2 triangles, each taking three indices: 10
    // points give 8 triangles and 24 indices. An empty mesh fails too, since the unsigned
    // subtraction wraps round to a huge number.
    EXPECT_EQ(mesh.Triangles.size() / 3, mesh.Vertices.size() - 2) << name;
}

TEST(Ground, HasGrassAndShadeAllAroundHoweverItIsDrawn) {
    const std::vector<vec3> corners = {{0, 0, 0}, {0, 2, 0}, {3, 2.5f, 0}, {6, 2, 0}, {6, 0, 0}};
    for (bool isBackwards : {false, true}) {
        for (std::size_t first = 0; first < corners.size(); ++first) {
            SCOPED_TRACE((isBackwards ? "backwards from " : "from ") + std::to_string(first));
            SceneObject& object = SceneObject::Create("ground");
            object.Add<MeshRenderer>();
            PolyMesh& ground = object.Add<PolyMesh>();
            ground.keyPoints = corners;
            if (isBackwards) std::ranges::reverse(ground.keyPoints);
            // Same shape, another first point. Two directions and five starts make ten grounds,
            // and as each corner carries foliage, the marks needn't be turned along with them.
            std::ranges::rotate(ground.keyPoints, ground.keyPoints.begin() + static_cast<long>(first));
            ground.isFoliage.assign(corners.size(), true);
            ground.BuildMesh(true);
            ExpectWhole(object, "foliage-grass-0");
            ExpectWhole(object, "shadingBelt");
            object.DestroyNow();
        }
    }
}

TEST(Ground, MakesTheBanksOfEachPlace) {
    for (auto [place, cover] : {std::pair("desert", "sand"),
                                {"miami", "sand"},
                                {"england", "grass"},
                                {"japan", "jungleGrass"},
                                {"wasteland", "mountainGrass"},
                                {"winterland", "snow"}}) {
        SCOPED_TRACE(place);
        Ref<Template> source = Resources::Load<Template>(std::string("Prefabs/LevelObjects/Banks/") + place);
        ASSERT_TRUE(source);
        SceneObject& bank = source->Create();
        LevelBuilder::BuildTemplateTerrain(bank);
        ExpectWhole(bank, std::string("foliage-") + cover + "-0");
        ExpectWhole(bank, "shadingBelt");
    }
}

TEST(Ground, OfATemplateMayBeATrack) {
    auto source = Template::Read("track", R"({ "components": { "PolyMesh2": {
        "keyPoints": [[-1, 0], [0, 0], [4, 0], [5, 0], [4, -2], [0, -2]],
        "TrackType": "Track_EN_1", "ColliderType": "TopOnly" } } })");
    SceneObject& track = source->Create();
    LevelBuilder::BuildTemplateTerrain(track);
    ASSERT_TRUE(track.Find("2dCollider"));
    // The outline has six points, four of them at the top, yet the collider keeps just two.
    EXPECT_EQ(track.Find("2dCollider")->Get<EdgeCollider>()->Points.size(), 2u);
    Ref<Material> look = track.Find("side0")->Get<MeshRenderer>()->Material;
    EXPECT_EQ(look, Resources::Load<Material>("visuals/Materials/TrasesSans/Track_Side_EN_1"));
    // Needed besides the comparison above, which two missing materials would pass as well.
    EXPECT_TRUE(look);
}
