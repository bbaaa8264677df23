/*
 * Tells whether a wheel rests on something, with a flag that trigger callbacks set and each
 * physics step checks again.
 */
#pragma once

#include "engine/physics/RigidBody.h"

// Feels whether a wheel rests on something solid.
class BikeWheelTrigger : public Component {
public:
    Signal<> onTriggerEnter;
    Signal<> onTriggerExit;
    bool colliding = false;

    void OnCreate() override;
    void OnPhysicsStep() override;
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerStay(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

private:
    // Colliders inside the trigger other than bike parts; zones are counted too.
    int _collisionCount = 0;
    Ref<Collider> activeCollider;
    Ref<RigidBody> activeColliderRigidbody;
    bool isActiveColliderKinematic = false;
};
