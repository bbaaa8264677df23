/*
 * Moves a coin in local coordinates to the counter, or to the bike first while a magnet is active.
 * The flight runs as long as completed is false, and nothing here makes it so: whoever starts a
 * flight does. Near the counter the coin ends it by itself through Reset.
 */
#include "screens/ThrowCoinAtHUD.h"

#include "data/PlayerState.h"
#include "data/RaceState.h"
#include "engine/base/Time.h"
#include "engine/render/Camera.h"
#include "engine/scene/Fields.h"

template struct Registered<ThrowCoinAtHUD>;

void ThrowCoinAtHUD::Describe(Fields& fields) {
    fields("toPosition", toPosition);
    fields("toScale", toScale);
    fields("fromColor", fromColor);
    fields("toColor", toColor);
    fields("completed", completed);
}

void ThrowCoinAtHUD::Reset() {
    completed = true;
    playerReached = false;
}

void ThrowCoinAtHUD::FlyTo(vec3 place, vec3 scale, const Color& colour) {
    // Each frame closes a part of the gap, about a twelfth at 60 frames a second, so the coin
    // slows down as it nears. The cap keeps a frame longer than 0.2 seconds from overshooting.
    float share = std::min(Time::Delta * 5, 1.0f);
    Object().SetLocalPosition(glm::mix(Object().LocalPosition(), place, share));
    Object().SetLocalScale(glm::mix(Object().LocalScale(), scale, share));
    if (spriteRenderer) spriteRenderer->Tint = Lerp(spriteRenderer->Tint, colour, share);
}

float ThrowCoinAtHUD::DistanceTo(vec3 place) const {
    vec3 way = place - Object().LocalPosition();
    return glm::dot(way, way);
}

void ThrowCoinAtHUD::OnFrame() {
    Ref<Camera> camera = completed ? nullptr : GetInParents<Camera>();
    if (!camera) return;
    bool isDrawn = PlayerState::Boosts.ContainsKey("magnet") && PlayerState::Boosts["magnet"].Active;
    if (!isDrawn || playerReached || !RaceState::player) {
        vec3 counter = toPosition * camera->HalfHeight;
        FlyTo(counter, toScale, toColor);
        // The distance is squared, so 0.1 means about 0.32 units, and the 1.3 at the bike about
        // 1.14.
        if (DistanceTo(counter) < 0.1f) Reset();
        return;
    }
    vec3 bike = camera->Object().ToLocal(RaceState::player->Position());
    FlyTo(bike, toScale * 1.5f, Lerp(toColor, fromColor, 0.5f));
    // Once true, this isn't worked out again before Reset: the coin turns to the counter even if
    // the magnet is still active.
    playerReached = DistanceTo(bike) < 1.3f;
}
