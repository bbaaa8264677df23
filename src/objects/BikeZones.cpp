/*
 * Changes the player's bike, or the speed of time, when something enters a zone. The nitro and
 * gravity zones act on GameManager::playerControl and do nothing while there is no bike. The
 * bullet time zone sends commands to the game instead, and ends by its own clock and not when the
 * bike leaves.
 */
#include "objects/BikeZones.h"

#include "bike/BikeControl.h"
#include "engine/base/Time.h"
#include "engine/scene/Fields.h"
#include "objects/BikeParts.h"
#include "race/GameManager.h"

template struct Registered<PSAntiNitro>;
template struct Registered<PSGravityZone>;
template struct Registered<PSBulletTime>;

static void SetNitroOff(bool isOff) {
    if (GameManager::playerControl) GameManager::playerControl->InAntiNitroZone = isOff;
}

void PSAntiNitro::Describe(Fields& fields) {
    ParameterSet::Describe(fields);
    fields("_polyCollider", _polyCollider);
}

void PSAntiNitro::ListKeys(RecordKeys& keys) {
    if (!keys.IsReading()) _outline = _polyCollider->Points;
    keys("verts", _outline);
}

void PSAntiNitro::Configure() { _polyCollider->SetPoints(_outline); }

void PSAntiNitro::OnTriggerStay(Collider& other) {
    // Set again for as long as a part is inside: when the front wheel leaves and clears the flag,
    // the rear wheel still in the zone restores it.
    if (IsBikePart(other.Object())) SetNitroOff(true);
}

void PSAntiNitro::OnTriggerExit(Collider& other) {
    if (IsBikePart(other.Object())) SetNitroOff(false);
}

// Clears the flag also when the bike was inside at the restart.
void PSAntiNitro::Reset() { SetNitroOff(false); }

void PSGravityZone::Describe(Fields& fields) { fields("_defaultGravity", _defaultGravity); }

void PSGravityZone::OnTriggerEnter(Collider&) {
    if (Ref<BikeControl> bike = GameManager::playerControl) bike->BodyRbody->SetGravityScale(_defaultGravity);
}

void PSGravityZone::OnTriggerExit(Collider&) {
    if (Ref<BikeControl> bike = GameManager::playerControl)
        bike->BodyRbody->SetGravityScale(bike->BikeSettings.NewSettings.BikeGravity);
}

void PSBulletTime::ListKeys(RecordKeys& keys) { keys("time", time); }

void PSBulletTime::OnTriggerEnter(Collider& other) {
    // Limited to the sensor on the player's frame, so wheels and ghosts do not start the slowdown.
    if (IsPlayerSensor(other)) StartRoutine(SlowDown());
}

Routine PSBulletTime::SlowDown() {
    GameManager::ExecuteCommand(GameCommand::BulletTimeOn);
    // Counted in real time because game time is slowed: at a quarter of the speed, one game second
    // would last four.
    co_await RealSeconds(time);
    TurnOffBulletTime();
}

void PSBulletTime::TurnOffBulletTime() {
    if (Time::Scale > 0) GameManager::ExecuteCommand(GameCommand::BulletTimeOff);  // else the race is paused
}
