/*
 * Pushes the bike and its parts along the zone's x axis, and fits the particles of the wind to
 * their record. On entry the parts are gathered once; each stay then pushes the body found through
 * RaceState and the parts of that list.
 */
#include "objects/WindZone.h"

#include "bike/BikeControl.h"
#include "data/RaceState.h"
#include "engine/scene/Fields.h"
#include "objects/BikeParts.h"
#include "ui/AudioController.h"

template struct Registered<PSWind>;
template struct Registered<PSWindView>;
template struct Registered<WindBehaviour>;

void PSWind::ListKeys(RecordKeys& keys) { keys("force", force); }

void PSWind::Reset() { _force = force; }

void PSWind::OnTriggerEnter(Collider& other) {
    if (!IsBikeSensor(other)) return;
    bikeParts = FindBikeParts();
    AudioController::PlaySound("Wind", 0);
}

void PSWind::OnTriggerStay(Collider& other) {
    if (!IsBikeSensor(other) || !RaceState::playerControl) return;
    RigidBody& body = *RaceState::playerControl->BodyRbody;
    vec2 direction = Object().Right();
    // A GravityScale of 1.7 gives a weight of 1 and a push of _force. At 3.4 the weight is 2 and
    // the push 1.25 * 2 = 2.5 times _force, so a heavier body gets more than its share.
    float weight = body.GravityScale / 1.7f;  // of the usual one
    float onBody = _force + _force * 0.25f * (weight - 1);
    body.AddForce(direction * onBody * weight);
    for (const Ref<RigidBody>& part : bikeParts)
        if (part) part->AddForce(direction * _force / 0.37f);
}

void PSWindView::ListKeys(RecordKeys& keys) {
    // For writing, the values come from the scene first. The turn is stored the other way round:
    // 30 becomes 330.
    if (!keys.IsReading()) {
        rotationZ = 360 - Object().LocalEuler().z;
        scaleY = Object().LocalScale().y;
    }
    keys("rotationZ", rotationZ);
    keys("scaleY", scaleY);
}

void PSWindView::Configure() {
    Ref<ParticleSystem> particles = Object().Find<ParticleSystem>("particles");
    if (!particles) return;
    particles->StartTurn = rotationZ;
    // The particles live longer in a taller zone: a scaleY of 2 gives 4.26.
    particles->LifetimeMultiplier = scaleY * 2.13f;
}

void WindBehaviour::Describe(Fields& fields) { fields("force", force); }

void WindBehaviour::OnTriggerEnter(Collider&) { bikeParts = FindBikeParts(); }

void WindBehaviour::OnTriggerStay(Collider&) {
    vec2 push = vec2(Object().Right()) * force;
    // Body and parts get the same push here, whatever they weigh.
    if (RaceState::playerControl) RaceState::playerControl->BodyRbody->AddForce(push);
    for (const Ref<RigidBody>& part : bikeParts)
        if (part) part->AddForce(push);
}
