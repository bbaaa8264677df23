/*
 * Ends the player's ride when the sensor hits something other than a barrel or water.
 * OnTriggerEnter notes what was hit and leaves the outcome to SetDeath, which other sensors also
 * call directly. SetDeath tries a shield first, then the standing protections, and only then
 * crashes the rider.
 */
#include "bike/BikeDeathTrigger.h"

#include "bike/BikeControl.h"
#include "bike/RagdollBehaviour.h"
#include "data/BikeRecord.h"
#include "data/BoostState.h"
#include "engine/physics/Collider.h"
#include "race/GameManager.h"

template struct Registered<BikeDeathTrigger>;

void BikeDeathTrigger::OnTriggerEnter(Collider& other) {
    collName = other.Object().Name();
    collTag = other.Object().Tag();
    if (collTag != "Barrel" && collTag != "WaterZone") SetDeath();
}

void BikeDeathTrigger::OnTriggerExit(Collider&) {
    collName.clear();
    collTag.clear();
}

void BikeDeathTrigger::SetDeath() {
    BikeControl* bike = GameManager::playerControl.Get();
    if (!bike) return;
    Boost& shield = BoostState::GetBoost(BoostState::BoostType::Invincibility);
    // A ready shield costs one charge and absorbs this hit; while ShieldInUse is set, further hits
    // cost nothing and end at the check below.
    if (shield.Activated && shield.Amount > 0 && !bike->ShieldInUse) {
        bike->ActivateShield();
        shield.Amount -= 1;
        return;
    }
    const auto& record = GameManager::RaceBike;
    bool isInvincible = record && record->Features && record->Features->IsInvincible();
    if (bike->ShieldInUse || isInvincible || CrashOnce) return;

    CrashOnce = true;
    GameManager::BikeJustDied();
    bike->DeathBrake = true;
    bike->ActivateDeathCollider();
    if (bike->Ragdoll) bike->Ragdoll->Spawn();
    bike->Object().SetRotation(quat(1, 0, 0, 0));
}
