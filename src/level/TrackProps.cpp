// What authors put along a track: banners, boulders, blocks, mats, rows of coins and loose dirt.

#include "level/TrackProps.h"

#include <algorithm>
#include <cmath>
#include <functional>

#include "data/LevelData.h"
#include "data/SettingsData.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/render/Renderer.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Template.h"
#include "level/PolyMesh2.h"

// Takes the way from the next point back to the previous one and returns the tilt in degrees with
// its sign turned, so callers subtract it. A road rising at 45 degrees gives the way (-1, -1) and
// the result -45. Two points on the same spot give 0 instead of a division by zero.
float AngleToRoad(vec3 way) {
    float length = glm::length(vec2(way));
    if (length == 0) return 0;
    float angle = std::acos(std::clamp(-way.x / length, -1.0f, 1.0f)) * RadiansToDegrees;
    return way.y < 0 ? -angle : angle;
}

float RandomPropSize() {
    struct Class {
        float Above, Least, Most;
    };
    // From the rarest and largest class down; the first limit below the draw wins, so the order
    // matters. A draw of 0.8 passes 0.79 and gives 0.45 to 0.65, and about three in five draws
    // fall through to the smallest size.
    static constexpr Class classes[] = {
        {0.98f, 0.85f, 0.99f}, {0.95f, 0.65f, 0.75f}, {0.79f, 0.45f, 0.65f}, {0.6f, 0.25f, 0.45f}};
    float draw = Random::Range(0.0f, 0.99f);
    for (const Class& sizes : classes)
        if (draw > sizes.Above) return Random::Range(sizes.Least, sizes.Most);
    return Random::Range(0.15f, 0.25f);
}

// The level's own variant, with its prefix before the name, comes first; the plain prop stands in
// where there is none, so callers must still expect null if neither loads.
Ref<Template> FindProp(const std::string& folder, const std::string& name) {
    std::string path = "Prefabs/LevelObjects/Props/" + folder;
    Ref<Template> own = Resources::Load<Template>(path + PolyMesh2::GetPropPrefixForLevel() + name);
    return own ? own : Resources::Load<Template>(path + name);
}

std::string PolyMesh2::GetPropPrefixForLevel() {
    const auto& level = LevelLineupManager::data().SelectedRecord();
    return level ? level->GetLocationPrefix() : "";
}

// Each further time halves the way back to a: from 0 to 8, one gives 4, two 2 and three 1.
vec3 PolyMesh2::GetMidpoint(vec3 a, vec3 b, int times) {
    return times < 2 ? (a + b) * 0.5f : (a + GetMidpoint(a, b, times - 1)) * 0.5f;
}

// --- The bottom line ---

void PolyMesh2::RemoveKey(std::size_t index) {
    auto remove = [index](auto& list) {
        if (index < list.size()) list.erase(list.begin() + static_cast<std::ptrdiff_t>(index));
    };
    remove(keyPoints);
    remove(curvePoints);
    for (std::vector<bool>* flags : {&isCurve, &isFoliage, &isBumpiness}) remove(*flags);
    for (std::vector<int>* marks :
         {&isPothole, &isPropBanner, &isPropRock, &isPropBlock, &isPropMat, &isPropMatParity, &isCoin})
        remove(*marks);
}

void PolyMesh2::ResizeTo(std::size_t count) {
    while (keyPoints.size() > count) RemoveKey(keyPoints.size() - 1);
    while (keyPoints.size() < count) {
        // New points go on the closing stretch between the last key point and the first, each
        // halving what remains, so there must be a key point to start from. Entries added to the
        // lists for them are unmarked.
        keyPoints.push_back(GetMidpoint(keyPoints.back(), keyPoints.front(), 1));
        std::size_t size = keyPoints.size();
        curvePoints.resize(size);
        for (std::vector<bool>* flags : {&isCurve, &isFoliage, &isBumpiness}) flags->resize(size);
        for (std::vector<int>* marks :
             {&isPothole, &isPropBanner, &isPropRock, &isPropBlock, &isPropMat, &isPropMatParity, &isCoin})
            marks->resize(size);
    }
}

// Zero stands for no mark, so a mark on the first key point does not count.
static std::size_t LastMark(const std::vector<bool>& flags) {
    for (std::size_t i = flags.size(); i-- > 1;)
        if (flags[i]) return i;
    return 0;
}

