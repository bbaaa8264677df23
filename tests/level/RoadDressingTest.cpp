/*
 * Lays a plain road, marks some of its points and checks what gets built on it. The steps depend
 * on each other: the edge points come first, along with the keys that tie them to the marked
 * points, then the finer line with keys of its own. Water, mud, rocks and dirt are made from the
 * edge points, while banners, boulders, blocks, mats and coins follow the finer line. A second
 * test covers the bottom line being derived from the top.
 */
#include <gtest/gtest.h>

#include "engine/physics/Collider.h"
#include "engine/scene/Scene.h"
#include "level/PolyMesh2.h"

// A level road, with so many points on its top line besides the corner.
static PolyMesh2& Lay(int length) {
    PolyMesh2& road = SceneObject::Create("road").Add<PolyMesh2>();
    for (int i = 0; i <= length; ++i) road.keyPoints.emplace_back(2 * i, 0, 0);
    // Runs back from right to left, so the points form a closed outline. For a length of 4 the top
    // goes from x = 0 to 8 and the bottom from 10 to 2.
    for (int i = 0; i <= length; ++i) road.keyPoints.emplace_back(2 * (length + 1 - i), -5, 0);
    std::size_t count = road.keyPoints.size();
    road.curvePoints.resize(count);
    road.isCurve.resize(count);
    road.isFoliage.resize(count);
    // Marks the first point of the bottom line: index 5 of 10 for a length of 4.
    road.isFoliage[count / 2] = true;
    for (std::vector<int>* marks : {&road.isPothole, &road.isPropBanner, &road.isPropRock, &road.isPropBlock,
                                    &road.isPropMat, &road.isCoin})
        marks->resize(count);
    return road;
}

TEST(RoadDressing, LaysWhatItsPointsAreMarkedWith) {
    PolyMesh2& road = Lay(24);
    // Seven points of 9, ten of 11 and five of 29. At five points a zone that makes one, two and
    // one, and the two points left over from the seven make none.
    for (std::size_t i = 1; i <= 22; ++i) road.isPothole[i] = i <= 7 ? 9 : i <= 17 ? 11 : 29;
    // Eight points, 2 apart, give the 16 units counted on below. One thing stands at the very
    // start, so there is one more than there are whole steps: 16 / 3.1 gives 5 steps and 6 coins,
    // 16 / 1.6 gives 10 steps and 11 mats.
    for (std::size_t i = 5; i <= 12; ++i)
        road.isCoin[i] = road.isPropRock[i] = road.isPropBlock[i] = road.isPropMat[i] = 1;
    road.isPropBanner[5] = 7;
    std::vector<int> keys, lineKeys;
    std::vector<vec3> points = road.GetEdgePoints(keys);
    int perLine = static_cast<int>(points.size()) / 2;
    std::vector<vec3> line = PolyMesh2::GetEdgePointsSubdivided(points, keys, perLine, lineKeys);
    road.CreateWaterMesh(points, perLine, keys);
    road.CreateMudZone(points, perLine, keys);
    road.CreateRockZone(points, perLine, keys);
    road.CreatePropsBanners(line, lineKeys);
    road.CreatePropsRock(line, lineKeys);
    road.CreatePropsBlock(line, lineKeys);
    road.CreatePropsMats(line, lineKeys);
    road.CreateCoins(line, lineKeys);
    road.CreatePropsDirt(points, perLine);

    // Zones take five points each. Along the 16 marked units, coins stand 3.1 apart, boulders and blocks 2.6, mats 1.6.
    for (auto [name, count] : {std::pair("Water_Section", 1),
                               {"Mud_Section", 2},
                               {"Rock_Section", 1},
                               {"Rock_Section/Rock_Section1/Rocks", 3 + 4 + 32 * 5 + 3},
                               {"Props_Track_Banner", 2},
                               {"Props_Track_Coin", 6},
                               {"Props_Track_Rock", 7},
                               {"Props_Track_Block", 7},
                               {"Props_Track_Barrier", 11}}) {
        Ref<SceneObject> container = road.Object().Find(name);
        ASSERT_TRUE(container) << name;
        EXPECT_EQ(container->ChildCount(), count) << name;
    }
    EXPECT_GT(road.Object().Find("Props_Track_Dirt")->ChildCount(), 50);
    for (auto [zone, tag] : {std::pair("Water_Section/water_1", "WaterZone"),
                             {"Mud_Section/Mud_Section1", "MudZone"},
                             {"Rock_Section/Rock_Section1", "RockZone"}}) {
        Ref<SceneObject> area = road.Object().Find(std::string(zone) + "/Collider");
        EXPECT_TRUE(area->HasTag(tag)) << zone;
        EXPECT_GT(area->Get<BoxCollider>()->Size.x, 3) << zone;
    }
}

TEST(RoadDressing, LetsTheBottomFollowTheTop) {
    PolyMesh2& road = Lay(4);
    std::vector<vec3> before = road.keyPoints;
    // Takes away the mark that Lay has set.
    road.isFoliage.assign(10, false);
    road.AutoLine(true);
    EXPECT_EQ(road.keyPoints, before) << "nothing says where the bottom begins";
    road.isFoliage[6] = true;
    road.AutoLine(true);
    // With the mark at 6, points 1 to 5 each get a partner below, at 11 down to 7. Points 0 and 6
    // are the ends and have none, which makes 12.
    ASSERT_EQ(road.keyPoints.size(), 12u);
    for (std::size_t top = 1; top < 6; ++top)
        EXPECT_EQ(road.keyPoints[12 - top].y, road.keyPoints[top].y - road.trackSideHeight) << top;
}
