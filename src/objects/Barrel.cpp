/*
 * Breaks a barrel some time after the bike touches it, and can put it together again. The first
 * contact starts a countdown to Explode, which lets the halted animations run and takes the barrel
 * out of the physics. Reset undoes both, and PSBarrel supplies delay, mass and layer.
 */
#include "objects/Barrel.h"

#include "engine/physics/Contact.h"
#include "engine/physics/RigidBody.h"
#include "engine/scene/Fields.h"
#include "objects/BikeParts.h"

template struct Registered<BarrelBehaviour>;
template struct Registered<PSBarrel>;

void BarrelBehaviour::Describe(Fields& fields) {
    fields("lifeAfterCollision", lifeAfterCollision);
    fields("animators", animators);
    fields("animationName", animationName);
}

void BarrelBehaviour::OnContactBegin(const Contact& contact) {
    // Further touches neither restart the countdown nor add a second one.
    if (explosionSetup || !IsBikePart(contact.OtherObject)) return;
    explosionSetup = true;
    CallLater(Action<>(this, &BarrelBehaviour::Explode), lifeAfterCollision);
}

void BarrelBehaviour::Explode() {
    // Reset has already chosen the animation and halted it at speed 0, so the speed alone sets it
    // going.
    for (const Ref<Animator>& animator : animators) animator->Speed = 1;
    Get<Collider>()->SetEnabled(false);
    // With its collider off, a dynamic body would fall through the ground.
    Get<RigidBody>()->SetKind(BodyKind::Kinematic);
}

void BarrelBehaviour::Reset() {
    // Otherwise a countdown from before the reset would break the restored barrel.
    CancelCalls();
    explosionSetup = false;
    Get<Collider>()->SetEnabled(true);
    Get<RigidBody>()->SetKind(BodyKind::Kinematic);  // so it stops rolling
    Object().SetLocalPosition(vec3(0));
    Object().SetLocalEuler(vec3(0));
    Get<RigidBody>()->SetKind(BodyKind::Dynamic);
    for (const Ref<Animator>& animator : animators) {
        animator->Play(animationName);
        animator->Speed = 0;
    }
}

void PSBarrel::Describe(Fields& fields) {
    ParameterSet::Describe(fields);
    fields("barrelBehaviour", barrelBehaviour);
}

void PSBarrel::ListKeys(RecordKeys& keys) {
    if (!keys.IsReading()) layer = Object().Layer();
    keys("lifeAfterCollision", barrelBehaviour->lifeAfterCollision);
    keys.IfPresent("mass", mass);
    keys.IfPresent("layer", layer);
}

void PSBarrel::Configure() {
    barrelBehaviour->Get<RigidBody>()->SetMass(mass);
    // A record cannot ask for layer 0, since that number stands for no change.
    if (layer != 0) barrelBehaviour->Object().SetLayer(layer);
}
