/*
 * Fills the surroundings of a finished course with things to look at and listen to. AddRoadside
 * runs four passes over the same course, which they only read, and each appends its records to one
 * shared list. A pass walks along x, tests whether a spot suits it, and moves on by a partly
 * random distance. Each pass seeds a Random of its own with the number of the course, so a level
 * comes out the same on every run, and an extra draw in one pass doesn't shift the others.
 */
#include <algorithm>
#include <array>
#include <cmath>
#include <set>

#include "Builder.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"

using namespace records;

namespace {

// Looks at three points only, so a bump between them goes unnoticed. All three need road under
// them, and both outer ones must differ from the middle by less than the tolerance.
bool IsLevel(const Course& course, float x, float reach, float tolerance) {
    return std::ranges::all_of(std::array{x - reach, x, x + reach}, [&](float place) {
        return course.HasRoad(place) && std::fabs(course.HeightAt(place) - course.HeightAt(x)) < tolerance;
    });
}

// Rise per unit of length, taken across both sides of x: heights of 1.0 and 1.4 with a reach of 1
// give 0.2. It doesn't ask whether there is road, so callers choose x and reach accordingly.
float SlopeAt(const Course& course, float x, float reach) {
    return (course.HeightAt(x + reach) - course.HeightAt(x - reach)) / (2 * reach);
}

// So that a picture follows the slope.
vec3 Turn(float slope) { return {0, 0, std::atan(slope) * RadiansToDegrees}; }

// Not in the water, nor where one looks at the rider and his gate: at the start and at the finish.
bool HasRoomForProp(const Course& course, float x) {
    // With the finish at 100, nothing stands between 97 and 109.
    if ((x > -5 && x < 3) || (x > course.finish.x - 3 && x < course.finish.x + 9)) return false;
    auto isWet = [&](const Obstacle& it) {
        // The kind is tested first because looking up "w" throws for an obstacle that has no such
        // value. Two units of margin are added on either side: water 6 wide at 20 keeps props out
        // between 15 and 25.
        return (it.kind == "water" || it.kind == "sinking plank") &&
               std::fabs(it.place.x - x) < it["w"] / 2 + 2;
    };
    return IsLevel(course, x, 1, 0.25f) && std::ranges::none_of(course.obstacles, isWet);
}

// What lies on the ground with all its length.
bool IsBroad(const std::string& prop) {
    // Names are compared whole and without the size that may follow them in the scenery's list, so
    // a variant such as "container-blue" needs its own entry. A prop that isn't named here stands
    // upright even on a slope.
    static const std::set<std::string> broad = {
        "truck", "boulder", "container", "container-blue", "cab",   "skylight", "loft",    "car",
        "hut",   "bus",     "bale",      "tractor",        "stall", "wreck",    "groomer", "laundry"};
    return broad.contains(prop);
}

// Trees and the like behind the road. Each level of a place begins with another one.
void AddProps(const Course& course, Json& objects) {
    std::string sheet = std::string("race/") + course.scenery->folder + "/props";
    std::vector<std::string> props = Split(course.scenery->props, ", ");
    Random random(static_cast<unsigned>(course.number));
    auto between = [&](float low, float high) { return low + (high - low) * random.Next01(); };
    // Level 4 with a list of seven begins at 12 % 7 = 5, the sixth entry. The index moves on only
    // when a prop is placed, so an unsuitable spot doesn't cost a picture its turn.
    std::size_t next = 3 * static_cast<std::size_t>(course.number);
    for (float x = -12; x < course.finish.x + 40; x += between(7, 13)) {
        if (!HasRoomForProp(course, x)) continue;
        std::vector<std::string> prop = Split(props[next++ % props.size()], " ");
        // "gum 1.6" comes out between 1.44 and 1.84 in size; a name alone counts as 1. Whatever
        // follows the space has to be a number.
        float size = (prop.size() > 1 ? *ParseFloat(prop[1]) : 1) * between(0.9f, 1.15f);
        vec3 place(x, course.HeightAt(x) + DrawnEdge - 0.03f, between(6.5f, 10.5f));
        objects.push_back(Picture("race/common", "shadow", place + vec3(0.12f, 0.05f, 0.02f),
                                  vec3(0.6f, 0.24f, 1) * size, {90, 0, 0}));
        objects.push_back(Picture(sheet, prop[0], place, vec3(size),
                                  IsBroad(prop[0]) ? Turn(SlopeAt(course, x, 1)) : vec3(0)));
    }
}

// Low hills behind the road, with both feet on the same stretch of it.
void AddBanks(const Course& course, Json& objects) {
    constexpr float depth = 13.8f, usualHalf = 10;  // the road is 12.5 deep
    if (!course.scenery->hasBanks) return;
    Random random(static_cast<unsigned>(course.number));
    // An unsuitable spot is left by a step of 3, after a single draw for the size.
    for (float x = 12 * random.Next01(); x < course.finish.x + 40; x += 3) {
        float size = 0.8f + 0.5f * random.Next01(), half = usualHalf * size;
        vec2 from(x - half, course.HeightAt(x - half)), to(x + half, course.HeightAt(x + half));
        // One stretch has to run past both feet. If there is a gap between them, no stretch does,
        // and the bank is dropped.
        bool isWhole = std::ranges::any_of(course.road, [&](const Course::Stretch& it) {
            return it.line.front().x < from.x && it.line.back().x > to.x;
        });
        // The rise tells how far the road's middle lies above the line between the feet. Feet at 2
        // and 4 with the middle at 5 give 2, which is too much of a hump; a dip counts in the same
        // way.
        float slope = SlopeAt(course, x, half), rise = course.HeightAt(x) - (from.y + to.y) / 2;
        if (!isWhole || std::fabs(slope) > 0.3f || std::fabs(rise) > 1.5f) continue;
        // A negative width mirrors the bank, which happens to about half of them for variety.
        Json bank = Object("Bank", {(from + to) / 2.0f, depth}, Turn(slope).z,
                           vec3(random.Next01() < 0.5f ? -size : size, size, 1));
        bank["prefabName"] = std::string("Prefabs/LevelObjects/Banks/") + course.scenery->folder;
        objects.push_back(std::move(bank));
        // Added to the loop's own 3: after a bank of size 1, the next try is 23 to 39 further on.
        x += 2 * half + 16 * random.Next01();
    }
}

// Where the face of the road is high and straight enough.
void AddFinds(const Course& course, Json& objects) {
    // Null for the places whose row in the table ends before the finds.
    if (!course.scenery->finds) return;
    std::string sheet = std::string("race/") + course.scenery->folder + "/props";
    std::vector<std::string> finds = Split(course.scenery->finds, ", ");
    Random random(static_cast<unsigned>(course.number));
    // Counts on across the stretches, so a new stretch continues the list instead of beginning it
    // again.
    std::size_t next = static_cast<std::size_t>(course.number);
    for (const auto& [line, surface] : course.road) {
        if (!surface->hidesFinds) continue;
        // Staying 4 away from both ends keeps the samples at x - 2 and x + 2 on this stretch.
        for (float x = line.front().x + 4 + 20 * random.Next01(); x < line.back().x - 4; x += 3) {
            float height = course.HeightAt(x), slope = SlopeAt(course, x, 2);
            // The second test compares the road 2 further on with where the slope would lead.
            // Heights of 1, 1.5 and 1 have a slope of 0 but miss by 0.5, so a crest is refused
            // although it seems level.
            if (std::fabs(slope) > 0.3f || std::fabs(course.HeightAt(x + 2) - height - 2 * slope) > 0.2f)
                continue;
            // A little in front of the road's face, as the picture would otherwise lie within it.
            objects.push_back(Picture(sheet, finds[next++ % finds.size()],
                                      {x, height - 2.3f, RoadFront - 0.02f}, vec3(1), Turn(slope)));
            x += 13 + 20 * random.Next01();
        }
    }
}

Json Group(const char* set, int group) { return Json::array({{{"componentName", set}, {"group", group}}}); }

// Birds that fly up as the bike comes, with their song.
void AddBirds(Json& objects, vec2 place, int group, Random& random) {
    // The group number ties the three birds to the zone below, so both must be given the same one.
    for (float x : {0.0f, 0.9f, 2.1f}) {
        Json bird = Placed("Bird", place, Group("PSBird", group));
        // Placed puts everything on the riding plane, so the position is overwritten to set the
        // birds 4 to 7 behind it.
        bird["p"] = Text(vec3(place.x + x, place.y + DrawnEdge + 0.28f, RidePlane + 4 + 3 * random.Next01()));
        objects.push_back(bird);
    }
    objects.push_back(Placed("BirdZone", place - vec2(4, 0), Group("PSBirdZone", group)));
    objects.push_back(Placed("Sound", place - vec2(1, 0), Json::array({{{"componentName", "PSSound"}}})));
}

bool IsFree(const Course& course, float x) {
    auto isNear = [&](const Obstacle& it) {
        // Not every kind has a width, and reading a missing one throws, hence Has comes first. An
        // obstacle 4 wide at 30 keeps the road between 22 and 38 free of life.
        return std::fabs(it.place.x - x) < 6 + (it.Has("w") ? it["w"] : 0) / 2;
    };
    return IsLevel(course, x, 1.5f, 0.12f) && std::ranges::none_of(course.obstacles, isNear);
}

// Birds, sounds from afar, and what bursts under the wheels.
void AddLife(const Course& course, Json& objects) {
    constexpr int groups = 10;
    const Scenery& scenery = *course.scenery;
    Random random(static_cast<unsigned>(course.number));
    objects.push_back(Placed("Weather", vec2(0)));
    int count = course.number;  // each level begins with something else
    for (float x = 14 + 16 * random.Next01(); x < course.finish.x - 10; x += 3) {
        if (!IsFree(course, x)) continue;
        vec2 place(x, course.HeightAt(x));
        // In a round of four come birds, a pile, a sound together with a pile, and a pile again.
        switch (count++ % 4) {
            // The count has already moved on here: where the switch saw 8, it is 9, and 1 + 9 / 4
            // % 10 gives group 3. Ten flocks in a row get different groups, then the numbers
            // return.
            case 0: AddBirds(objects, place, 1 + count / 4 % groups, random); break;
            case 2:
                objects.push_back(Placed(
                    "Sound", place, Json::array({{{"componentName", "PSSound"}, {"Sound", scenery.sound}}})));
                [[fallthrough]];
            default: objects.push_back(Placed(scenery.pile, place + vec2(0, DrawnEdge)));
        }
        x += 18 + 22 * random.Next01();
    }
}

}  // namespace

void AddRoadside(const Course& course, Json& objects) {
    AddBanks(course, objects);
    AddProps(course, objects);
    AddFinds(course, objects);
    AddLife(course, objects);
}
