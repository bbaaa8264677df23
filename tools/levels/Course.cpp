#include "Course.h"

#include <algorithm>
#include <cmath>
#include <iostream>
#include <map>

#include "core/serialization/JSONHelper.h"
#include "engine/base/Random.h"
#include "engine/physics/Layers.h"
#include "level/LevelFile.h"
#include "level/PolyMesh2.h"

using namespace records;

static std::vector<vec2> ReadPoints(const Json& list) {
    std::vector<vec2> points;
    for (const Json& point : list) points.push_back({point.at(0).get<float>(), point.at(1).get<float>()});
    return points;
}

const Course::Look& Course::FindLook() const {
    static const std::map<std::string, Look> looks = {
        {"Alice Springs",
         {"desert",
          0,
          "LeafPile",
          1,
          {{"gum", 1.3f},
           {"mound", 1},
           {"gum-2", 1.2f},
           {"boulder", 0.9f},
           {"truck", 0.95f},
           {"mound", 0.8f},
           {"sign", 1}}}},
        {"Sydney",
         {"city",
          1,
          "Puddle",
          3,
          {{"lamp", 1},
           {"palm", 1.1f},
           {"container", 1},
           {"lamp", 1},
           {"neon", 1},
           {"palm", 0.95f},
           {"container-blue", 1}}}},
        {"New York",
         {"newyork",
          2,
          "Puddle",
          2,
          {{"tank", 1},
           {"cab", 1},
           {"laundry", 1},
           {"skylight", 1},
           {"chimney", 1},
           {"loft", 1},
           {"cab", 1}}}},
        {"Miami",
         {"miami",
          3,
          "Puddle",
          3,
          {{"palm", 1.1f},
           {"parasol", 1},
           {"surfboards", 1},
           {"palm-2", 1},
           {"flamingo", 1},
           {"hut", 1},
           {"palm", 0.9f},
           {"car", 1.15f}}}},
        {"London",
         {"london",
          4,
          "Puddle",
          3,
          {{"plane-tree", 1},
           {"phone-box", 1},
           {"lamp", 1},
           {"bus", 1},
           {"post-box", 1},
           {"lamp", 1},
           {"umbrella", 1},
           {"plane-tree", 0.9f},
           {"cab", 1}}}},
        {"England",
         {"england",
          5,
          "Puddle",
          1,
          {{"oak", 1},
           {"sheep", 1},
           {"bale", 1},
           {"oak-2", 1.1f},
           {"sheep-2", 1},
           {"signpost", 1},
           {"tractor", 1},
           {"oak", 0.9f}}}},
        {"Tokyo",
         {"tokyo",
          6,
          "Puddle",
          3,
          {{"vending", 1},
           {"pole", 1},
           {"sign", 1},
           {"stall", 1},
           {"vending-blue", 1},
           {"pole", 0.95f},
           {"sign-blue", 0.9f}}}},
        {"Japan",
         {"japan",
          7,
          "PetalPile",
          0,
          {{"cherry", 1.1f},
           {"lantern", 1},
           {"bamboo", 1},
           {"gate", 1},
           {"cherry-2", 1},
           {"streamers", 1},
           {"cherry", 0.9f},
           {"lantern", 1}}}},
        {"Wasteland",
         {"wasteland",
          9,
          "LeafPile",
          4,
          {{"robot", 1.2f},
           {"wreck", 1},
           {"traffic-light", 1},
           {"tyres", 1},
           {"dead-tree", 1},
           {"pump", 1},
           {"wreck", 0.9f},
           {"traffic-light", 1.1f}}}},
        {"Winterland",
         {"winterland",
          8,
          "SnowPile",
          0,
          {{"pine", 1.1f},
           {"pine-2", 1},
           {"boulder", 1},
           {"pine", 0.9f},
           {"snowman", 1},
           {"pine-2", 1.2f},
           {"flag", 1},
           {"groomer", 1}}}},
    };
    return looks.at(_source.at("place"));
}

Json Course::Build() const {
    Json objects = Json::array();
    AddRoad(objects);
    AddSurfaces(objects);
    AddPits(objects);
    AddGaps(objects);
    AddGates(objects);
    AddPickups(objects);
    AddSigns(objects);
    AddProps(objects);
    AddLife(objects);
    for (const Json& obstacle : _source.at("obstacles")) {
        Json object = MakeObstacle(obstacle);
        if (obstacle.at("kind") == "plank") AddPost(objects, obstacle);
        if (object.is_null()) {
            std::cerr << "there is no obstacle \"" << obstacle.at("kind").get<std::string>() << "\"\n";
        } else if (object.is_array()) {
            objects.insert(objects.end(), object.begin(), object.end());
        } else {
            objects.push_back(std::move(object));
        }
    }
    Json heights = {{"low", Text(vec3(0, -40, 0))}, {"high", Text(vec3(0, 40, 0))}};
    return {{"sky", {{"gameobjects", Json::array({{{"prefabScripts", Json::array({heights})}}})}}},
            {"geo", {{"gameobjects", std::move(objects)}}}};
}

