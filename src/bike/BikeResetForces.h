#pragma once

#include "engine/physics/Joint.h"

// Stops all motion of the bike at a restart.
class BikeResetForces : public Component {
public:
    void Reset();
    void Describe(Fields& fields) override;

private:
    Ref<RigidBody> wheelA;
    Ref<RigidBody> wheelB;
};

// A solid edge that is there only while the rider hangs over it. No template has it yet.
class BikeSafetyCollider : public Component {
public:
    void Describe(Fields& fields) override;
    void OnPhysicsStep() override;

private:
    Ref<Collider> _deathCollider;
};

// The glow of a second life, and of a shield, around the rider.
class ReviveBehaviour : public Component {
public:
    void Describe(Fields& fields) override;
    void OnFrame() override;

private:
    Ref<SceneObject> _revive;
    Ref<SceneObject> _target;
    vec3 _offset;
};

class InvincibilityBehaviour : public Component {
public:
    void Describe(Fields& fields) override;
    void OnFrame() override;

private:
    Ref<SceneObject> _invincibility;
    Ref<SceneObject> _target;
    vec3 _offset;
};
