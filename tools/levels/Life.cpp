/*
 * Strews birds, sounds and bursting piles along the ride. AddLife walks from 14 units after the
 * start to 10 before the finish, asks IsFree about each spot and takes four turns in order: birds,
 * pile, sound with pile, pile. The seed is fixed, so the walk draws its numbers in the same order
 * each time.
 */
#include <algorithm>
#include <cmath>

#include "Course.h"
#include "engine/base/Random.h"

using namespace records;

static Json Group(const char* set, int group) {
    return Json::array({{{"componentName", set}, {"group", group}}});
}

// Birds that fly up as the bike comes, with their song.
static void AddBirds(Json& objects, vec2 place, int group, Random& random) {
    for (float x : {0.0f, 0.9f, 2.1f}) {
        Json bird = Placed("Bird", place, Group("PSBird", group));
        bird["p"] = Text(vec3(place.x + x, place.y + DrawnEdge + 0.28f, RidePlane + 1 + 2 * random.Next01()));
        objects.push_back(bird);
    }
    objects.push_back(Placed("BirdZone", place - vec2(4, 0), Group("PSBirdZone", group)));
    objects.push_back(Placed("Sound", place - vec2(1, 0), Json::array({{{"componentName", "PSSound"}}})));
}

bool Course::IsFree(float x) const {
    float height = HeightAt(x);
    for (float side : {-1.5f, 1.5f})
        if (std::fabs(HeightAt(x + side) - height) > 0.12f) return false;
    // An obstacle 4 wide keeps things 8 units away from its x.
    auto isNear = [&](const Json& thing) {
        return std::fabs(thing.at("x").get<float>() - x) < 6 + thing.value("w", 0.0f) / 2;
    };
    return std::ranges::none_of(_source.at("obstacles"), isNear);
}

void Course::AddLife(Json& objects) const {
    constexpr int groups = 10;
    const Look& look = FindLook();
    Random random(11);
    int count = 0;
    float end = _source.at("finish").at(0).get<float>() - 10;
    for (float x = _source.at("start").at(0).get<float>() + 14; x < end; x += 3) {
        if (!IsFree(x)) continue;
        vec2 place(x, HeightAt(x));
        switch (count++ % 4) {
            // `count` has already gone up here: the first birds get 1 + 1 / 4 = 1, the next 1 + 5
            // / 4 = 2, and after 10 it wraps to 1.
            case 0: AddBirds(objects, place, 1 + count / 4 % groups, random); break;
            case 2:
                objects.push_back(Placed(
                    "Sound", place, Json::array({{{"componentName", "PSSound"}, {"Sound", look.sound}}})));
                [[fallthrough]];
            default: objects.push_back(Placed(look.pile, place + vec2(0, DrawnEdge)));
        }
        x += 18 + 22 * random.Next01();
    }
}