// Both lines get equally many key points; the mark says where the bottom one begins.
void PolyMesh2::MatchBottomToTop() {
    // Adding or dropping points moves the half as well, so one pass closes only about half of the
    // gap. With the mark at 6 and 10 points, the count goes to 11, then to 12, and stays.
    for (int pass = 0; pass < 9; ++pass) {
        std::size_t first = LastMark(isFoliage), count = keyPoints.size(), half = count / 2;
        if (half != first) {
            ResizeTo(count + first - half);
        } else if (count % 2 == 1) {
            RemoveKey(half + 1);
        }
        if (pass % 3 == 2)
            std::fill(isCurve.begin() + static_cast<std::ptrdiff_t>(std::min(half, isCurve.size())),
                      isCurve.end(), false);
    }
}

void PolyMesh2::AutoLine(bool bottomLineCurve) {
    if (isCoin.size() < isPropMat.size()) isCoin.resize(isPropMat.size());
    // Without a mark there is no bottom line, and the search below would run past the end.
    if (LastMark(isFoliage) == 0) return;
    MatchBottomToTop();
    std::size_t first = 1;
    while (!isFoliage[first]) ++first;
    std::fill(isFoliage.begin() + static_cast<std::ptrdiff_t>(first) + 1, isFoliage.end(), false);

    // Key points 0 and count / 2 are the corners and stay put. In between, top point k faces count
    // - k: among 12 points, 2 faces 10.
    std::size_t count = keyPoints.size();
    vec3 start = keyPoints.front();
    float slope = std::tan(AngleToRoad(start - keyPoints[count / 2]) * DegreesToRadians);
    for (std::size_t top = 1; top < first; ++top) {
        vec3 above = keyPoints[top];
        vec3& below = keyPoints[count - top];
        below = {above.x, bottomLineCurve ? above.y - trackSideHeight : start.y, below.z};
        // The straight line runs between the two corners: from (0, 0) to (10, -5) the slope is
        // 0.5, and a point at x = 4 comes to -2.
        if (!bottomLineCurve) below.y -= glm::distance(vec2(start), vec2(below)) * slope;
    }
    for (std::size_t top = 0; top < first; ++top) {
        if (!isCurve[top]) continue;
        // A stretch is flagged at its earlier point, so among 12 points the stretch from 2 to 3 is
        // mirrored by the one from 9 to 10. This loop must follow the one above, because the
        // middle is taken from points already moved.
        std::size_t bottom = count - 1 - top;
        isCurve[bottom] = true;
        vec3 middle = (keyPoints[bottom] + keyPoints[(bottom + 1) % count]) * 0.5f, handle = curvePoints[top];
        curvePoints[bottom] = bottomLineCurve
                                  ? vec3(handle.x, handle.y - trackSideHeight, curvePoints[bottom].z)
                                  : vec3(handle.x, middle.y, middle.z);
    }
    BuildMesh(true, false);
}

// --- Things at marked places ---

namespace {

// Wants and Finish have defaults, but Source must be set, since calling an empty function throws.
struct Row {
    float Depth;
    float Spacing;  // units between two of them
    std::size_t Skip = 0;
    std::function<bool(int mark)> Wants = [](int) { return true; };
    std::function<Ref<Template>(int mark)> Source;
    std::function<void(SceneObject& object, int mark)> Finish = [](SceneObject&, int) {};
};

// Walks the line and, where the key point's mark is wanted, creates an object turned to the road
// between its neighbours. The number runs on through the caller's rows, so names in one container
// do not repeat, while the spacing starts afresh with each row.
void PlaceRow(const std::vector<vec3>& line, const std::vector<int>& keys, const std::vector<int>& marks,
              SceneObject& container, const Row& row, int& number) {
    vec2 last(-999);
    for (std::size_t i = 1; i + 1 < line.size(); ++i) {
        auto key = static_cast<std::size_t>(keys[i]);
        int mark = key < marks.size() ? marks[key] : 0;
        if (mark == 0 || !row.Wants(mark) || glm::distance(last, vec2(line[i])) < row.Spacing) continue;
        Ref<Template> source = row.Source(mark);
        if (!source) continue;
        SceneObject& object = source->Create(&container);
        object.SetName(source->Name() + " " + ToText(++number));
        object.SetTag(container.Tag());
        object.SetLocalPosition({vec2(line[i]), row.Depth});
        object.SetEuler({0, 0, container.Euler().z - AngleToRoad(line[i - 1] - line[i + 1])});
        // Comes last, because finishers read or replace the position and tilt set above.
        row.Finish(object, mark);
        last = vec2(line[i]);
        // With a point every 0.15 units, a skip of 12 leads only 1.95 units on, so a spacing of
        // 2.48 still decides: on a straight road the next object stands 17 points, or 2.55 units,
        // further.
        i += row.Skip;
    }
}

void Raise(SceneObject& object, float height) {
    object.SetLocalPosition(object.LocalPosition() + vec3(0, height, 0));
}

}  // namespace

