/*
 * Plays the finish: badge and gate animators move and the particles burn until Reset puts them
 * back. OnCreate gathers the children that the other methods work on, so it has to run first; a
 * missing badge or gate is passed over. Enabling the object starts it with the fire out.
 */
#include "objects/FinishLineBehaviour.h"

template struct Registered<FinishLineBehaviour>;

void FinishLineBehaviour::OnCreate() {
    particleSystems = Object().GetAllInChildren<ParticleSystem>();
    if (Ref<SceneObject> badge = Object().Find("Finish/Badge1"))
        badgeMap[FinishLineRacerType::Player] = badge->Get<Animator>();
    if (Ref<SceneObject> gate = Object().Find("Finish/Base1"))
        gateMap[FinishLineRacerType::Player] = gate->Get<Animator>();
}

void FinishLineBehaviour::OnEnable() {
    PutOutTheFire();
    for (const auto& [racer, gate] : gateMap)
        if (gate) gate->SetEnabled(true);
}

void FinishLineBehaviour::PutOutTheFire() {
    for (const Ref<ParticleSystem>& particles : particleSystems) {
        particles->Stop();
        particles->Clear();
    }
}

void FinishLineBehaviour::StartTheFire() {
    for (const Ref<ParticleSystem>& particles : particleSystems) {
        particles->SetEmission(true);
        particles->Play();
    }
}

// OnCreate fills the maps for Player alone. For AI_1 no gate is found and no fire starts, but the
// badge still gets its trigger.
void FinishLineBehaviour::StartFinishAnimationForPlayer(FinishLineRacerType racerType) {
    if (auto gate = gateMap.find(racerType); gate != gateMap.end() && gate->second)
        gate->second->SetTrigger("Finish");
    for (const auto& [racer, badge] : badgeMap)
        if (badge) badge->SetTrigger("Finish");
    if (racerType == FinishLineRacerType::Player) StartTheFire();
}

void FinishLineBehaviour::Reset() {
    PutOutTheFire();
    for (const auto& [racer, badge] : badgeMap)
        if (badge) badge->SetTrigger("Reset");
    // Indexing adds an empty entry if there was none; the null checks in the other methods skip
    // it.
    if (Ref<Animator> gate = gateMap[FinishLineRacerType::Player]) gate->SetTrigger("Reset");
}
