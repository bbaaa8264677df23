#pragma once

#include "engine/physics/Contact.h"
#include "engine/physics/RigidBody.h"

// An obstacle that moves, breaks or kills. Relays on its start trigger and on the parts that hit tell it what
// comes near. The call without an argument always comes first.
class ObstacleInterface : public Component {
public:
    virtual void OnStartEntered() {}
    virtual void OnCollisionEntered() {}
    virtual void OnCollisionExited() {}
    virtual void OnSolidEntered(const Contact&) {}
    virtual void OnSolidExited(const Contact&) {}
    virtual void OnColliderEntered(Collider&) {}
    virtual void OnColliderExited(Collider&) {}
};

// On a trigger ahead of the obstacle: the bike is coming.
class ObstacleTrigger : public Component {
public:
    void Describe(Fields& fields) override;
    void OnTriggerEnter(Collider& other) override;

private:
    Ref<ObstacleInterface> _interface;
};

// On the part that hits or is hit, be it solid or a trigger.
class ObstacleCollider : public Component {
public:
    void Describe(Fields& fields) override;
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;
    void OnContactBegin(const Contact& contact) override;
    void OnContactEnd(const Contact& contact) override;

private:
    bool Counts(const Ref<SceneObject>& other) const;

    Ref<ObstacleInterface> _interface;
    bool _otherCollisions = false;  // not only those of the bike
};

// Passes on whatever enters. No template has it yet.
class TriggerEnterRelay : public Component {
public:
    Signal<Collider&> TriggerEntered;
    void OnTriggerEnter(Collider& other) override { TriggerEntered(other); }
};