std::string Course::Pack() const {
    Json level = {{"level", Build()}};
    return LevelFile::Pack(*JsonNode::Parse(level.dump()));
}

// The outline runs along the top and back along the bottom; a corner at each end belongs to no line.
static Json MakeStretch(std::vector<vec2> line, int track) {
    // The game draws it in 64 parts. If its points filled them all, the last would lead back to the first.
    if (line.size() % 64 == 0) line.insert(line.begin() + 1, (line[0] + line[1]) / 2.0f);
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
    road.isFoliage[count / 2] = true;
    road.uvScale2 = road.uvTScale = 10;
    road.TrackType = static_cast<TrackTypes>(track);
    Json record = Json::parse(road.Save().Print());
    record["componentName"] = "PolyMesh2";
    return record;
}

std::string Course::RoadKind(std::size_t stretch) const {
    Json roads = _source.value("roads", Json::array());
    return stretch < roads.size() ? roads[stretch].get<std::string>() : "";
}

int Course::FindRoad(std::size_t stretch) const {
    std::string road = RoadKind(stretch);
    int place = FindLook().track;
    if (road == "mud") return 10 + 2 * place;
    if (road == "rock") return 11 + 2 * place;
    if (road == "water") return 50 + place;
    if (road == "wall") return 80 + place;
    if (!road.empty()) std::cerr << "there is no road \"" << road << "\"\n";
    return place;
}

void Course::AddRoad(Json& objects) const {
    for (std::size_t number = 0; const Json& stretch : _source.at("ground")) {
        std::vector<vec2> line = ReadPoints(stretch);
        Json road = Object("Road", {0, 0, RoadFront}), points = Json::array();
        road["l"] = Layers::Find("Track");
        road["components"] = Json::array({MakeStretch(line, FindRoad(number++))});
        for (vec2 point : line) points.push_back(Text(point));
        // Its ends go down, so that nothing slips in behind them.
        points.insert(points.begin(), Text(line.front() - vec2(0, 15)));
        points.push_back(Text(line.back() - vec2(0, 15)));
        Json collider = Object("2dCollider", vec3(0));
        collider["l"] = Layers::Find("Track");
        collider["components"] = Json::array(
            {{{"componentName", "StageCore.EdgeCollider2D"}, {"verts", points}, {"material", "Track"}}});
        road["children"] = {{"gameobjects", Json::array({collider})}};
        objects.push_back(std::move(road));
    }
}

// Tells the wheels in what they roll, so that the right dirt flies.
void Course::AddSurfaces(Json& objects) const {
    static const std::map<std::string, const char*> zones = {
        {"mud", "MudZone"}, {"rock", "RockZone"}, {"water", "WaterZone"}};
    for (std::size_t number = 0; const Json& stretch : _source.at("ground")) {
        auto zone = zones.find(RoadKind(number++));
        if (zone == zones.end()) continue;
        std::vector<vec2> band;
        for (vec2 point : ReadPoints(stretch)) band.push_back(point - vec2(0, 0.5f));
        for (std::size_t i = band.size(); i-- > 0;) band.push_back(band[i] + vec2(0, 1));
        objects.push_back(Zone(zone->second, Layers::Find("Entities"), band));
    }
}

void Course::AddPits(Json& objects) const {
    for (const Json& pit : _source.at("pits")) {
        float from = pit.at(0).get<float>() - 1, to = pit.at(1).get<float>() + 1,
              top = pit.at(2).get<float>();
        objects.push_back(Zone("DeathZone", Layers::Find("Entities"),
                               {{from, top - 6}, {to, top - 6}, {to, top}, {from, top}}));
    }
}

