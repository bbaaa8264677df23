/*
 * Turns a hard enough hit by the bike into one delayed blast. OnContactBegin screens the hits and
 * starts Explode, which waits and then replaces the solid crate with an animation and a sound.
 * Reset puts the crate back and also carries its public values to the body, which is why
 * PSExplosiveCrate's Configure ends with it.
 */
#include "objects/ExplosiveCrate.h"

#include "core/Utils.h"
#include "engine/physics/Contact.h"
#include "engine/physics/RigidBody.h"
#include "engine/scene/Fields.h"
#include "ui/AudioController.h"

template struct Registered<ExplosiveCrateBehaviour>;
template struct Registered<PSExplosiveCrate>;

void ExplosiveCrateBehaviour::Describe(Fields& fields) {
    fields("_rBody", _rBody);
    fields("_animator", _animator);
    fields("_visual", _visual);
    fields("_collider", _collider);
}

void ExplosiveCrateBehaviour::OnContactBegin(const Contact& contact) {
    if (!CanExplode || _inExplosion || !contact.OtherObject || !contact.OtherObject->HasTag("bike-part"))
        return;
    // The blow must exceed the limit: with MinBoomSpeed 5, an x of 5 does nothing and 5.1 lights
    // the fuse.
    if (contact.RelativeVelocity.x <= MinBoomSpeed) return;
    _inExplosion = true;
    StartRoutine(Explode());
}

Routine ExplosiveCrateBehaviour::Explode() {
    co_await Seconds(TimeBeforeExplosion);
    Utils::Active(_visual, false);
    // Its collider goes off next, so a body left free could fall through what it stood on.
    _rBody->SetConstraints(true, true, true);
    _collider->SetEnabled(false);
    if (_animator) _animator->SetTrigger("Explode");
    AudioController::PlaySound("TntExplosion", 0);
}

void ExplosiveCrateBehaviour::Reset() {
    // A fuse still burning would otherwise blow up the restored crate.
    StopRoutines();
    _inExplosion = false;
    Object().SetLocalPosition(vec3(0));
    Object().SetLocalEuler(vec3(0));
    _rBody->SetMass(Mass);
    _rBody->Stop();
    _rBody->SetConstraints(FreezePosition, FreezePosition, FreezeRotation);
    _collider->SetEnabled(true);
    Utils::Active(_visual, true);
    if (_animator) _animator->SetTrigger("Default");
}

void PSExplosiveCrate::Describe(Fields& fields) {
    ParameterSet::Describe(fields);
    fields("_crate", _crate);
}

void PSExplosiveCrate::ListKeys(RecordKeys& keys) {
    keys("freezePosition", _crate->FreezePosition);
    keys("freezeRotation", _crate->FreezeRotation);
    keys("canExplode", _crate->CanExplode);
    keys("minBoomSpeed", _crate->MinBoomSpeed);
    keys("timeUntilBoom", _crate->TimeBeforeExplosion);
    keys("mass", _crate->Mass);
}

void PSExplosiveCrate::Configure() {
    // A mass of 0 or 0.005 becomes 1 before Reset hands it to the body.
    if (_crate->Mass < 0.01f) _crate->Mass = 1;
    _crate->Reset();
}
