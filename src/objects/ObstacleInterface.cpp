/*
 * Passes physics events on to an obstacle that may sit on another object. ObstacleTrigger reports
 * the bike's arrival as a start, while ObstacleCollider reports touches, both of triggers and of
 * solid bodies.
 */
#include "objects/ObstacleInterface.h"

#include "engine/scene/Fields.h"
#include "objects/BikeParts.h"

template struct Registered<ObstacleTrigger>;
template struct Registered<ObstacleCollider>;
template struct Registered<TriggerEnterRelay>;

void ObstacleTrigger::Describe(Fields& fields) { fields("_interface", _interface); }

void ObstacleTrigger::OnTriggerEnter(Collider& other) {
    if (IsBikePart(other.Object())) _interface->OnStartEntered();
}

void ObstacleCollider::Describe(Fields& fields) {
    fields("_interface", _interface);
    fields("_otherCollisions", _otherCollisions);
}

bool ObstacleCollider::Counts(const Ref<SceneObject>& other) const {
    // With _otherCollisions set, OnCollisionEntered comes for crates too. An obstacle that must
    // know who came uses the event that carries the collider, as LaserBehaviour does.
    return _otherCollisions || IsBikePart(other);
}

void ObstacleCollider::OnTriggerEnter(Collider& other) {
    if (!Counts(other.Object())) return;
    // The plain event goes first, so an obstacle that handles both has its general state set
    // before it sees the collider.
    _interface->OnCollisionEntered();
    _interface->OnColliderEntered(other);
}

void ObstacleCollider::OnTriggerExit(Collider& other) {
    if (!Counts(other.Object())) return;
    _interface->OnCollisionExited();
    _interface->OnColliderExited(other);
}

void ObstacleCollider::OnContactBegin(const Contact& contact) {
    if (!Counts(contact.OtherObject)) return;
    _interface->OnCollisionEntered();
    _interface->OnSolidEntered(contact);
}

void ObstacleCollider::OnContactEnd(const Contact& contact) {
    if (!Counts(contact.OtherObject)) return;
    _interface->OnCollisionExited();
    _interface->OnSolidExited(contact);
}
