/*
 * Small components around the bike and its rider, independent of each other: one stops the bodies,
 * one switches an edge on and off, and two show a boost's glow while following a target. The last
 * three look up the race or boost state anew at each step or frame and keep none of it.
 */
#include "bike/BikeResetForces.h"

#include "bike/BikeControl.h"
#include "core/Utils.h"
#include "data/BoostState.h"
#include "data/RaceState.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Fields.h"

template struct Registered<BikeResetForces>;
template struct Registered<BikeSafetyCollider>;
template struct Registered<ReviveBehaviour>;
template struct Registered<InvincibilityBehaviour>;

void BikeResetForces::Describe(Fields& fields) {
    fields("wheelA", wheelA);
    fields("wheelB", wheelB);
}

void BikeResetForces::Reset() {
    for (const Ref<RigidBody>& body : {Get<RigidBody>(), wheelA, wheelB})
        if (body) body->Stop();
}

void BikeSafetyCollider::Describe(Fields& fields) { fields("_deathCollider", _deathCollider); }

void BikeSafetyCollider::OnPhysicsStep() {
    BikeControl* bike = RaceState::playerControl.Get();
    if (!bike || !_deathCollider || !bike->WheelA || !bike->WheelB) return;
    vec2 back(bike->WheelB->Position());
    vec2 along = vec2(bike->WheelA->Position()) - back;
    vec2 here = vec2(Object().Position()) - back;
    // This cross product is positive when the object lies left of the line from WheelB to WheelA;
    // exactly on the line it is 0, which counts as off. With WheelB at (0, 0) and WheelA at (2,
    // 0), a point at (1, 1) gives 2 and turns the edge on, while (1, -1) gives -2 and turns it
    // off.
    _deathCollider->SetEnabled(along.x * here.y - along.y * here.x > 0);
}

void ReviveBehaviour::Describe(Fields& fields) {
    fields("_revive", _revive);
    fields("_target", _target);
    fields("_offset", _offset);
}

void ReviveBehaviour::OnFrame() {
    const Boost& boost = BoostState::GetBoost(BoostState::BoostType::Revive);
    Utils::Active(_revive, boost.Amount > 0 && boost.Activated);
    // Follows the target whenever Amount is above 0, even before activation, so the glow is
    // already in place when it appears.
    if (boost.Amount > 0 && _target) Object().SetPosition(_target->Position() + _offset);
}

void InvincibilityBehaviour::Describe(Fields& fields) {
    fields("_invincibility", _invincibility);
    fields("_target", _target);
    fields("_offset", _offset);
}

void InvincibilityBehaviour::OnFrame() {
    Utils::Active(_invincibility, BoostState::CheckIfBoostActive(BoostState::BoostType::Invincibility));
    if (_target) Object().SetPosition(_target->Position() + _offset);
}
