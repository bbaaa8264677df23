/*
 * Blows up a plank under the bike and lets the fake bombs of the same group follow. A touch of the
 * plank, or its trigger if that is in use, leads through a cooldown to the explosion, which pushes
 * the bike, throws the plank and plays its shattering. A delayed call then hides what is left.
 * Reset cancels that call and puts everything back, so the same objects serve for each attempt.
 */
#include "objects/BombPlank.h"

#include "bike/BikeControl.h"
#include "engine/base/Random.h"
#include "engine/base/Time.h"
#include "engine/physics/Contact.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Scene.h"
#include "objects/BikeParts.h"
#include "objects/Blast.h"
#include "race/GameManager.h"
#include "ui/AudioController.h"

template struct Registered<BombPlankBehaviour>;
template struct Registered<BombPlankTrigger>;
template struct Registered<PSBombPlank>;
template struct Registered<BombFakeBehaviour>;
template struct Registered<PSBombFake>;

// --- The plank ---

void BombPlankBehaviour::Describe(Fields& fields) {
    fields("force", force);
    fields("UseTrigger", UseTrigger);
    fields("explodeCooldown", explodeCooldown);
    fields("lifeAfterExplosion", lifeAfterExplosion);
}

void BombPlankBehaviour::OnStart() {
    parts = Object().Find("parts");
    anim = parts->Get<Animator>();
    // The animation is held still until Explode lets it run.
    anim->Speed = 0;
}

void BombPlankBehaviour::OnContactBegin(const Contact& contact) {
    if (IsBikePart(contact.OtherObject)) CheckIfExplode();
}

void BombPlankBehaviour::CheckIfExplode() {
    // Several bike parts may touch at nearly the same time, and only the first should count: after
    // an explosion at 12.00, a touch at 12.05 is ignored with a cooldown of 0.1. A time of 0
    // stands for no explosion yet.
    if (lastExplodeTime != 0 && Time::Now - lastExplodeTime < explodeCooldown) return;
    Explode();
    lastExplodeTime = Time::Now;
}

void BombPlankBehaviour::Explode() {
    PushBike();
    for (const Ref<SceneObject>& object : Scene::FindAllWithTag("BombFake")) {
        Ref<BombFakeBehaviour> bomb = object->Get<BombFakeBehaviour>();
        if (bomb && bomb->group == group) bomb->Explode();
    }
    RigidBody& body = *Get<RigidBody>();
    // The body must be dynamic before the force is added, as a kinematic one doesn't respond to
    // forces.
    body.SetKind(BodyKind::Dynamic);
    Get<Collider>()->SetEnabled(false);
    body.AddForce(vec2(Object().Up()) * force);
    anim->Speed = 1;
    // Drops a removal still pending from an earlier explosion, so that the new one gets its full
    // time.
    CancelCalls();
    if (lifeAfterExplosion > 0) CallLater(Action<>(this, &BombPlankBehaviour::Remove), lifeAfterExplosion);
    AudioController::PlaySound("Explosion", 0);
}

// The push follows the plank's own up direction, so a tilted plank throws the bike sideways as
// well. With force 100, a body with a GravityScale of 2.7 gets 100, one with 5.4 gets 200, and
// each part from FindBikeParts gets about 238.
void BombPlankBehaviour::PushBike() const {
    vec2 push = vec2(Object().Up()) * force;
    if (Ref<BikeControl> bike = GameManager::playerControl)
        bike->BodyRbody->AddForce(push * bike->BodyRbody->GravityScale / 2.7f);
    for (const Ref<RigidBody>& part : FindBikeParts()) part->AddForce(push / 0.42f);
}

void BombPlankBehaviour::Remove() {
    SetPresent(Object(), false);
    // Keeps the hidden plank from falling on.
    Get<RigidBody>()->SetKind(BodyKind::Kinematic);
    GameManager::ShowChildren(parts, false);
}

void BombPlankBehaviour::Reset() {
    // A pending Remove would otherwise hide the plank in the middle of the next attempt.
    CancelCalls();
    RigidBody& body = *Get<RigidBody>();
    body.SetKind(BodyKind::Kinematic);
    body.Stop();
    SetPresent(Object(), true);
    // The child is looked up anew because the field is empty until OnStart has run; the check of
    // anim below is there for the same reason.
    GameManager::ShowChildren(Object().Find("parts"), true);
    if (anim) {
        anim->Play("PlankShatter");
        anim->Speed = 0;
    }
    // The plank rests at its parent's origin, so it is placed in the level by moving the parent.
    Object().SetLocalPosition(vec3(0));
    Object().SetLocalEuler(vec3(0));
}

void BombPlankTrigger::Describe(Fields& fields) { fields("_bombPlank", _bombPlank); }

void BombPlankTrigger::OnTriggerEnter(Collider& other) {
    if (_bombPlank->UseTrigger && IsBikePart(other.Object())) _bombPlank->CheckIfExplode();
}

void PSBombPlank::Describe(Fields& fields) {
    ParameterSet::Describe(fields);
    fields("_plank", _plank);
    fields("_trigger", _trigger);
}

void PSBombPlank::ListKeys(RecordKeys& keys) {
    // The position can't be bound by reference, so it goes through a local copy and is written
    // back. When a record is being written, this sets the same value again.
    vec3 trigger = _trigger->LocalPosition();
    keys("trigger", trigger);
    _trigger->SetLocalPosition(trigger);
    keys("force", _plank->force);
    keys("scaleX", scaleX);
    keys("scaleY", scaleY);
    keys("group", _plank->group);
    keys("useTrigger", _plank->UseTrigger);
}

// Only the plank is stretched, not its trigger.
void PSBombPlank::OnStart() {
    Object().SetLocalScale(vec3(1));
    // This multiplies the scale that the plank already has: 3 with a scaleX of 2 becomes 6. A
    // second run would stretch it again.
    _plank->Object().SetLocalScale(_plank->Object().LocalScale() * vec3(scaleX, scaleY, 1));
}

// --- The fake ---

void BombFakeBehaviour::OnStart() {
    blast = Object().Find("../Blast_animation");
    bomb = Object().Find("../animation");
    if (blast) anim = blast->Get<Animator>();
}

// The delay is spread so that a group doesn't go off all at once. With a Random::Value between 0
// and 1, a life of 2 gives 1 to 3 seconds.
void BombFakeBehaviour::Explode() {
    if (lifeAfterExplosion > 0)
        CallLater(Action<>(this, &BombFakeBehaviour::Remove), lifeAfterExplosion * (Random::Value() + 0.5f));
}

void BombFakeBehaviour::Remove() {
    SetPresent(Object(), false);
    GameManager::ShowChildren(bomb, false);
    GameManager::ShowChildren(blast, true);
    // A fake without a blast object just disappears.
    if (!anim) return;
    anim->SetEnabled(true);
    anim->Play("Blast");
}

void BombFakeBehaviour::Reset() {
    CancelCalls();
    SetPresent(Object(), true);
    GameManager::ShowChildren(bomb, true);
    GameManager::ShowChildren(blast, false);
    if (anim) anim->SetEnabled(false);
}

void PSBombFake::Describe(Fields& fields) {
    ParameterSet::Describe(fields);
    fields("_bomb", _bomb);
}

void PSBombFake::ListKeys(RecordKeys& keys) {
    keys("lifeAfterExplosion", _bomb->lifeAfterExplosion);
    keys("group", _bomb->group);
}
