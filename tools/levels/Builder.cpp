/*
 * Turns a course into the packed text of a level. Builder goes through the course step by step,
 * and most steps append game objects to one shared JSON list, which Build finally moves into the
 * "geo" part. The road is made several times over from the same lines: as a drawn mesh, as a
 * collider, as surface zones and as death zones below. The free function Build at the end converts
 * the result to the game's own JsonNode and packs it.
 */
#include "Builder.h"

#include <cmath>

#include "engine/physics/Layers.h"
#include "level/LevelFile.h"
#include "level/PolyMesh2.h"

using namespace records;

namespace {

// Good for one Build, which moves the objects out. It keeps a reference to the course, so the
// course has to outlive it.
class Builder {
public:
    explicit Builder(const Course& course) : _course(course) {}

    Json Build() {
        AddRoad();
        AddSurfaces();
        AddPits();
        AddGaps();
        AddGates();
        AddCoins();
        AddSigns();
        AddRoadside(_course, _objects);
        AddObstacles();
        Json heights = {{"low", Text(vec3(0, -40, 0))}, {"high", Text(vec3(0, 40, 0))}};
        return {{"sky", {{"gameobjects", Json::array({{{"prefabScripts", Json::array({heights})}}})}}},
                {"geo", {{"gameobjects", std::move(_objects)}}}};
    }

private:
    // The outline runs along the top and back along the bottom; a corner at each end belongs to no line.
    Json DrawStretch(const std::vector<vec2>& line, const Surface& surface) const {
        // The drawn top lies DrawnEdge above the line, while the collider follows the line itself.
        // The line must have at least one point.
        PolyMesh2 road;
        for (vec2 point : line) road.keyPoints.emplace_back(point + vec2(0, DrawnEdge), 0);
        road.keyPoints.insert(road.keyPoints.begin(), road.keyPoints.front() - vec3(1, 0, 0));
        std::vector<vec3> bottom;
        for (auto point = line.rbegin(); point != line.rend(); ++point)
            bottom.emplace_back(*point + vec2(0, DrawnEdge - road.trackSideHeight), 0);
        road.keyPoints.push_back(bottom.front() + vec3(1, 0, 0));
        road.keyPoints.insert(road.keyPoints.end(), bottom.begin(), bottom.end());
        std::size_t count = road.keyPoints.size();
        road.isCurve.assign(count, false);
        road.isFoliage.assign(count, false);
        // With n points there are 2n + 2 corners, so this is the extra one at the right end. For
        // three points: 0 is the left corner, 1 to 3 the top, 4 this one, 5 to 7 the bottom.
        road.isFoliage[count / 2] = true;
        road.uvScale2 = road.uvTScale = 10;
        road.TrackType = static_cast<TrackTypes>(surface.LookIn(*_course.scenery));
        // The mesh writes itself through the game's own format; parsing that text again makes it
        // possible to add the component's name.
        Json record = Json::parse(road.Save().Print());
        record["componentName"] = "PolyMesh2";
        return record;
    }

    void AddRoad() {
        for (const auto& [line, surface] : _course.road) {
            Json road = Object("Road", {0, 0, RoadFront}), points = Json::array();
            road["l"] = Layers::Find("Track");
            road["components"] = Json::array({DrawStretch(line, *surface)});
            // Its ends go down, so that nothing slips in behind them.
            points.push_back(Text(line.front() - vec2(0, 15)));
            // The points between the two lowered ends are the line unchanged, so n points give a
            // collider of n + 2.
            for (vec2 point : line) points.push_back(Text(point));
            points.push_back(Text(line.back() - vec2(0, 15)));
            Json collider = Object("2dCollider", vec3(0));
            collider["l"] = Layers::Find("Track");
            collider["components"] = Json::array(
                {{{"componentName", "StageCore.EdgeCollider2D"}, {"verts", points}, {"material", "Track"}}});
            road["children"] = {{"gameobjects", Json::array({collider})}};
            _objects.push_back(std::move(road));
        }
    }

    // Tells the wheels in what they roll, so that the right dirt flies.
    void AddSurfaces() {
        for (const auto& [line, surface] : _course.road) {
            // Surfaces without a zone need no band.
            if (!surface->zone) continue;
            std::vector<vec2> band;
            for (vec2 point : line) band.push_back(point - vec2(0, 0.5f));
            // Goes back along the top, half a unit above the line, to close the band. The index
            // runs over the lower points alone, as it starts from the size before the first push.
            // Three points give a band of six.
            for (std::size_t i = band.size(); i-- > 0;) band.push_back(band[i] + vec2(0, 1));
            _objects.push_back(Zone(surface->zone, Layers::Find("Entities"), band));
        }
    }

    void AddPits() {
        // The box is 6 high, ends at the pit's top and reaches 1 past it on both sides.
        for (auto [from, to, top] : _course.pits)
            _objects.push_back(
                Zone("DeathZone", Layers::Find("Entities"),
                     {{from - 1, top - 6}, {to + 1, top - 6}, {to + 1, top}, {from - 1, top}}));
        for (const auto& [line, surface] : _course.road) AddDepths(line);
    }

