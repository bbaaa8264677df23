/*
 * Holds two kinds of bombs. The radial one goes off when a bike part touches it, pushes only the
 * bike, may vanish later in a blast animation, and is made whole again by Reset. The other kind is
 * a charge that waits for a touched trigger, pushes every movable thing near it and may then be
 * destroyed, so it has no Reset. Both leave the pushing and hiding to the shared blast functions.
 */
#include "objects/BombRadial.h"

#include "engine/scene/Fields.h"
#include "objects/BikeParts.h"
#include "objects/Blast.h"
#include "race/GameManager.h"
#include "ui/AudioController.h"

template struct Registered<BombRadialBehaviour>;
template struct Registered<PSBombRadial>;
template struct Registered<BombExplosion>;
template struct Registered<BombTrigger>;

void BombRadialBehaviour::Describe(Fields& fields) {
    fields("radius", radius);
    fields("force", force);
    fields("lifeAfterExplosion", lifeAfterExplosion);
    fields("isKinematic", isKinematic);
}

void BombRadialBehaviour::OnStart() {
    blast = Object().Find("Blast_animation");
    if (!blast) return;
    anim = blast->Get<Animator>();
    anim->Speed = 0;
    GameManager::ShowChildren(blast, false);
}

void BombRadialBehaviour::OnContactBegin(const Contact& contact) {
    // The flag lets it go off once until the next Reset, however many parts touch it.
    if (!exploded && IsBikePart(contact.OtherObject)) Explode();
}

void BombRadialBehaviour::OnCollisionEntered() {
    // A bomb that has gone off but is still there no longer kills.
    if (!exploded) KillRider();
}

void BombRadialBehaviour::Explode() {
    exploded = true;
    PushAround(Object().Position(), radius, force, true);
    if (lifeAfterExplosion > 0) CallLater(Action<>(this, &BombRadialBehaviour::Remove), lifeAfterExplosion);
    AudioController::PlaySound("Explosion", 0);
}

void BombRadialBehaviour::Remove() {
    SetPresent(Object(), false);
    GameManager::ShowChildren(blast, true);
    if (!anim) return;
    anim->Speed = 1;
    anim->Play("Blast");
}

void BombRadialBehaviour::Reset() {
    // Without this, a removal from the last attempt could hide the restored bomb.
    CancelCalls();
    exploded = false;
    SetPresent(Object(), true);
    GameManager::ShowChildren(blast, false);
    if (anim) anim->Speed = 0;
    RigidBody& body = *Get<RigidBody>();
    Object().SetLocalPosition(vec3(0));
    Object().SetLocalEuler(vec3(0));
    body.Stop();
    // Sets the same kind as Configure, so a bomb that isn't kinematic is free to move again once
    // it is back in place and at rest.
    body.SetKind(isKinematic ? BodyKind::Kinematic : BodyKind::Dynamic);
}

void PSBombRadial::Describe(Fields& fields) {
    ParameterSet::Describe(fields);
    fields("_bomb", _bomb);
}

void PSBombRadial::ListKeys(RecordKeys& keys) {
    keys("radius", _bomb->radius);
    keys("force", _bomb->force);
    keys("lifeAfterExplosion", _bomb->lifeAfterExplosion);
    keys.IfPresent("isKinematic", _bomb->isKinematic);
}

void PSBombRadial::Configure() {
    _bomb->Get<RigidBody>()->SetKind(_bomb->isKinematic ? BodyKind::Kinematic : BodyKind::Dynamic);
}

void BombExplosion::Describe(Fields& fields) {
    fields("radius", radius);
    fields("force", force);
    fields("lifeAfterExplosion", lifeAfterExplosion);
}

void BombExplosion::Explode() {
    PushAround(Object().Position(), radius, force, false);
    SetPresent(Object(), false);
    if (Ref<SceneObject> blast = Object().Find("Blast")) blast->SetActive(true);
    // Here 0 destroys it without delay and a negative time keeps the hidden object, unlike the
    // radial bomb, where 0 means that it stays.
    if (lifeAfterExplosion >= 0) Object().DestroyAfter(lifeAfterExplosion);
}

void BombTrigger::Describe(Fields& fields) {
    fields("bombs", bombs);
    fields("lifeAfterExplosion", lifeAfterExplosion);
}

void BombTrigger::OnContactBegin(const Contact& contact) {
    if (exploded || !IsBikePart(contact.OtherObject)) return;
    // The trigger may live on for a while after this, and further touches must not set the charges
    // off again.
    exploded = true;
    for (const Ref<SceneObject>& bomb : bombs)
        if (bomb) bomb->Get<BombExplosion>()->Explode();
    if (lifeAfterExplosion >= 0) Object().DestroyAfter(lifeAfterExplosion);
}
