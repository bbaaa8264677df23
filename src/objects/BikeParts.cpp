/*
 * Tells bike parts and sensors from other objects by tag and name, collects the bike's solid
 * bodies, and passes a rider's death on to the bike.
 */
#include "objects/BikeParts.h"

#include "bike/BikeControl.h"
#include "bike/BikeDeathTrigger.h"
#include "data/RaceState.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Scene.h"

bool IsBikePart(const SceneObject& object) { return object.HasTag("Player") || object.HasTag("bike-part"); }

bool IsBikePart(const Ref<SceneObject>& object) { return object && IsBikePart(*object); }

bool IsBikeSensor(const Collider& collider) { return collider.Object().Name() == "entity_trigger"; }

bool IsPlayerSensor(const Collider& collider) {
    // The name alone also fits a ghost's sensor, so the tag of the direct parent decides. A sensor
    // without a parent does not count.
    const SceneObject* bike = collider.Object().Parent();
    return IsBikeSensor(collider) && bike && bike->HasTag("Player");
}

std::vector<Ref<RigidBody>> FindBikeParts() {
    std::vector<Ref<RigidBody>> bodies;
    for (const Ref<SceneObject>& part : Scene::FindAllWithTag("bike-part")) {
        Ref<Collider> collider = part->Get<Collider>();
        Ref<RigidBody> body = part->Get<RigidBody>();
        // Triggers, and parts that lack a collider or a body, are left out.
        if (collider && !collider->IsTrigger && body) bodies.push_back(body);
    }
    return bodies;
}

void KillRider() {
    Ref<BikeControl> bike = RaceState::playerControl;
    // Without a bike or its death trigger nothing happens.
    if (bike && bike->DeathTrigger) bike->DeathTrigger->SetDeath();
}
