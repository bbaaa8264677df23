/*
 * Checks the geometry that levels are built from on outlines small enough to follow by hand.
 * Triangulation gives index triples, the line tests tell whether a corner or a cut is usable, and
 * track points and curves are compared by their coordinates.
 */
#include <gtest/gtest.h>

#include "engine/base/Text.h"
#include "engine/base/Triangulate.h"
#include "level/Bezier.h"
#include "level/LineSegments.h"
#include "level/TrackPoints.h"

TEST(Triangulate, CutsOutlinesOfEitherDirection) {
    struct Case {
        const char* name;
        std::vector<vec3> outline;
        std::vector<int> triangles;
    };
    // Each three indices are one triangle, and both squares come out clockwise. Outlines without
    // area give no triangles.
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

TEST(LineSegments, TellWhatCrossesAnOutline) {
    const std::vector<vec3> notched = {{0, 0, 0}, {4, 0, 0}, {4, 4, 0}, {2, 1, 0}, {0, 4, 0}};
    EXPECT_FALSE(IsRightTurn(notched, 0, 1, 2));
    // Corner 3 is the notch at (2, 1), the one place where this outline turns right.
    EXPECT_TRUE(IsRightTurn(notched, 2, 3, 4));
    // The cut from (0, 0) to (4, 4) meets the notch's left edge at (1.6, 1.6).
    EXPECT_TRUE(IntersectsExistingLines(notched, 0, 2));
    EXPECT_FALSE(IntersectsExistingLines(notched, 0, 3));
    EXPECT_FALSE(IntersectsExistingLines(notched, 2, 4));  // above the notch
}

TEST(TrackPoints, StretchesEndWithTheirLineOrGoRound) {
    std::vector<vec3> points;
    for (int i = 0; i < 20; ++i) points.emplace_back(i, 0, 0);
    auto places = [&](int index, bool useOverflow) {
        std::string text;
        for (vec3 point : TrackPoints(points).GetSegment(index, 4, useOverflow))
            text += ToText(point.x) + " ";
        return text;
    };
    // Twenty points are two lines of ten. Four from 8 end at 9, with 18 and 19 opposite; with
    // overflow each line goes on from its own start.
    EXPECT_EQ(places(8, false), "8 9 18 19 ");
    EXPECT_EQ(places(8, true), "8 9 0 1 18 19 10 11 ");
    EXPECT_EQ(places(10, true), "");
}

TEST(Bezier, BulgesUpToItsHandleAndAlwaysEnds) {
    vec3 from(0, 0, 0), to(4, 0, 0), handle(2, 1, 0);
    // The curve passes through the handle at its middle. With the handle itself as a quadratic
    // control point it would only reach 0.5.
    vec3 middle = Bezier::Curve(from, Bezier::Control(from, to, handle), to, 0.5f);
    EXPECT_NEAR(middle.x, 2, 1e-6);
    EXPECT_NEAR(middle.y, 1, 1e-6);
    // 1 / 0.15 is 6.67 and makes 7 steps. Zero falls back to 10, and tiny values stop at 1000.
    EXPECT_EQ(Bezier::Steps(0.15f), 7);
    EXPECT_EQ(Bezier::Steps(1.5f), 1);
    EXPECT_EQ(Bezier::Steps(0), 10);
    EXPECT_EQ(Bezier::Steps(1e-9f), 1000);
    EXPECT_LE(Bezier::Steps(-0.1f), 0);
}