    // Whoever gets below the road is soon brought back.
    void AddDepths(const std::vector<vec2>& road) {
        constexpr float Below = 18, Height = 8, Length = 40;
        // Splits the road into sections of at most 40, so that a box can follow the slopes instead
        // of lying below the lowest point of the whole road.
        for (std::size_t i = 0; i < road.size();) {
            vec2 from = road[i], to = from;
            float lowest = from.y;
            // The first point always passes this test, so each round moves on and the outer loop
            // ends.
            for (; i < road.size() && road[i].x <= from.x + Length; ++i) {
                to = road[i];
                lowest = std::min(lowest, to.y);
            }
            // With the lowest point at 2, the box reaches from -24 up to -16.
            float top = lowest - Below;
            _objects.push_back(
                Zone("DeathZone", Layers::Find("Entities"),
                     {{from.x, top - Height}, {to.x + 2, top - Height}, {to.x + 2, top}, {from.x, top}}));
        }
    }

    // Through a gap in the road one sees both of its ends, and a canyon's far side behind them. All overlap a
    // little, so that no light comes through between them, and stand behind the road's face.
    void AddGaps() {
        constexpr float PictureWidth = 20, RoadDepth = 12.67f, Overlap = 0.2f;
        auto add = [&](const char* picture, vec3 place, vec3 scale, vec3 turn = vec3(0)) {
            Json wall =
                Picture(std::string("race/") + _course.scenery->folder + "/gap", picture, place, scale, turn);
            // Replaces the material that Picture gave its first component.
            wall["components"][0]["material"] = "race/pit-wall";
            _objects.push_back(std::move(wall));
        };
        // Looks at neighbouring stretches, so these must be in order from left to right. Writing i
        // + 1 keeps an empty road from wrapping the unsigned size around.
        for (std::size_t i = 0; i + 1 < _course.road.size(); ++i) {
            vec2 from = _course.road[i].line.back(), to = _course.road[i + 1].line.front();
            for (vec2 end : {from, to})
                add("end", vec3(end, RoadFront), {1 + Overlap / RoadDepth, 1, 1}, {0, -90, 0});
            // Rounds up to whole pieces and narrows them to fit: a gap of 50 takes 3 pieces of
            // about 16.7. Each starts 0.2 early and is 0.4 wider, which gives the overlap. Where
            // there is no distance to cross, no wall is added.
            float count = std::ceil((to.x - from.x) / PictureWidth), width = (to.x - from.x) / count;
            for (float part = 0; part < count; ++part)
                add("wall", vec3(glm::mix(from, to, part / count) - vec2(Overlap, 0), RoadFront + RoadDepth),
                    {(width + 2 * Overlap) / PictureWidth, 1, 1});
        }
    }

    void AddGates() {
        _objects.push_back(Placed("Start", vec2(0)));
        // The ids count from 0 in the order of the course's list.
        for (int id = 0; vec2 place : _course.checkpoints) {
            Json values = {{"componentName", "PSCheckpoint"}, {"id", id++}};
            _objects.push_back(Placed("Checkpoint", place, Json::array({values})));
        }
        _objects.push_back(Placed("FinishGate", _course.finish));
        // Bounds count from the finish, so -8 to -6 is a strip shortly before it. Both strips
        // reach from 4 below to 24 above it, to catch riders in the air too.
        auto band = [&](const char* tag, const char* layer, float from, float to) {
            _objects.push_back(
                Zone(tag, Layers::Find(layer), {{from, -4}, {to, -4}, {to, 24}, {from, 24}}, _course.finish));
        };
        band("PreFinishZone", "Entities", -8, -6);
        band("Finish", "Finish", 0, 2);
    }

    void AddCoins() {
        for (vec2 place : _course.coins) _objects.push_back(Placed("Coin", place));
        for (vec2 place : _course.bigCoins) _objects.push_back(Placed("CoinX2", place));
    }

    void AddSigns() {
        // Raised by DrawnEdge, like the drawn road, so that signs stand on the visible edge.
        for (const auto& [place, says] : _course.signs)
            _objects.push_back(
                Picture("race/obstacles", "sign-" + says, vec3(place + vec2(0, DrawnEdge), 3.2f), vec3(1)));
    }

    void AddObstacles() {
        for (const Obstacle& obstacle : _course.obstacles) {
            // Posts enter the list before the plank they carry.
            if (obstacle.kind == "plank") AddPosts(obstacle);
            for (Json& object : obstacle.Build()) _objects.push_back(std::move(object));
        }
    }

    // High planks stand on something.
    void AddPosts(const Obstacle& plank) {
        vec2 top = plank.place - vec2(0, 0.2f);
        float height = top.y - _course.HeightAt(top.x);
        // No posts for a plank close to the road, more than 20 above it or over a gap.
        if (height < 1 || height > 20 || !_course.HasRoad(top.x)) return;
        for (float side : {-0.35f, 0.35f}) {
            // Stands 35% of the plank's width from its middle, centred halfway between plank and
            // road.
            Json post = Placed("Post", top + vec2(side * plank["w"], -height / 2), Json::array(), 90);
            // The post is turned by 90, so its length is its x axis. A height of 6 gives a scale
            // of 1.5.
            post["s"] = Text(vec3(height / 4, 1, 1));
            _objects.push_back(std::move(post));
        }
    }

    const Course& _course;
    Json _objects = Json::array();
};

}  // namespace

std::string Build(const Course& course) {
    Json level = {{"level", Builder(course).Build()}};
    // The two JSON types share nothing but their text, hence the way through dump and Parse.
    return LevelFile::Pack(*JsonNode::Parse(level.dump()));
}