// Through a gap in the road one sees both of its ends, and a canyon's far side behind them. All overlap a
// little, so that no light comes through between them.
void Course::AddGaps(Json& objects) const {
    constexpr float PictureWidth = 20, RoadDepth = 12.67f, Overlap = 0.2f;
    std::string sheet = std::string("race/") + FindLook().folder + "/gap";
    const Json& stretches = _source.at("ground");
    for (std::size_t i = 0; i + 1 < stretches.size(); ++i) {
        vec2 from = ReadPoints(stretches[i]).back(), to = ReadPoints(stretches[i + 1]).front();
        for (vec2 end : {from, to}) {
            Json side = Picture(sheet, "end", vec3(end, RoadFront), {1 + Overlap / RoadDepth, 1, 1});
            side["r"] = JSONHelper::QuaternionToJSONString(FromEuler({0, -90, 0}));
            objects.push_back(std::move(side));
        }
        float count = std::ceil((to.x - from.x) / PictureWidth), width = (to.x - from.x) / count;
        for (float part = 0; part < count; ++part) {
            vec2 place = glm::mix(from, to, part / count) - vec2(Overlap, 0);
            objects.push_back(Picture(sheet, "wall", vec3(place, RoadFront + RoadDepth),
                                      {(width + 2 * Overlap) / PictureWidth, 1, 1}));
        }
    }
}

void Course::AddGates(Json& objects) const {
    vec2 start = ReadPoints(Json::array({_source.at("start")}))[0];
    vec2 finish = ReadPoints(Json::array({_source.at("finish")}))[0];
    objects.push_back(Placed("Start", start));
    int id = 0;
    for (vec2 place : ReadPoints(_source.at("checkpoints"))) {
        Json values = {{"componentName", "PSCheckpoint"}, {"id", id++}};
        objects.push_back(Placed("Checkpoint", place, Json::array({values})));
    }
    objects.push_back(Placed("FinishGate", finish));
    auto band = [&](const char* tag, const char* layer, float from, float to) {
        objects.push_back(
            Zone(tag, Layers::Find(layer), {{from, -4}, {to, -4}, {to, 24}, {from, 24}}, finish));
    };
    band("PreFinishZone", "Entities", -8, -6);
    band("Finish", "Finish", 0, 2);
}

void Course::AddPickups(Json& objects) const {
    for (vec2 coin : ReadPoints(_source.at("coins"))) objects.push_back(Placed("Coin", coin));
    for (vec2 coin : ReadPoints(_source.at("big coins"))) objects.push_back(Placed("CoinX2", coin));
}

float Course::HeightAt(float x) const {
    for (const Json& stretch : _source.at("ground")) {
        std::vector<vec2> line = ReadPoints(stretch);
        if (x < line.front().x || x > line.back().x) continue;
        auto next = std::ranges::find_if(line, [&](vec2 point) { return point.x > x; });
        if (next == line.begin() || next == line.end()) return line.back().y;
        vec2 last = *(next - 1);
        return last.y + (next->y - last.y) * (x - last.x) / (next->x - last.x);
    }
    return -1000;
}

// High planks stand on something.
void Course::AddPost(Json& objects, const Json& plank) const {
    vec2 top(plank.at("x").get<float>(), plank.at("y").get<float>() - 0.2f);
    float height = top.y - HeightAt(top.x);
    if (height < 1 || height > 20) return;
    for (float side : {-0.35f, 0.35f}) {
        Json post = Placed("Post", top + vec2(side * plank.value("w", 4.0f), -height / 2), Json::array(), 90);
        post["s"] = Text(vec3(height / 4, 1, 1));
        objects.push_back(post);
    }
}

void Course::AddSigns(Json& objects) const {
    for (const Json& sign : _source.at("signs")) {
        vec3 place(sign.at("x").get<float>(), sign.at("y").get<float>() + DrawnEdge, 3.2f);
        objects.push_back(
            Picture("race/obstacles", "sign-" + sign.at("says").get<std::string>(), place, vec3(1)));
    }
}

// Trees and the like, wherever the road behind the ride is level enough to stand on.
void Course::AddProps(Json& objects) const {
    const Look& look = FindLook();
    std::string sheet = std::string("race/") + look.folder + "/props";
    Random random(7);
    auto between = [&](float low, float high) { return low + (high - low) * random.Next01(); };
    float end = _source.at("finish").at(0).get<float>() + 40;
    std::size_t next = 0;
    for (float x = _source.at("start").at(0).get<float>() - 12; x < end; x += between(5, 13)) {
        float height = HeightAt(x);
        bool isLevel =
            std::fabs(HeightAt(x - 1) - height) < 0.25f && std::fabs(HeightAt(x + 1) - height) < 0.25f;
        if (!isLevel) continue;
        auto [name, size] = look.props[next++ % look.props.size()];
        size *= between(0.9f, 1.15f);
        vec3 place(x, height + DrawnEdge - 0.03f, between(6.5f, 10.5f));
        objects.push_back(Picture("race/common", "shadow", place + vec3(0.12f, 0.05f, 0.02f),
                                  vec3(0.6f, 0.24f, 1) * size, 90));
        objects.push_back(Picture(sheet, name, place, vec3(size)));
    }
}
