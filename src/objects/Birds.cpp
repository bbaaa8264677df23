/*
 * Lets a flock take flight when a bike reaches its zone. Birds wait with their animations halted;
 * the zone finds those of its group by tag, and each starts after a short random delay.
 */
#include "objects/Birds.h"

#include "engine/base/Random.h"
#include "engine/scene/Scene.h"
#include "objects/BikeParts.h"

template struct Registered<BirdBehaviour>;
template struct Registered<PSBird>;
template struct Registered<PSBirdZone>;

void BirdBehaviour::OnCreate() {
    anim = Get<Animator>();
    animWings = Object().Find<Animator>("Birdy_body");
    SetSpeed(0);
}

void BirdBehaviour::SetSpeed(float speed) {
    if (anim) anim->Speed = speed;
    if (animWings) animWings->Speed = speed;
}

void BirdBehaviour::Activate() {
    invoke = true;
    // Spreads the start so that the flock does not rise in step; a random value of 0.5 gives a
    // delay of 0.1.
    CallLater(Action<>(this, &BirdBehaviour::Animate), Random::Value() * 0.2f);
}

void BirdBehaviour::Animate() {
    // Reset does not cancel the delayed call but clears invoke, so a call that comes late does
    // nothing.
    if (!invoke || !Object().Parent()) return;
    SetSpeed(1);
    Object().SetLocalEuler({0, 0, Random::Range(-30.0f, 30.0f)});
}

void BirdBehaviour::Reset() {
    invoke = false;
    if (anim) anim->Play("Birdy_flight");
    if (animWings) animWings->Play("Birdy");
    SetSpeed(0);
    Object().SetLocalEuler(vec3(0));
}

// The template must have a child "Bird" with a BirdBehaviour, whose group is bound directly.
void PSBird::ListKeys(RecordKeys& keys) { keys("group", Object().Find("Bird")->Get<BirdBehaviour>()->group); }

void PSBirdZone::ListKeys(RecordKeys& keys) { keys("group", group); }

void PSBirdZone::OnTriggerEnter(Collider& other) {
    // Once visited, the zone ignores further sensors.
    if (!IsBikeSensor(other) || visited) return;
    visited = true;
    Activate();
}

void PSBirdZone::Activate() {
    for (const Ref<SceneObject>& object : Scene::FindAllWithTag("Bird")) {
        Ref<BirdBehaviour> bird = object->Get<BirdBehaviour>();
        // The group number is the sole link between zone and bird.
        if (bird && bird->group == group) bird->Activate();
    }
}
