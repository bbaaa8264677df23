/*
 * Drives exhaust particles, stretches a strut between two objects and copies a position, in three
 * components that share no state. The exhaust decides anew each frame: it plays while a slow bike
 * is driven on the ground, and otherwise only stops emitting, so particles already out are not
 * cleared. TurnOff is the harder stop, which clears them as well.
 */
#include "bike/ExhaustBehaviour.h"

#include <cmath>

#include "bike/BikeControl.h"
#include "bike/BikeStateData.h"
#include "data/LevelData.h"
#include "data/LocationData.h"
#include "data/RaceState.h"
#include "data/SettingsData.h"
#include "engine/scene/Fields.h"

template struct Registered<ExhaustBehaviour>;
template struct Registered<FakeAmortTest>;
template struct Registered<BonePositionTest>;

void ExhaustBehaviour::Describe(Fields& fields) { fields("_bike", _bike); }

void ExhaustBehaviour::OnCreate() {
    particles = Object().Find<ParticleSystem>("particles");
    TurnOff();
    const auto& level = LevelLineupManager::data().SelectedRecord();
    // Without a level or any locations _record stays empty, and OnFrame takes 15 as the speed
    // limit.
    if (level && !LocationManager::locationData.Locations.empty())
        _record = LocationManager::locationData.GetLocationRecordByType(level->DirtType);
}

void ExhaustBehaviour::TurnOff() {
    if (!particles) return;
    particles->Stop();
    particles->Clear();
    particles->SetEmission(false);
}

void ExhaustBehaviour::TurnOn() {
    if (!SettingsManager::data().GetHD()) return TurnOff();
    // OnFrame asks for this on each frame of pulling away, so particles that already emit are left
    // to run.
    if (!particles || particles->IsEmitting()) return;
    particles->SetEmission(true);
    particles->Play();
}

void ExhaustBehaviour::StopEmission() {
    if (particles) particles->SetEmission(false);
}

void ExhaustBehaviour::Reset() { TurnOff(); }

void ExhaustBehaviour::OnFrame() {
    if (!_bike) return;
    bool isFast = _bike->BodyVelocity > (_record ? _record->ExhauseSpeedThreshold() : 15);
    bool drives = _bike->InputTouchRight || _bike->InputReverse || _bike->InputNitro;
    bool isDead = RaceState::playerState && RaceState::playerState->dead;
    if (!RaceState::underWater && drives && !isFast && !isDead && std::fabs(_bike->Airtime) < 0.01f) {
        TurnOn();
    } else if (RaceState::underWater || isFast || !drives || _bike->Airtime > 0) {
        StopEmission();
    }
}

void FakeAmortTest::Describe(Fields& fields) {
    fields("_amort", _amort);
    fields("_defaultPosition", _defaultPosition);
    fields("_target", _target);
    fields("ScaleIncrease", ScaleIncrease);
}

void FakeAmortTest::OnLateFrame() {
    if (!_defaultPosition || !_target) return;
    vec3 from = _defaultPosition->Position();
    // Depth is left out and neither tilts nor stretches the strut. A target 3 to the right and 4
    // up gives a length of 5 and an angle of about 53 degrees; with a ScaleIncrease of 2 the x
    // scale is 10.
    vec2 way = vec2(_target->Position() - from);
    Object().SetPose(from, FromEuler({0, 0, std::atan2(way.y, way.x) * RadiansToDegrees}));
    if (_amort) _amort->SetLocalScale({glm::length(way) * ScaleIncrease, 1, 1});
}

void BonePositionTest::Describe(Fields& fields) { fields("_target", _target); }

void BonePositionTest::OnPhysicsStep() {
    if (_target) Object().SetPosition(_target->Position());
}
