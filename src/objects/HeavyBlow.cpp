/*
 * Answers a hard contact, or a direct call of Strike, with dust at that place and a shake of the
 * camera, unless the player is too far off.
 */
#include "objects/HeavyBlow.h"

#include <cmath>

#include "bike/BikeCamera.h"
#include "data/RaceState.h"
#include "engine/physics/Contact.h"
#include "engine/render/ParticleSystem.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Scene.h"

template struct Registered<HeavyBlow>;

void HeavyBlow::Describe(Fields& fields) {
    fields("_dust", _dust);
    fields("Speed", Speed);
}

void HeavyBlow::OnContactBegin(const Contact& contact) {
    // Only speed along the normal counts: a velocity of (12, -5) on level ground gives 5, so
    // sliding fast over it raises nothing.
    if (std::abs(glm::dot(contact.RelativeVelocity, contact.Normal)) > Speed) Strike(contact.Points[0]);
}

void HeavyBlow::Strike(vec2 place) {
    constexpr float near = 22;
    if (!RaceState::player || glm::distance(place, vec2(RaceState::player->Position())) > near) return;
    _dust->SetPosition(vec3(place, _dust->Position().z));
    _dust->Get<ParticleSystem>()->Play();
    if (Ref<BikeCamera> camera = Scene::FindComponent<BikeCamera>()) camera->Shake();
}
