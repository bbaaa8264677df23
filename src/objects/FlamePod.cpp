/*
 * Runs a flame and its deadly collider as one, with Burn switching both together. For a blinking
 * pod OnFrame starts WaitAndFlip, and _inBlink keeps that to one at a time; a pod that doesn't
 * blink can be switched by the start trigger instead. Contact sets _colliding, which has OnFrame
 * check the shield for as long as the bike stays.
 */
#include "objects/FlamePod.h"

#include "bike/BikeControl.h"
#include "data/BoostState.h"
#include "data/RaceState.h"
#include "engine/scene/Fields.h"
#include "objects/BikeParts.h"

template struct Registered<FlamePodBehaviour>;
template struct Registered<PSFlamePod>;

void FlamePodBehaviour::Describe(Fields& fields) {
    fields("_flame", _flame);
    fields("_death", _death);
}

void FlamePodBehaviour::UpdateItself() {
    _flame->LifetimeMultiplier = Height;
    Reset();
}

void FlamePodBehaviour::Reset() {
    StopRoutines();
    // StopRoutines may have cut off WaitAndFlip before it cleared _inBlink; left true, that would
    // end the blinking for good.
    _inBlink = _colliding = false;
    _on = On;
    _waitForStart = WaitForStart;
    Burn(_on);
}

void FlamePodBehaviour::Burn(bool on) {
    _flame->SetEmission(on);
    _death->SetEnabled(on);
}

void FlamePodBehaviour::OnFrame() {
    if (!RaceState::AllReady) return;
    if (_colliding) CheckIfActivateShield();
    if (!Blink || _inBlink) return;
    _inBlink = true;
    StartRoutine(WaitAndFlip());
}

// Whoever stays in the fire needs one shield after the other.
void FlamePodBehaviour::CheckIfActivateShield() const {
    Ref<BikeControl> bike = RaceState::playerControl;
    if (bike && !bike->ShieldInUse && BoostState::GetBoost(BoostState::BoostType::Invincibility).Activated)
        KillRider();
}

Routine FlamePodBehaviour::WaitAndFlip() {
    // The wait is the length of the present state: with TurnOffTime 2 a burning pod goes out after
    // 2 seconds, then stays dark for TurnOnTime.
    co_await Seconds(_on ? TurnOffTime : TurnOnTime);
    _on = !_on;
    Burn(_on);
    _inBlink = false;
}

void FlamePodBehaviour::OnStartEntered() {
    // The exchange lets the first arrival after a Reset through and no later one. _on keeps the
    // state from before the switch.
    if (!Blink && std::exchange(_waitForStart, false)) Burn(!_on);
}

void FlamePodBehaviour::OnCollisionEntered() {
    _colliding = true;
    KillRider();
}

void PSFlamePod::Describe(Fields& fields) {
    ParameterSet::Describe(fields);
    fields("_flamePod", _flamePod);
    fields("_startTrigger", _startTrigger);
}

void PSFlamePod::ListKeys(RecordKeys& keys) {
    keys.WithDefault("height", _flamePod->Height, 0.25f);
    _flamePod->ListBlinking(keys);
}

void PSFlamePod::Configure() {
    if (_startTrigger) _startTrigger->SetEnabled(_flamePod->WaitForStart);
    _flamePod->UpdateItself();
}
