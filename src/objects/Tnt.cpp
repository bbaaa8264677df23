/*
 * Two charges that the bike sets off: one throws a single block along its own axis, the other
 * pushes the bodies in a circle. In both, OnStartEntered uses up _explode, so the charge goes off
 * once until Reset arms it again. The parameter sets bind the keys of a record to the fields of
 * the behaviours, and PSTnt then resets the block so that it takes on its new mass, place and
 * turn.
 */
#include "objects/Tnt.h"

#include <cmath>

#include "core/Utils.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/scene/Fields.h"
#include "ui/AudioController.h"

template struct Registered<TntBehaviour>;
template struct Registered<PSTnt>;
template struct Registered<TntRadialBehaviour>;
template struct Registered<PSTntRadial>;

// --- The block that shoots off ---

void TntBehaviour::Describe(Fields& fields) {
    fields("_target", _target);
    fields("_animator", _animator);
    fields("_visual", _visual);
    fields("_particles", _particles);
}

// The axes turn with the block: under an unturned parent, a TargetRot of 90 about z makes Up point
// to the left.
vec2 TntBehaviour::Direction() const {
    const SceneObject& block = _target->Object();
    switch (ExplosionDirection) {
        case ExplosionDirections::Up: return block.Up();
        case ExplosionDirections::Left: return -block.Right();
        case ExplosionDirections::Down: return -block.Up();
        case ExplosionDirections::Right: return block.Right();
    }
    return vec2(0);
}

void TntBehaviour::OnStartEntered() {
    if (!std::exchange(_explode, false)) return;
    vec2 direction = Direction();
    Utils::Active(_visual, false);
    Utils::Active(_particles, true);
    // The flame needs no turn for a push straight up, hence the 90 less: up gives 90 - 90 = 0,
    // right gives 0 - 90 = -90.
    if (_particles)
        _particles->SetEuler({0, 0, std::atan2(direction.y, direction.x) * RadiansToDegrees - 90});
    if (_animator) _animator->SetTrigger("Explode");
    AudioController::PlaySound("TntExplosion", 0);
    // Reset has locked the block, so it must be let go before the force can move it.
    _target->SetConstraints(false, false, false);
    _target->AddForce(direction * Force);
}

void TntBehaviour::OnCollisionEntered() {
    // While _explode is set the block has not been shot yet, and a touch leaves it standing.
    if (!ExplodeAfterImpact || _explode) return;
    Utils::Active(_particles, false);
    _target->Object().SetActive(false);
}

void TntBehaviour::Reset() {
    _explode = true;
    // An impact may have switched the block off.
    _target->Object().SetActive(true);
    _target->Object().SetLocalPosition(TargetPos);
    _target->Object().SetLocalEuler(TargetRot);
    _target->SetMass(Mass);
    // Ends what is left of the last flight; the locks then hold the block until the next shot.
    _target->Stop();
    _target->SetConstraints(true, true, true);
    Utils::Active(_visual, true);
    Utils::Active(_particles, false);
    if (_animator) _animator->SetTrigger("Default");
}

void PSTnt::Describe(Fields& fields) {
    ParameterSet::Describe(fields);
    fields("_tnt", _tnt);
}

void PSTnt::ListKeys(RecordKeys& keys) {
    keys("direction", _tnt->ExplosionDirection);
    keys("mass", _tnt->Mass);
    keys("force", _tnt->Force);
    keys("explode", _tnt->ExplodeAfterImpact);
    keys("targetPos", _tnt->TargetPos, vec3(0, 1, 0));
    keys("targetRot", _tnt->TargetRot);
}

void PSTnt::Configure() {
    // A mass of about 0 becomes 1 before Reset hands it to the body.
    if (std::abs(_tnt->Mass) < 0.001f) _tnt->Mass = 1;
    _tnt->Reset();
}

// --- The charge that pushes all around ---

void TntRadialBehaviour::Describe(Fields& fields) {
    fields("_tnt", _tnt);
    fields("_animator", _animator);
    fields("_visual", _visual);
}

void TntRadialBehaviour::OnStartEntered() {
    if (!std::exchange(_explode, false)) return;
    Utils::Active(_visual, false);
    if (_animator) _animator->SetTrigger("Explode");
    AudioController::PlaySound("TntExplosion", 0);
    if (!Fake) Explode();
}

void TntRadialBehaviour::Explode() const {
    if (Radius <= 0) return;
    // Goes by colliders, and reaches only bodies that sit on the same object as the collider
    // found.
    for (const Ref<Collider>& collider : Physics::OverlapCircle(Object().Position(), Radius))
        if (Ref<RigidBody> body = collider->Get<RigidBody>()) AddExplosionForce(*body);
}

// A given Direction is not brought to length 1, so its length multiplies Force: (0, 2, 0) with a
// Force of 10 pushes by 20. With none, a body 3 to the right and 4 up is pushed by (0.6, 0.8)
// times Force. One right on the charge gets no push, as a vector of length 0 cannot be normalized.
void TntRadialBehaviour::AddExplosionForce(RigidBody& body) const {
    vec3 place = body.Object().Position(), away = place - Object().Position();
    vec2 push = vec2(Direction) * Force;
    if (Direction == vec3(0)) push = glm::length(away) > 1e-5f ? vec2(glm::normalize(away)) * Force : vec2(0);
    // The push acts RotationForce to the left of the body's position. With 0.5 and an upward push
    // of 10 the body turns clockwise; a push straight to the side gives no turn this way.
    body.AddForceAt(push, vec2(place) - vec2(RotationForce, 0));
}

void TntRadialBehaviour::Reset() {
    _explode = true;
    _tnt->Object().SetLocalPosition(vec3(0));
    _tnt->Stop();
    Utils::Active(_visual, true);
    if (_animator) _animator->SetTrigger("Default");
}

void PSTntRadial::Describe(Fields& fields) {
    ParameterSet::Describe(fields);
    fields("_tnt", _tnt);
}

void PSTntRadial::ListKeys(RecordKeys& keys) {
    keys("force", _tnt->Force);
    keys("radius", _tnt->Radius);
    keys("rotationForce", _tnt->RotationForce);
    keys("direction", _tnt->Direction);
    keys("fake", _tnt->Fake);
}
