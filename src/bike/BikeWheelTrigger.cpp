/*
 * Keeps colliding in step with what the wheel's trigger touches. Entering counts whatever isn't
 * part of a bike and remembers its body and kind, staying renews the flag, and leaving clears it
 * until another stay sets it again. Each physics step then checks the remembered collider and
 * drops it once it no longer holds the wheel.
 */
#include "bike/BikeWheelTrigger.h"

#include "engine/physics/Collider.h"

template struct Registered<BikeWheelTrigger>;

static bool IsBike(const Collider& other) {
    return other.Object().HasTag("Player") || other.Object().HasTag("bike-part");
}
// Zones that a wheel passes through without standing on them.
static bool IsZone(const Collider& other) {
    return other.Object().HasTag("WaterZone") || other.Object().HasTag("AntiNitroZone");
}

void BikeWheelTrigger::OnCreate() {
    Ref<Collider> own = Get<Collider>();
    if (!Object().Parent() || !own) return;
    // Without this the colliders on the parent object would enter this trigger too.
    for (const Ref<Collider>& wheel : Object().Parent()->GetAll<Collider>()) own->Ignore(*wheel);
}

void BikeWheelTrigger::OnTriggerEnter(Collider& other) {
    if (!IsBike(other)) {
        ++_collisionCount;
        if (!other.Object().HasTag("Trigger") && !IsZone(other)) colliding = true;
        activeCollider = other;
        activeColliderRigidbody = other.Body();
        if (activeColliderRigidbody)
            isActiveColliderKinematic = activeColliderRigidbody->Kind == BodyKind::Kinematic;
    }
    onTriggerEnter();
}

void BikeWheelTrigger::OnTriggerStay(Collider& other) {
    if (IsBike(other)) {
        activeCollider = nullptr;
        return;
    }
    // A zone counts only along with something else: in water alone the count is 1 and the flag
    // stays as it was, with a track beneath it is 2.
    if (!other.Object().HasTag("Trigger") && (!IsZone(other) || _collisionCount > 1)) colliding = true;
    activeCollider = other;
}

void BikeWheelTrigger::OnTriggerExit(Collider& other) {
    if (!IsBike(other)) {
        colliding = false;
        --_collisionCount;
    }
    onTriggerExit();
}

// What is destroyed, switched off or begins to move by itself no longer carries the wheel.
void BikeWheelTrigger::OnPhysicsStep() {
    if (!colliding) return;
    bool holds = activeCollider && activeCollider->IsRunning() &&
                 (!activeColliderRigidbody ||
                  (activeColliderRigidbody->Kind == BodyKind::Kinematic) == isActiveColliderKinematic);
    if (holds) return;
    colliding = false;
    activeCollider = nullptr;
    activeColliderRigidbody = nullptr;
    isActiveColliderKinematic = false;
}
