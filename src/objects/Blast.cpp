/*
 * Works out the push of an explosion and applies it to the bodies around, and switches an object's
 * own collider and picture on or off.
 */
#include "objects/Blast.h"

#include <cmath>

#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/render/Renderer.h"
#include "objects/BikeParts.h"

// With radius 10 and force 100, an offset of (2, -5) gives (80, -50): each axis fades evenly to 0
// at the radius. An offset of exactly 0 counts as positive.
vec2 BlastForce(vec2 offset, float radius, float force) {
    if (radius <= 0) return vec2(0);
    auto along = [&](float distance) {
        float side = distance >= 0 ? 1.0f : -1.0f;
        return force * side * (radius - std::abs(distance)) / radius;
    };
    return {along(offset.x), along(offset.y)};
}

void PushAround(vec2 middle, float radius, float force, bool onlyBike) {
    if (radius <= 0) return;
    for (const Ref<Collider>& collider : Physics::OverlapCircle(middle, radius)) {
        SceneObject& object = collider->Object();
        Ref<RigidBody> body = object.Get<RigidBody>();
        if (collider->IsTrigger || !body || (onlyBike && !IsBikePart(object))) continue;
        body->AddForce(BlastForce(vec2(object.Position()) - middle, radius, force));
    }
}

// The object itself stays active, so its components and their delayed calls go on.
void SetPresent(SceneObject& object, bool isPresent) {
    if (Ref<Collider> collider = object.Get<Collider>()) collider->SetEnabled(isPresent);
    if (Ref<Renderer> renderer = object.Get<Renderer>()) renderer->SetEnabled(isPresent);
}
