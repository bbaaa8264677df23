/*
 * Scales the bike's speed and gravity in water and runs down the rider's breath while his head is
 * under. Bike parts that come in go to Enter, the head goes to Dive, and OnPhysicsStep then limits
 * the speed and counts the time until KillRider. _wheelCollisionCount holds the parts inside: the
 * first one in brings the splash and the scaling, the last one out gives the gravity back. Whether
 * he is under and how long he has left is shared through RaceState.
 */
#include "objects/PSWater.h"

#include <cmath>

#include "bike/BikeControl.h"
#include "data/BikeRecord.h"
#include "data/BoostState.h"
#include "data/RaceState.h"
#include "engine/base/Time.h"
#include "engine/scene/Fields.h"
#include "objects/BikeParts.h"
#include "ui/AudioController.h"

template struct Registered<PSWater>;

static const Boost& Shield() { return BoostState::GetBoost(BoostState::BoostType::Invincibility); }
static bool HasShield() { return Shield().Activated && Shield().Amount > 0; }

// --- What the level file says ---

void PSWater::Describe(Fields& fields) {
    ParameterSet::Describe(fields);
    fields("_polyCollider", _polyCollider);
    fields("_splash", _splash);
}

void PSWater::ListKeys(RecordKeys& keys) {
    keys("grav", _gravityDecrease);
    keys("speed", _speedDecrease);
    keys.WithDefault("time", _maxTimeUnderWater, 4);
    // When writing, the collider's present points are fetched first, so that they are what gets
    // saved. When reading, Configure passes them the other way.
    if (!keys.IsReading()) _outline = _polyCollider->Points;
    keys("verts", _outline);
}

void PSWater::Configure() { _polyCollider->SetPoints(_outline); }

// --- In and out ---

void PSWater::OnTriggerEnter(Collider& other) {
    // Enter and Dive use _bike without a check, so it is looked up before either is called.
    _bike = RaceState::playerControl;
    if (!_bike) return;
    if (other.Object().HasTag("bike-part")) Enter(other.Object());
    if (other.Object().HasTag("PlayerHead")) Dive();
}

void PSWater::Enter(const SceneObject& part) {
    // Exits can take the count below zero. From -1, the next part in makes it 1, not 0.
    _wheelCollisionCount = std::max(_wheelCollisionCount, 0) + 1;
    if (_wheelCollisionCount > 1 || !_splashOnce) return;
    _splashOnce = false;
    Splash(part.Position().x);
    RigidBody& body = *_bike->BodyRbody;
    // This multiplies the present scale, so a second time would compound: 0.5 twice leaves a
    // quarter. ChangeGravity therefore sets the bike's own value and doesn't divide.
    body.SetGravityScale(body.GravityScale * _gravityDecrease);
    body.SetVelocity(body.Velocity() * _speedDecrease);
    _inContact = true;
}

void PSWater::Splash(float x) {
    AudioController::PlaySound("Splash", 0);
    if (!_splash) return;
    _splash->SetPosition({x, _polyCollider->WorldBounds().max.y, 0});
    _splash->SetActive(true);
    // Drops the pending hiding of an earlier splash, which would cut this one short.
    CancelCalls();
    CallLater(Action<>(this, &PSWater::HideSplash), 2.5);
}

void PSWater::HideSplash() {
    if (_splash) _splash->SetActive(false);
}

void PSWater::OnTriggerExit(Collider& other) {
    if (other.Object().HasTag("PlayerHead")) RaceState::underWater = false;
    if (!other.Object().HasTag("bike-part")) return;
    if (--_wheelCollisionCount > 0) return;
    _inContact = false;
    _splashOnce = true;
    ChangeGravity();
}

void PSWater::ChangeGravity() {
    if (_bike) _bike->BodyRbody->SetGravityScale(_bike->BikeSettings.NewSettings.BikeGravity);
}

// --- Under water ---

void PSWater::Dive() {
    RaceState::underWater = true;
    _timeUnderWater = 0;
    ExtendTime();
    ShowTimeLeft();
}

// Each charge of the shield is as good as air.
void PSWater::ExtendTime() {
    _additionalMaxTime = 0;
    if (!HasShield()) return;
    // With 2 charges and an InvincibilityTime of 5, 10 seconds are added to the usual 4, which
    // makes 14. A shield already in use adds what is left on its timer.
    _additionalMaxTime = Shield().Amount * static_cast<float>(RaceState::InvincibilityTime);
    if (_bike->ShieldInUse) {
        _additionalMaxTime += _bike->ShieldTimer;
    } else {
        KillRider();  // raises the shield
    }
}

void PSWater::CheckIfActivateShield() {
    // As in ExtendTime, KillRider is called here for the shield it raises, once the one before has
    // run out.
    if (!_bike->ShieldInUse && HasShield()) KillRider();
}

void PSWater::ShowTimeLeft() const {
    // Whole seconds, rounded down: of 4 seconds with half a second used, 3 are shown.
    RaceState::timeUnderWater =
        static_cast<int>(std::floor(_maxTimeUnderWater + _additionalMaxTime - _timeUnderWater));
}

void PSWater::OnPhysicsStep() {
    // The head alone isn't enough. A part tagged as the bike's has to be in the water as well.
    if (!RaceState::initialized || !_inContact || !RaceState::underWater || _wheelCollisionCount < 1) return;
    _bike = RaceState::playerControl;
    if (!_bike) return;
    // Asked on the first step that gets here and kept from then on, also through Reset.
    if (!_isInvincible) {
        const auto& bike = RaceState::RaceBike;
        _isInvincible = bike && bike->Features && bike->Features->IsInvincible();
    }
    HoldBack();
    if (!*_isInvincible) Breathe();
}

void PSWater::HoldBack() const {
    float fastest = _bike->BikeSettings.SpeedSetting.MaxVelocityX * _speedDecrease;
    vec2 velocity = _bike->BodyRbody->Velocity();
    // Limits the sideways speed and keeps its direction: with a limit of 10, -14 becomes -10.
    // Rising and sinking stay as they are.
    if (std::abs(velocity.x) > fastest)
        _bike->BodyRbody->SetVelocity({std::copysign(fastest, velocity.x), velocity.y});
}

void PSWater::Breathe() {
    CheckIfActivateShield();
    _timeUnderWater += Time::FixedStep;
    ShowTimeLeft();
    if (_timeUnderWater <= _maxTimeUnderWater + _additionalMaxTime) return;
    KillRider();
    RaceState::underWater = false;
}

void PSWater::Reset() {
    _timeUnderWater = 0;
    _splashOnce = true;
    _inContact = false;
    RaceState::underWater = false;
    HideSplash();
}
