#include <gtest/gtest.h>

#include "engine/base/Triangulate.h"
#include "level/Bezier.h"

TEST(Triangulate, CutsOutlinesOfEitherDirection) {
    struct Case {
        const char* name;
        std::vector<vec3> outline;
        std::vector<int> triangles;
    };
    const Case cases[] = {
        {"square", {{0, 0, 0}, {1, 0, 0}, {1, 1, 0}, {0, 1, 0}}, {3, 2, 1, 1, 0, 3}},
        {"square clockwise", {{0, 1, 0}, {1, 1, 0}, {1, 0, 0}, {0, 0, 0}}, {0, 1, 2, 2, 3, 0}},
        {"triangle", {{0, 0, 0}, {1, 0, 0}, {0, 1, 0}}, {1, 0, 2}},
        {"straight corner", {{0, 0, 0}, {1, 0, 0}, {2, 0, 0}, {1, 1, 0}}, {3, 2, 1, 1, 0, 3}},
        {"a line", {{0, 0, 0}, {1, 0, 0}, {2, 0, 0}}, {}},
        {"two points", {{0, 0, 0}, {1, 0, 0}}, {}},
    };
    for (const Case& test : cases) EXPECT_EQ(Triangulate::Points(test.outline), test.triangles) << test.name;
}

TEST(Bezier, BulgesUpToItsHandleAndAlwaysEnds) {
    vec3 from(0, 0, 0), to(4, 0, 0), handle(2, 1, 0);
    vec3 middle = Bezier::Curve(from, Bezier::Control(from, to, handle), to, 0.5f);
    EXPECT_NEAR(middle.x, 2, 1e-6);
    EXPECT_NEAR(middle.y, 1, 1e-6);
    EXPECT_EQ(Bezier::Steps(0.15f), 7);
    EXPECT_EQ(Bezier::Steps(1.5f), 1);
    EXPECT_EQ(Bezier::Steps(0), 10);
    EXPECT_EQ(Bezier::Steps(1e-9f), 1000);
    EXPECT_LE(Bezier::Steps(-0.1f), 0);
}