void PolyMesh2::CreatePropsBanners(const std::vector<vec3>& line, const std::vector<int>& keys) {
    SceneObject& container = AddContainer("Props_Track_Banner", vec3(0), GeneratedTag);
    auto source = [](int mark) {
        // Marks 1 to 3 stand at the back edge, 4 to 6 at the front and other marks at both. Each
        // group has three variants: 5 is variant 2 in front, 8 the same variant on both sides.
        int variant = mark >= 1 && mark <= 9 ? (mark - 1) % 3 + 1 : 1;
        return FindProp("", "Track_Banner_" + ToText(variant));
    };
    int number = 0;
    Row back{trackDepth * trackDepth, 2.48f, 12, [](int mark) { return mark < 4 || mark > 6; }, source};
    PlaceRow(line, keys, isPropBanner, container, back, number);
    Row front{0, 2.48f, 12, [](int mark) { return mark < 1 || mark > 3; }, source};
    PlaceRow(line, keys, isPropBanner, container, front, number);
}

void PolyMesh2::CreatePropsRock(const std::vector<vec3>& line, const std::vector<int>& keys) {
    if (isPropRock.empty()) isPropRock.assign(keyPoints.size(), 0);
    Row row{trackDepth * trackDepth + 2.3f, 2.48f, 12};
    row.Source = [](int) { return FindProp("Boulders/", "Track_Boulder"); };
    row.Finish = [](SceneObject& boulder, int) {
        Raise(boulder, Random::Range(-1.0f, -0.5f));
        boulder.SetLocalScale(
            {static_cast<float>(Random::Range(1, 6)), static_cast<float>(Random::Range(1, 6)), 5.5f});
        boulder.SetEuler({static_cast<float>(Random::Range(1, 10)), 315,
                          boulder.Euler().z + static_cast<float>(Random::Range(10, 20))});
        boulder.SetName(ReplaceAll(boulder.Name(), " ", "_"));
    };
    int number = 0;
    PlaceRow(line, keys, isPropRock, AddContainer("Props_Track_Rock", vec3(0), GeneratedTag), row, number);
}

void PolyMesh2::CreatePropsBlock(const std::vector<vec3>& line, const std::vector<int>& keys) {
    if (isPropBlock.empty()) isPropBlock.assign(keyPoints.size(), 0);
    Row row{trackDepth * trackDepth - 12.4f, 2.48f, 12};
    row.Source = [](int) { return FindProp("Blocks/", "Track_Block"); };
    row.Finish = [](SceneObject& block, int) {
        block.SetLocalScale({Random::Range(2.5f, 3.0f), Random::Range(2.5f, 3.0f), 3});
    };
    int number = 0;
    PlaceRow(line, keys, isPropBlock, AddContainer("Props_Track_Block", vec3(0), GeneratedTag), row, number);
}

void PolyMesh2::CreatePropsMats(const std::vector<vec3>& line, const std::vector<int>& keys) {
    SceneObject& container = AddContainer("Props_Track_Barrier", vec3(0), GeneratedTag);
    std::vector<std::string> parts = Split(NameOf(TrackType), "_");
    // A name like Track_AS gives the part AS, and a third part picks a narrower material that
    // falls back to the two-part one. The name needs an underscore, or there is no second part to
    // read.
    std::string path = "visuals/Materials/Track/PolymeshComponents/Snow_Side/Snow_Side_" + parts[1];
    std::string own = parts.size() > 2 ? path + "_" + parts[2] : path;
    Ref<Material> material = Resources::Load<Material>(own);
    if (!material) material = Resources::Load<Material>(path);
    auto finish = [material](SceneObject& mat, int) {
        Raise(mat, 0.1f);
        mat.SetLocalScale({0.7f, 0.9f, 0.9f});
        mat.SetRotation(mat.Rotation() * FromEuler({0, 180, 0}));
        if (Ref<Renderer> renderer = mat.Get<Renderer>(); renderer && material) renderer->Material = material;
    };
    auto source = [](int) { return FindProp("Snow_Side/", "Snow_Side"); };
    int number = 0;
    // Mark 1 means the back edge only, 2 the front only, and other marks both.
    Row back{trackDepth * trackDepth, 1.54f, 6, [](int mark) { return mark != 2; }, source, finish};
    PlaceRow(line, keys, isPropMat, container, back, number);
    Row front{0, 1.96f, 7, [](int mark) { return mark != 1; }, source, finish};
    PlaceRow(line, keys, isPropMat, container, front, number);
}

