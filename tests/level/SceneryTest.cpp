/*
 * Composes and builds each course in assets/levels, unpacks the result and goes through its
 * objects as they are stored in the level file. Objects whose first component is a sprite must
 * name a picture that exists. Those from a props sheet are also held against the water and the
 * pits of the course they came from. The path is relative, so the test has to run from the folder
 * that holds assets.
 */
#include <gtest/gtest.h>

#include <cmath>
#include <filesystem>

#include "core/resources/AtlasHelper.h"
#include "core/serialization/JSONHelper.h"
#include "engine/storage/Archive.h"
#include "levels/Builder.h"
#include "levels/Composer.h"

// A picture that isn't there would just be missing on the road, and a tree in a pond would drown.
TEST(Scenery, HasItsPicturesAndStandsOnDryLand) {
    int count = 0;
    for (const auto& entry : std::filesystem::directory_iterator("assets/levels")) {
        Course course = Compose(entry.path());
        Json level = Json::parse(Unzip(Build(course))->back().Bytes)["level"];
        for (const Json& object : level["geo"]["gameobjects"]) {
            const Json part = object.contains("components") ? object["components"][0] : Json::object();
            if (part.value("componentName", "") != "StageCore.SpriteRenderer") continue;
            std::string sheet = part["texture"], picture = part["sprite"];
            vec3 place = JSONHelper::Vector3FromJSONString(object["p"].get<std::string>());
            SCOPED_TRACE(entry.path().stem().string() + ": " + sheet + '/' + picture + " at " +
                         std::to_string(place.x));
            EXPECT_TRUE(AtlasHelper::GetSprite(sheet, picture));
            if (!sheet.ends_with("/props")) continue;
            ++count;
            // Only scenery further back than z = 5 has to keep clear of water. With a width of 10
            // at x = 100, the places between 95 and 105 are forbidden and the edges themselves
            // allowed.
            for (const Obstacle& it : course.obstacles)
                EXPECT_FALSE(it.kind == "water" && place.z > 5 &&
                             std::fabs(it.place.x - place.x) < it["w"] / 2);
            // Pits count at any depth, again without their edges.
            for (const Course::Pit& pit : course.pits) EXPECT_FALSE(place.x > pit.from && place.x < pit.to);
        }
    }
    // Without this the test would also pass if the loops found no scenery at all.
    EXPECT_GT(count, 1000);
}
