/*
 * Poses limbs of two pieces and repaints sprites by changing the folder in their paths. A limb is
 * worked out anew in each late frame, in the local space of its own object, from the two lengths
 * and the distance to the hold. Painting happens once, at creation; the chosen colours only fill
 * in the two names and then use the same code.
 */
#include "bike/RiderLimb.h"

#include <algorithm>
#include <cmath>

#include "data/BikeData.h"
#include "engine/render/Renderer.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Fields.h"

template struct Registered<RiderLimb>;
template struct Registered<RiderColours>;
template struct Registered<ChosenRiderColours>;

void RiderLimb::Describe(Fields& fields) {
    fields("Joint", Joint);
    fields("Hold", Hold);
    fields("Upper", Upper);
    fields("Lower", Lower);
    fields("UpperLength", UpperLength);
    fields("LowerLength", LowerLength);
    fields("Side", Side);
}

void RiderLimb::OnLateFrame() {
    if (!Joint || !Hold || !Upper || !Lower) return;
    vec2 joint(Object().ToLocal(Joint->Position())), hold(Object().ToLocal(Hold->Position()));
    vec2 way = hold - joint;
    // The lower bound keeps the division below away from zero, the upper one keeps the limb
    // slightly bent. With lengths of 0.3 each, a hold 1 away counts as 0.5994 away.
    float distance = std::clamp(glm::length(way), 0.01f, (UpperLength + LowerLength) * 0.999f);
    // The law of cosines gives the cosine of the angle between the upper piece and the line to the
    // hold. If both lengths and the distance are 0.3, it is 0.5, so the piece turns 60 degrees off
    // that line, to the side that Side chooses.
    float bend = (UpperLength * UpperLength + distance * distance - LowerLength * LowerLength) /
                 (2 * UpperLength * distance);
    float angle = std::atan2(way.y, way.x) + Side * std::acos(std::clamp(bend, -1.0f, 1.0f));
    vec2 middle = joint + UpperLength * vec2(std::cos(angle), std::sin(angle));
    auto place = [](SceneObject& piece, vec2 from, vec2 to) {  // its picture hangs down from its joint
        piece.SetLocalPosition({from, piece.LocalPosition().z});
        // A piece that points straight down has an angle of -90 degrees, so adding 90 leaves it
        // unturned.
        piece.SetLocalEuler({0, 0, std::atan2(to.y - from.y, to.x - from.x) * RadiansToDegrees + 90});
    };
    place(*Upper, joint, middle);
    place(*Lower, middle, hold);
}

void RiderColours::Describe(Fields& fields) {
    fields("Bike", Bike);
    fields("Rider", Rider);
}

void RiderColours::OnCreate() {
    for (const Ref<SpriteRenderer>& picture : Object().GetAllInChildren<SpriteRenderer>()) {
        if (!picture->Sprite) continue;
        const std::string& path = picture->Sprite->Path();
        std::string piece = path.substr(path.rfind('/') + 1);
        std::string other = path.starts_with("bikes/first/")    ? "bikes/" + Bike + "/" + piece
                            : path.starts_with("riders/first/") ? "riders/" + Rider + "/" + piece
                                                                : "";
        // A picture that can't be loaded in the other colour keeps its first one.
        if (Ref<Sprite> painted = Resources::Load<Sprite>(other)) picture->Sprite = painted;
    }
}

void ChosenRiderColours::OnCreate() {
    std::shared_ptr<BikeRecord> bike = BikeLineupManager::data().GetSelected();
    if (!bike || !bike->BikeGarageRecord) return;
    Bike = Rider = bike->BikeGarageRecord->Icon;
    RiderColours::OnCreate();
}