void PolyMesh2::CreateCoins(const std::vector<vec3>& line, const std::vector<int>& keys) {
    if (isCoin.empty()) return;
    if (isCoin.size() < isPropMat.size()) isCoin.resize(isPropMat.size() + 1);
    Row row{1.2f, 3.08f, 10};
    row.Source = [](int) { return Resources::Load<Template>("Prefabs/InteractiveObject/Coin"); };
    row.Finish = [](SceneObject& coin, int) {
        Raise(coin, 1);
        coin.SetLocalScale(vec3(1.4f));
        // Replaces the road's tilt, so a coin stands upright on a slope.
        coin.SetEuler({0, Random::Range(-5.0f, 5.0f), 0});
    };
    int number = 0;
    PlaceRow(line, keys, isCoin, AddContainer("Props_Track_Coin", vec3(0), "Untagged"), row, number);
}

// --- Dirt ---

void PolyMesh2::CreatePropsDirt(const std::vector<vec3>& points, int numPointsPerLine) {
    constexpr float depth = 3.2f, perUnit = 13, spread = 0.7f, size = 0.5f;
    if (!SettingsManager::data().GetHD()) return;
    SceneObject& container = AddContainer("Props_Track_Dirt", {0, 0, -3}, GeneratedTag);
    Ref<Template> source = FindProp("", "Track_Dirt_Single_Near");
    if (!source || points.size() < 2 || numPointsPerLine < 4) return;

    // It lies in patches a unit long, about half of them empty.
    auto distance = [&](vec2 place) { return glm::distance(vec2(points[1]), place); };
    vec2 end(points[static_cast<std::size_t>(numPointsPerLine - 1)]);
    // Patches are numbered by the rounded straight distance from point 1: an end 7.6 units away
    // makes entries 0 to 8. The loop below leaves out entry 0, which stays uncovered.
    std::vector<bool> isCovered(static_cast<std::size_t>(std::lround(distance(end))) + 1);
    for (std::size_t patch = 1; patch < isCovered.size(); ++patch)
        isCovered[patch] = Random::Range(0.0f, 0.99f) > 0.5f;

    int number = 0;
    for (std::size_t i = 1; i + 2 < static_cast<std::size_t>(numPointsPerLine); ++i) {
        float expected = glm::distance(vec2(points[i]), vec2(points[i + 1])) * perUnit;
        // A stretch of 0.15 units expects 1.95 clods and gets 2. One of 0.05 expects 0.65 and gets
        // a single clod about 65 times in 100, so that short stretches keep the density.
        int count = expected < 1 ? Random::Value() < expected : static_cast<int>(std::nearbyint(expected));
        for (; count > 0; --count) {
            vec2 place = glm::mix(vec2(points[i]), vec2(points[i + 1]), Random::Range(0.0f, 0.99f));
            auto patch = static_cast<std::size_t>(std::lround(distance(place)));
            // The last patch and places beyond it take dirt whatever was drawn, which also keeps
            // the index inside the list. A clod that falls in an empty patch is dropped, not
            // placed anew.
            if (patch + 1 < isCovered.size() && !isCovered[patch]) continue;
            SceneObject& clod = source->Create(&container);
            clod.SetName(source->Name() + " " + ToText(++number));
            clod.SetTag(GeneratedTag);
            clod.SetLocalPosition({place, depth + Random::Range(0.0f, spread)});
            clod.SetLocalScale(vec3(RandomPropSize() * size));
            clod.SetEuler({0, 0, container.Euler().z - AngleToRoad(points[i - 1] - points[i + 1])});
            clod.SetRotation(clod.Rotation() * FromEuler({-20, 0, 0}) *
                             FromEuler({0, Random::Range(0.0f, 359.99f), 0}));
        }
    }
}
