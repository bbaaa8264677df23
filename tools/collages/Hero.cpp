/*
 * Draws a rider on a bike from separate pieces. Hands and ankles are given on the bike, Bend works
 * out the elbows and knees between them and the body, and Painter converts these places into the
 * collage's coordinates. Pieces painted later cover earlier ones, so the far limbs come first and
 * the near arm and head last.
 */
#include "Hero.h"

#include <cmath>

#include "ToolFiles.h"
#include "engine/base/Math.h"

namespace {

constexpr double Degrees = 180 / 3.14159265358979;
constexpr const char* FarSide = "999EBD";  // the arm and the leg behind the bike

// Places on the bike count from its middle, to the right and up, in hundredths of a unit.
constexpr vec2 Hip{-40, 62};
constexpr float Lean = 56;

// Goes `up` along the leaning back and `forward` at a right angle to it. AboveHip(46, 1), the
// shoulder, comes to about (-1.3, 86.9).
vec2 AboveHip(float up, float forward) {
    float lean = Lean / static_cast<float>(Degrees);
    return Hip + vec2(up * std::sin(lean) + forward * std::cos(lean),
                      up * std::cos(lean) - forward * std::sin(lean));
}

// Where the elbow or knee is between two joints; `side` is the way it points.
vec2 Bend(vec2 start, vec2 end, float upper, float lower, float side) {
    // The law of cosines gives the angle at `start`; a `side` of 1 turns it anticlockwise, -1
    // clockwise. A target out of reach is pulled in to 99.9% of the full length, 59.94 for an arm
    // of 30 and 30, so that acos stays in its range. The ends must lie further apart than the two
    // lengths differ.
    vec2 way = end - start;
    float distance = std::min(std::hypot(way.x, way.y), (upper + lower) * 0.999f);
    float angle =
        std::atan2(way.y, way.x) +
        side * std::acos((upper * upper + distance * distance - lower * lower) / (2 * upper * distance));
    return start + upper * vec2(std::cos(angle), std::sin(angle));
}

class Painter {
public:
    Painter(Collage& collage, const Collage::Place& place) : _collage(collage), _place(place) {}

    void Part(const std::filesystem::path& piece, vec2 joint, double turn = 0, const char* tint = "FFFFFF") {
        double cos = std::cos(_place.turn / Degrees), sin = std::sin(_place.turn / Degrees);
        Collage::Place place = _place;
        // The joint turns and scales along with the bike. Its y is subtracted because the bike
        // counts upwards and SVG downwards.
        place.x += (joint.x * cos - joint.y * sin) * _place.scale;
        place.y -= (joint.x * sin + joint.y * cos) * _place.scale;
        place.turn += turn;
        place.tint = tint;
        _collage.Add(ReadFile(piece), place);
    }

    // Hangs down from its joint, turned towards the next one.
    void Limb(const std::filesystem::path& piece, vec2 joint, vec2 end, const char* tint) {
        // A limb pointing straight down has the direction -90, which the 90 brings to no turn at
        // all.
        Part(piece, joint, std::atan2(end.y - joint.y, end.x - joint.x) * Degrees + 90, tint);
    }

private:
    Collage& _collage;
    Collage::Place _place;
};

}  // namespace

void AddHero(Collage& collage, const std::filesystem::path& bike, const std::filesystem::path& rider,
             const Collage::Place& place) {
    Painter painter(collage, place);
    auto arm = [&](vec2 hand, const char* tint) {
        vec2 shoulder = AboveHip(46, 1), elbow = Bend(shoulder, hand, 30, 30, -1);
        painter.Limb(rider / "arm-upper.svg", shoulder, elbow, tint);
        painter.Limb(rider / "arm-lower.svg", elbow, hand, tint);
    };
    auto leg = [&](vec2 ankle, const char* tint) {
        // The thigh is painted last and so covers the top of the shin at the knee. The boot keeps
        // to the bike's angle, not the shin's.
        vec2 knee = Bend(Hip, ankle, 45, 42, 1);
        painter.Limb(rider / "shin.svg", knee, ankle, tint);
        painter.Part(rider / "boot.svg", ankle, 0, tint);
        painter.Limb(rider / "thigh.svg", Hip, knee, tint);
    };

    arm({35, 68.7f}, FarSide);
    leg({-10, -15}, FarSide);
    for (float axle : {-65.0f, 65.0f}) painter.Part(bike / "wheel.svg", {axle, -45}, -20);
    painter.Part(bike / "swingarm.svg", {-18, -30}, 17.7);
    painter.Part(bike / "fork.svg", {65, -45}, 23.3);
    painter.Part(bike / "body.svg", {0, 0});
    leg({-16, -15}, "FFFFFF");
    painter.Part(rider / "torso.svg", Hip, -Lean);
    arm({26, 66}, "FFFFFF");
    // Past a quarter turn either way the head gets a fixed angle. Otherwise it takes back half of
    // the bike's turn: at 30 it is turned by -13 against the bike.
    bool isUpsideDown = std::cos(place.turn / Degrees) < 0;
    painter.Part(rider / "head.svg", AboveHip(57, 4), isUpsideDown ? 14 : 2 - place.turn / 2);
}
