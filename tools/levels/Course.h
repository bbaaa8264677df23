#pragma once

#include <nlohmann/json.hpp>
#include <string>
#include <vector>

#include "engine/base/Math.h"

using Json = nlohmann::ordered_json;

// A level as its author writes it: stretches of road with everything that stands along them. Places are in
// units, y upwards; the rider starts at `start` and rides to the right.
//
//   { "place": "Alice Springs", "files": ["1"], "start": [0, 0], "finish": [544, -17],
//     "ground": [[[-14, 0], [-7, 0], ...], ...],           // solid, with gaps between
//     "roads": ["", "mud", "rock", "water", "wall"],       // how each of these looks; "" is usual
//     "pits": [[65, 80, -6], ...],                         // from, to, height
//     "checkpoints": [[168, -4.4], ...], "coins": [[14, 0.95], ...], "big coins": [...],
//     "signs": [{ "x": 426, "y": -8.5, "says": "fast" }],
//     "obstacles": [{ "kind": "plank", "x": 210, "y": -1.4, "w": 6 }, ...] }
class Course {
public:
    explicit Course(const Json& source) : _source(source) {}

    Json Build() const;  // the level's objects, as the game reads them

private:
    struct Look {
        const char* folder;                                // of its pictures
        int track;                                         // number of its road's look
        const char* pile;                                  // what bursts under the wheels
        int sound;                                         // number of what one hears from afar
        std::vector<std::pair<const char*, float>> props;  // what stands behind the road, and its size
    };
    const Look& FindLook() const;

    std::string RoadKind(std::size_t stretch) const;
    int FindRoad(std::size_t stretch) const;  // number of its look

    void AddRoad(Json& objects) const;
    void AddSurfaces(Json& objects) const;
    void AddPits(Json& objects) const;
    void AddGaps(Json& objects) const;
    void AddGates(Json& objects) const;
    void AddPickups(Json& objects) const;
    void AddProps(Json& objects) const;
    void AddPost(Json& objects, const Json& plank) const;
    void AddSigns(Json& objects) const;
    void AddLife(Json& objects) const;
    float HeightAt(float x) const;  // of the road; far below where there is none
    bool IsFree(float x) const;     // level, and nothing stands near

    const Json& _source;
};

// The records that levels are made of.
namespace records {

constexpr float RidePlane = 1;
constexpr float RoadFront = -0.2f;
// The drawn edge of the road lies over what the wheels roll on.
constexpr float DrawnEdge = 0.075f;

std::string Text(vec2 point);
std::string Text(vec3 point);

Json Object(const std::string& name, vec3 place, float turn = 0, vec3 scale = vec3(1));
// A copy of a template of "Prefabs/InteractiveObject", with the keys of its parameter sets.
Json Placed(const std::string& templateName, vec2 place, Json parameters = Json::array(), float turn = 0);
Json Zone(const std::string& tag, int layer, const std::vector<vec2>& outline, vec2 place = vec2(0));
Json Picture(const std::string& sheet, const std::string& sprite, vec3 place, vec3 scale, float tilt = 0,
             const std::string& colour = "1,1,1,1");

}  // namespace records

// All that is on the way; none if the kind is unknown.
Json MakeObstacle(const Json& source);
