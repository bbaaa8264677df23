/*
 * Lays a picture on the ground under its parent just before drawing. Two rays cast down, one to
 * each side, give the height, which sets the fading, and the slope, which sets the tilt.
 */
#include "objects/GroundShadow.h"

#include <cmath>

#include "engine/physics/Layers.h"
#include "engine/physics/Physics.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Fields.h"

template struct Registered<GroundShadow>;

void GroundShadow::Describe(Fields& fields) {
    fields("HalfWidth", HalfWidth);
    fields("Reach", Reach);
    fields("OnRoadOnly", OnRoadOnly);
    fields("Forward", Forward);
}

void GroundShadow::OnBeforeDraw() {
    constexpr float Lift = 0.13f, Above = 0.3f;  // things stand on their lower edge
    Ref<SpriteRenderer> picture = Get<SpriteRenderer>();
    if (!picture || !Object().Parent()) return;
    vec3 owner = Object().Parent()->Position();
    if (_lastPlace == owner) return;
    auto layers = OnRoadOnly ? Layers::Mask({"Track"})
                             : Layers::Mask({"Track", "Interactables", "InteractablesSpecial"});
    auto findGround = [&](float x) {
        return Physics::RayCast({owner.x + x, owner.y + Above}, {0, -1}, Reach + Above, layers);
    };
    auto back = findGround(-HalfWidth), front = findGround(HalfWidth);
    // The rays start Above higher than the parent, so that is taken off. With Reach 9, distances
    // of 4.8 and 3.3 give 1 - 4.5 / 9 = 0.5; a miss on either side hides the picture.
    picture->Tint.a =
        back && front ? std::fmin(1 - (std::fmax(back->Distance, front->Distance) - Above) / Reach, 1) : 0;
    if (picture->Tint.a <= 0) return;
    // Noted only when the picture shows, so a hidden one looks for the ground again even if its
    // parent rests.
    _lastPlace = owner;
    vec2 slope = front->Point - back->Point, place = back->Point + slope * 0.5f;
    // The turn about x applies first and the slope after it: ground points 1.3 apart in both x and
    // y give a tilt of 45 degrees.
    Object().SetPose(
        {place.x, place.y + Lift, owner.z - Forward},
        FromEuler({0, 0, std::atan2(slope.y, slope.x) * RadiansToDegrees}) * FromEuler({90, 0, 0}));
}
