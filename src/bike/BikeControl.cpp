/*
 * Turns the input flags and the tilt into forces on the body and wheels of a bike, and keeps its
 * boosters, landings and flips. OnFrame filters the tilt and measures contact, air time, ground
 * time and speed; OnPhysicsStep reads these to burn boosters, drive, brake, rotate and choose the
 * suspension. Turning is summed up in the air and reported in the first step on the ground. A
 * frozen bike takes no forces, and one with DeathBrake set only brakes. OnCreate must come first,
 * since the other methods use the bodies it finds.
 */
#include "bike/BikeControl.h"

#include <cmath>

#include "bike/AngleCorrectionTest.h"
#include "bike/BikeDeathTrigger.h"
#include "bike/BikeStateData.h"
#include "bike/BikeWheelTrigger.h"
#include "bike/RagdollBehaviour.h"
#include "bike/RiderBoosterBehaviour.h"
#include "bike/TrickNotification.h"
#include "core/Utils.h"
#include "data/AchievementData.h"
#include "data/BikeUpgrades.h"
#include "data/BoostState.h"
#include "data/LevelData.h"
#include "data/RaceState.h"
#include "engine/base/Time.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Scene.h"
#include "ui/AudioController.h"

template struct Registered<BikeControl>;

void BikeControl::Describe(Fields& fields) {
    fields("BikeSettings", BikeSettings);
    fields("WheelA", WheelA);
    fields("WheelB", WheelB);
    fields("WheelCollisionA", WheelCollisionA);
    fields("WheelCollisionB", WheelCollisionB);
    fields("Ragdoll", Ragdoll);
    fields("DeathTrigger", DeathTrigger);
    fields("_wheelJointA", _wheelJointA);
    fields("_wheelJointB", _wheelJointB);
    fields("_com", _com);
    fields("_bodyVisual", _bodyVisual);
    fields("_boosterBehaviour", _boosterBehaviour);
    fields("_deathBox", _deathBox);
    fields("_spineCorrection", _spineCorrection);
    fields("_exhaust", _exhaust);
    fields("_nitroVisual", _nitroVisual);
    fields("_shieldVisual", _shieldVisual);
    fields("_mainRBodies", _mainRBodies);
    fields("AccelerationThresholdTop", AccelerationThresholdTop);
    fields("WindResistanceForce", WindResistanceForce);
    fields("LookBackVelocity", LookBackVelocity);
    fields("BackWheelCoef", BackWheelCoef);
    fields("_accelerometerUpdateInterval", _accelerometerUpdateInterval);
    fields("_lowPassKernelWidthInSeconds", _lowPassKernelWidthInSeconds);
    fields("_deadZone", _deadZone);
    fields("_torqueReductionPassiveGround", _torqueReductionPassiveGround);
}

// --- Setting up ---

void BikeControl::OnCreate() {
    BodyRbody = Get<RigidBody>();
    if (WheelA) WheelARbody = WheelA->Get<RigidBody>();
    if (WheelB) WheelBRbody = WheelB->Get<RigidBody>();
    // The rider gets a pointer to this bike's own settings, so later changes by SetStats reach him
    // without another call. The pointer holds only as long as this component does.
    if (_spineCorrection) _spineCorrection->BikeSettings = &BikeSettings;
    SetSuspension();
}

void BikeControl::OnStart() {
    // The filter starts at the present tilt, so the bike does not lean in slowly from 0.
    _lowPassValueX = InputAccelerometerX;
    // The share of the gap closed at each update: an interval of 0.02 over a width of 0.5 gives
    // 0.04. The width must not be 0.
    _lowPassFilterFactor = _accelerometerUpdateInterval / _lowPassKernelWidthInSeconds;
}

void BikeControl::SetStats(const std::shared_ptr<BikeUpgrades>& upgrades,
                           const std::shared_ptr<BikeFeatures>&) {
    // Without upgrades the settings keep the values they had.
    if (!upgrades || !upgrades->GetUpgrade(0)) return;
    BikeSettings.SpeedSetting.MaxVelocityX = upgrades->GetTopSpeed();
    BikeSettings.SpeedSetting.Force = upgrades->GetAcceleration();
    BikeSettings.SpeedSetting.BrakeForceBoostCoef = upgrades->GetBrakes();
    // This only changes the setting; Reset puts the gravity on the body, so call it afterwards.
    BikeSettings.NewSettings.BikeGravity = upgrades->GetJumps();
}

void BikeControl::SetEffects(BoostState::BoostType type, bool state) {
    if (type == BoostState::BoostType::Invincibility) Utils::Active(_shieldVisual, state);
    if (type == BoostState::BoostType::Nitro) Utils::Active(_nitroVisual, state);
}

void BikeControl::RecheckBoostVisual() {
    if (_boosterBehaviour)
        _boosterBehaviour->CheckIfActive(ReviveActive, InvincibilityActive, NitroActive, Player);
}

void BikeControl::ActivateShield() {
    ShieldInUse = true;
    // The timer is set to the full time, not added to. The visual follows in WearShield, at the
    // next step that reaches it.
    ShieldTimer = static_cast<float>(RaceState::InvincibilityTime);
}

void BikeControl::ActivateDeathCollider() {
    if (_deathBox) _deathBox->SetEnabled(true);
}

void BikeControl::ToggleBody(bool visible) { Utils::Active(_bodyVisual, visible); }

void BikeControl::SetFrozen(bool frozen) {
    _frozen = frozen;
    for (const Ref<RigidBody>& body : {BodyRbody, WheelARbody, WheelBRbody}) {
        if (!body) continue;
        // The kind also steers OnPhysicsStep: with a kinematic body it skips driving, braking and
        // boosters.
        body->SetKind(frozen ? BodyKind::Kinematic : BodyKind::Dynamic);
        if (frozen) body->Stop();
    }
}

void BikeControl::Freeze() { SetFrozen(true); }

void BikeControl::Unfreeze() {
    SetFrozen(false);
    RecheckBoostVisual();
}

void BikeControl::Reset() {
    RotateCw = RotateCcw = Fly = InputTouchLeft = InputTouchRight = false;
    BodyVelocity = BodyVelocityX = BodyVelocityY = 0;
    InputAccelerometerX = _acceleratorX = _lowPassValueX = 0;
    Airtime = GroundTime = _rotationAmount = 0;
    _inLanding = DeathBrake = IsBraking = DoingWheelie = _reverse = false;
    // Mass is set here directly, because with both times at 0 SetSuspension waits for a threshold
    // to pass before it changes anything.
    BodyRbody->SetMass(BikeSettings.NewSettings.BikeMassGrounded);
    BodyRbody->SetGravityScale(BikeSettings.NewSettings.BikeGravity);
    if (_deathBox) _deathBox->SetEnabled(false);
    if (DeathTrigger) DeathTrigger->CrashOnce = false;
    if (Ragdoll) Ragdoll->Reset();
    if (_spineCorrection) _spineCorrection->Reset();
    ShieldTimer = 0;
    SetEffects(BoostState::BoostType::Nitro, false);
    SetEffects(BoostState::BoostType::Invincibility, false);
    Utils::Active(_exhaust, false);
}

void BikeControl::PutWheelsInPlace() {
    // The joint anchors serve as the wheels' resting places, relative to their parent.
    if (WheelA && _wheelJointA) WheelA->SetLocalPosition(vec3(_wheelJointA->Anchor, 0));
    if (WheelB && _wheelJointB) WheelB->SetLocalPosition(vec3(_wheelJointB->Anchor, 0));
}

bool BikeControl::FrontTouches() const { return WheelCollisionA && WheelCollisionA->colliding; }
bool BikeControl::BackTouches() const { return WheelCollisionB && WheelCollisionB->colliding; }

// In a pause, and when the race is left.
void BikeControl::OnDisable() { SilenceNitro(); }

// --- Each frame: leaning, air and ground time, landings ---

void BikeControl::OnFrame() {
    FilterTilt();
    // The order matters: CheckContact and CountLanding need the length of the flight, and
    // CountTime sets it to 0 on the ground. So a landing is seen in one frame only.
    CheckContact();
    CountLanding();
    CountTime();
    vec2 velocity = BodyRbody->Velocity();
    BodyVelocityX = velocity.x;
    BodyVelocityY = velocity.y;
    // The sum of both parts, not the length of the vector: a velocity of (3, -4) gives 7.
    BodyVelocity = std::fabs(velocity.x) + std::fabs(velocity.y);
    Utils::Active(_exhaust, DoingWheelie && !DeathBrake);
}

void BikeControl::FilterTilt() {
    // The dead zone is applied twice, to the raw tilt and to the filtered one. Steering on the
    // ground uses _acceleratorX, while CountTime's air flags use the filtered value before the
    // second cut, so they react to smaller tilts.
    float tilt = std::fabs(InputAccelerometerX) < _deadZone ? 0 : InputAccelerometerX;
    _lowPassValueX = Lerp(_lowPassValueX, tilt, _lowPassFilterFactor * Time::FrameShare());
    _acceleratorX = std::fabs(_lowPassValueX) >= _deadZone ? _lowPassValueX : 0;
}

void BikeControl::CheckContact() {
    bool touches = FrontTouches() || BackTouches();
    Fly = !touches;
    // One wheel is enough to land, but only a flight of more than one second makes a landing.
    Justlanded = touches && Airtime > 1;
}

void BikeControl::CountLanding() {
    // Flights of 0.3 seconds or less are not booked. One of 1.5 seconds adds 0.025 minutes, once,
    // since CountTime clears Airtime right after.
    if (!Fly && Airtime > 0.3f)
        AchievementData::Instance().Increment(AchievementType::FliedMinutes, Airtime / 60);
    if (Justlanded) {
        _inLanding = true;
        // The angle at first contact is compared with the one when both wheels touch, which tells
        // how far the bike tipped in between.
        _rotationAtLanding = BodyRbody->Angle();
    }
    if (_inLanding && FrontTouches() && BackTouches() && Player) {
        _inLanding = false;
        if (auto player = FindTrickPlayer())
            player->ShowLandingNotification(std::fabs(BodyRbody->Angle() - _rotationAtLanding));
    }
}

void BikeControl::CountTime() {
    float tilt = std::fabs(_lowPassValueX);
    if (Fly) {
        // In the air half the dead zone is enough; on the ground it takes twice the dead zone.
        // With one of 0.1 the limits are 0.05 and 0.2.
        RotateCw = _lowPassValueX > 0 && tilt >= 0.5f * _deadZone;
        RotateCcw = _lowPassValueX < 0 && tilt >= 0.5f * _deadZone;
        Airtime += Time::Delta;
        // Hops of up to half a second keep the ground time, so a bump does not restart the wait
        // for the ground suspension.
        if (Airtime > 0.5f) GroundTime = 0;
        // Armed by a flight of more than a second and used up by the first step of RotateOnGround.
        // _pushLiftoff does the same the other way round, for RotateInAir.
        if (Airtime > 1) _pushLanding = true;
    } else {
        RotateCw = _acceleratorX > 0 && tilt >= 2 * _deadZone;
        RotateCcw = _acceleratorX < 0 && tilt >= 2 * _deadZone;
        Airtime = 0;
        GroundTime += Time::Delta;
        if (GroundTime > 1) _pushLiftoff = true;
    }
}

Ref<ITrickNotificationPlayer> BikeControl::FindTrickPlayer() {
    // The screen named "Game" comes first; the others are looked up only if it is absent and the
    // level is of their kind. Callers must expect an empty result.
    Ref<SceneObject> screen = Scene::Find("Game");
    const LevelData& levels = LevelLineupManager::data();
    if (!screen && levels.IsSelectedMultiplayer()) screen = Scene::Find("MultiplayerGame");
    if (!screen && levels.IsSelectedRanked()) screen = Scene::Find("RankGame");
    return ComponentOf<ITrickNotificationPlayer>(screen);
}

// --- Each physics step ---

void BikeControl::OnPhysicsStep() {
    float dt = Time::FixedStep;
    if (BodyRbody->Kind == BodyKind::Kinematic) {
        // No force moves a kinematic body, so the wheels are turned by hand while the bike is held
        // with the drive input on.
        if (InputTouchRight && !InputTouchLeft) {
            for (const Ref<SceneObject>& wheel : {WheelA, WheelB})
                if (wheel) wheel->SetLocalRotation(wheel->LocalRotation() * FromEuler({0, 0, -1000}));
        }
    } else if (DeathBrake) {
        Brake(dt);
    } else {
        // Boosters come before Drive, which reads the nitro flag and the multipliers they set.
        // Brake follows Drive, so it can lock the wheels after the push.
        BurnBoosters(dt);
        ApplyAirDrag(dt);
        Drive(dt);
        Brake(dt);
        Rotate(dt);
        SetSuspension();
        if (Time::Scale != 1) ApplySlowMotionDrag(dt);
    }
    if (_spineCorrection && _spineCorrection->Enabled() && !IsOpponent())
        _spineCorrection->OnFixedUpdate(InputReverse, InputAccelerometerX, BodyVelocityX, IsBraking);
}

// Without a player state the race counts as not finished.
static bool PlayerHasFinished() { return RaceState::playerState && RaceState::playerState->finished; }

void BikeControl::BurnBoosters(float dt) {
    constexpr auto Nitro = BoostState::BoostType::Nitro;
    // A ghost shows it as it was recorded; the player's boosters are none of its business.
    if (IsOpponent()) return SetEffects(Nitro, InputNitro && NitroActive);
    bool isOn =
        InputNitro && !InAntiNitroZone && BoostState::CheckIfBoostActive(Nitro) && !PlayerHasFinished();
    // The input alone is not enough: nitro burns only on the ground and while some is left.
    bool isBurning = isOn && !Fly && NitroAmount > 0;
    SetEffects(Nitro, isBurning);
    if (isBurning) {
        BurnNitro(dt);
    } else {
        SilenceNitro();
    }
    if (isOn && Fly) return;  // in the air it rests, and a shield lasts
    const SpeedSettings& speed = BikeSettings.SpeedSetting;
    // When nitro is held in the air, the return above leaves both multipliers as the last step on
    // the ground set them.
    _nitroAccelerationMultiplier = isBurning ? speed.NitroAccelerationCoef : 1;
    _nitroSpeedMultiplier = isBurning ? speed.NitroSpeedCoef : 1;
    WearShield(dt);
}

void BikeControl::BurnNitro(float dt) {
    // A quarter per second, so an amount of 1 lasts four seconds. The bike's own amount and the
    // stored boost go down together and must stay in step.
    NitroAmount -= 0.25f * dt;
    BoostState::GetBoost(BoostState::BoostType::Nitro).Amount -= 0.25f * dt;
    // The sound starts only in the step where burning begins, not again in each one after it.
    if (!std::exchange(_usingNitro, true)) AudioController::PlaySound("NitroActive", 0);
}

void BikeControl::SilenceNitro() {
    // Does nothing unless nitro was burning, so it may be called in every step and from OnDisable.
    if (std::exchange(_usingNitro, false)) AudioController::StopSound("NitroActive");
}

void BikeControl::WearShield(float dt) {
    if (!ShieldInUse) return;
    ShieldTimer = std::fmax(0, ShieldTimer - dt);
    // In the step where the timer reaches 0 the shield and its visual go off together; later steps
    // return above.
    ShieldInUse = ShieldTimer > 0;
    SetEffects(BoostState::BoostType::Invincibility, ShieldInUse);
}

void BikeControl::ApplyAirDrag(float dt) {
    float speed = BodyRbody->Velocity().x;
    // The force grows with speed: at 50 it is half of WindResistanceForce per second. Its sign
    // comes from the setting, so only a negative value slows the bike. Riding left adds none.
    if (speed > 0) BodyRbody->AddForce(vec2(WindResistanceForce * speed / 100 * dt, 0));
}

// With only the back wheel on the ground the bike is pushed along the world, not along itself.
vec2 BikeControl::DriveDirection() const {
    if (!FrontTouches()) return {1, 0.175f};
    vec3 forward = Object().Right();
    // The climb is cut to 0.15 so that a slope does not throw the bike upwards: at 45 degrees the
    // direction is about (0.71, 0.11).
    return {forward.x, 0.15f * forward.y};
}

// How much of its force is left at this speed: nothing at the top speed.
float BikeControl::SpeedFactor(float speedCoef, float wheelCoef) const {
    float share = std::fabs(BodyRbody->Velocity().x) / (BikeSettings.SpeedSetting.MaxVelocityX * speedCoef);
    // At half the top speed 0.75 * 0.5 leaves 0.375 of the force. Above the top speed the first
    // factor is held at 0, so the negative last one cannot turn the push around. The top speed
    // must not be 0.
    return std::fmax(0, 1 - share * share) * wheelCoef * (1 - share) *
           BikeSettings.SpeedSetting.AccelerationNewBoostCoef;
}

void BikeControl::Drive(float dt) {
    DeltaAcceleration = BodyVelocity - std::exchange(_accelerationXcurrFrame, BodyVelocity);
    // Only the back wheel drives. Both touches at once cancel each other, but burning nitro pushes
    // without any touch.
    if (!BackTouches() || (!(InputTouchRight && !InputTouchLeft) && !_usingNitro)) return;
    float coef = SpeedFactor(_nitroSpeedMultiplier, FrontTouches() ? 1 : BackWheelCoef);
    // The force is scaled by the step length, as in the other pushes here, so the settings are
    // tuned to that.
    BodyRbody->AddForce(DriveDirection() * BikeSettings.SpeedSetting.Force * 0.5f * coef * dt *
                        _nitroAccelerationMultiplier);
}

void BikeControl::UnlockWheels() {
    // Returns early when neither wheel is locked, so Brake can call it in every step without
    // waking bodies at rest.
    if (!WheelARbody->FreezeRotation && !WheelBRbody->FreezeRotation) return;
    for (const Ref<RigidBody>& body : {WheelBRbody, WheelARbody, BodyRbody})
        body->SetConstraints(false, false, false);
    WheelARbody->WakeUp();
    WheelBRbody->WakeUp();
    _lastAngularVelocity = 0;
}

void BikeControl::Brake(float dt) {
    if (!(InputTouchLeft || DeathBrake || InputReverse) || !(FrontTouches() || BackTouches())) {
        // Moving forward again ends the reverse state, so the next InputReverse brakes first.
        if (BodyVelocityX > 0) _reverse = false;
        UnlockWheels();
        IsBraking = false;
        return;
    }
    if (std::fabs(_acceleratorXcurrFrame) > 0.001f || DeathBrake)
        BodyRbody->SetConstraints(false, false, false);
    if (std::fabs(_lastAngularVelocity) < 0.01f) _lastAngularVelocity = WheelARbody->Spin();
    IsBraking = true;

    // With InputReverse the wheels are braked only while the bike still rolls forward and has not
    // begun to reverse. Once it has, the torque would work against DriveBackwards.
    if (!InputReverse || (!_reverse && BodyVelocityX > 0 && WheelBRbody->Spin() < 0) || DeathBrake) {
        const SpeedSettings& speed = BikeSettings.SpeedSetting;
        for (const Ref<RigidBody>& wheel : {WheelARbody, WheelBRbody})
            wheel->AddTorque((wheel->Spin() >= 0 ? -1.0f : 1.0f) * speed.BrakeForce *
                             speed.BrakeForceBoostCoef * (dt / 1.5f));
    } else if (BodyVelocityX < 0) {
        _reverse = true;
    }

    vec2 velocity = BodyRbody->Velocity();
    // Nearly at rest, with both parts of the velocity below 1, the wheels are locked so that the
    // bike stands still even on a slope. It is not locked while it already drives backwards.
    if (std::fabs(velocity.x) < 1 && std::fabs(velocity.y) < 1 && !(InputReverse && _reverse)) {
        _reverse = true;
        WheelBRbody->SetConstraints(false, false, true);
        WheelARbody->SetConstraints(false, false, true);
    }
    // Comes after the lock, because DriveBackwards opens it again: one step can stop the bike and
    // start it backwards.
    if (InputReverse && !DeathBrake && !PlayerHasFinished()) DriveBackwards(dt);
    _lastAngularVelocity = WheelARbody->Spin();
}

void BikeControl::DriveBackwards(float dt) {
    UnlockWheels();
    const SpeedSettings& speed = BikeSettings.SpeedSetting;
    // A fifth of the force, where Drive uses half, and without the nitro multipliers.
    BodyRbody->AddForce(-DriveDirection() * (speed.Force * SpeedFactor(1, 1)) / 5.0f * dt);
    // With a top speed of 30 and a divider of 3 the limit is -10. Only the horizontal part is cut;
    // a fall keeps its speed. The divider must not be 0.
    float limit = -speed.MaxVelocityX / speed.ReverseMaxSpeedDivider;
    if (BodyVelocityX < limit) BodyRbody->SetVelocity({limit, BodyRbody->Velocity().y});
}

// The angle of the body, above 0 with its nose up.
float BikeControl::LeanAngle() const { return DeltaDegrees(0, Object().LocalEuler().z); }

void BikeControl::Rotate(float dt) {
    // The change of the lean since the last step, by which RotateOnGround tells a growing lean
    // from one held or let go.
    _deltaAccelerator = _acceleratorX - std::exchange(_acceleratorXcurrFrame, _acceleratorX);
    // On the ground FollowCentreOfMass moves this point at the end of a step, so the body gets it
    // one step later.
    if (_com) BodyRbody->SetCentreOfMass(vec2(_com->LocalPosition()));
    FollowDirection();
    if (FrontTouches() || BackTouches()) {
        RotateOnGround(dt);
    } else {
        RotateInAir();
    }
}

void BikeControl::FollowDirection() {
    vec2 velocity = BodyRbody->Velocity();
    // The velocity is seen from the bike: a negative x means it moves tail first.
    float direction = (glm::inverse(Object().Rotation()) * vec3(velocity, 0)).x < 0 ? -1.0f : 1.0f;
    // At LookBackVelocity or slower the direction is kept, so it does not flicker around a
    // standstill.
    if (direction == LastFacingDirection || std::fabs(BodyVelocityX) <= LookBackVelocity) return;
    LastFacingDirection = direction;
    if (Fly) return;
    // As the road passes below them: on its tail the bike faces back, and still rides on.
    for (const Ref<RigidBody>& wheel : {WheelARbody, WheelBRbody})
        wheel->SetSpin(std::copysign(wheel->Spin(), -velocity.x));
}

void BikeControl::RotateInAir() {
    const RotationSettings& rotation = BikeSettings.RotationSetting;
    // The pair is for CountTurn, so it must be updated in each step in the air, before that call.
    _lastRotation = _currentRotation;
    _currentRotation = Object().Euler().z;
    // The flag is used up even if the nose is too low, so the push can come only in the first step
    // of a flight.
    if (std::exchange(_pushLiftoff, false) && LeanAngle() > rotation.LiftoffPushAngle)
        BodyRbody->AddTorque(rotation.LiftoffPushForce);
    CountTurn();
    if (std::fabs(InputAccelerometerX) > _deadZone) {
        _didRotate = true;
        // The spin is set, not pushed, so it follows the raw tilt at once: a tilt of 0.5 gives
        // half the greatest spin, and the sign turns the bike against the tilt's.
        BodyRbody->SetSpin(-rotation.MaxAngularVelocityAir * InputAccelerometerX);
    } else {
        FreefallRotation();
    }
}

void BikeControl::FreefallRotation() {
    const RotationSettings& rotation = BikeSettings.RotationSetting;
    BodyRbody->AddTorque(
        -(_didRotate ? rotation.TorqueReductionAfterRotation : rotation.TorqueReductionRegular) *
        BodyRbody->Spin());
}

// Only what the bike turns while it is more than 90 degrees from upright counts: 180 in each whole turn.
void BikeControl::CountTurn() {
    // Bridges the jump between 0 and 360: going from 10 to 350 must count as -10, so the last
    // angle of 10 is taken as 360 here.
    if (_lastRotation < 90 && _currentRotation > 180) {
        _lastRotation = 360;
    } else if (_lastRotation > 180 && _currentRotation < 90) {
        _lastRotation = 0;
    }
    if (_currentRotation > 90 && _currentRotation < 270 && !_calculateAngleFirst)
        _rotationAmount += _currentRotation - _lastRotation;
    // The first step of a flight is left out, since its last angle still comes from the flight
    // before.
    _calculateAngleFirst = false;
}

void BikeControl::RotateOnGround(float dt) {
    RotationSettings& rotation = BikeSettings.RotationSetting;
    _didRotate = false;
    // Used up by the first step on the ground, whether or not the nose is high enough for the
    // push.
    if (std::exchange(_pushLanding, false) && LeanAngle() > rotation.LandingPushAngle) {
        BodyRbody->AddTorque(rotation.LandingPushForce);
        WheelBRbody->SetSpin(WheelBRbody->Spin() * rotation.LandingWheelPush);
    }
    // A lean acts while it grows; held still, it leaves the bike to its balance.
    float lean = _acceleratorXcurrFrame;
    rotation.Torque = (std::fmin(std::fabs(lean), AccelerationThresholdTop) + 1 - AccelerationThresholdTop) *
                      rotation.TorqueGround * dt;
    // Past this spin a lean adds no more torque, which keeps it from tipping the bike ever faster.
    bool mayTurn = std::fabs(BodyRbody->Spin()) < rotation.MaxAngularVelocityGround;
    // Going from -0.3 to -0.4 is a change of -0.1 and pushes; easing back to -0.35 does not,
    // though the bike still leans that way.
    if (lean <= -_deadZone && _deltaAccelerator < 0) {
        if (mayTurn) BodyRbody->AddTorque(rotation.Torque);
    } else if (lean >= _deadZone && _deltaAccelerator > 0) {
        if (mayTurn) BodyRbody->AddTorque(-rotation.Torque);
    } else if (BackTouches()) {
        // Without a growing lean the spin is damped, but only while the back wheel touches.
        BodyRbody->AddTorque(-_torqueReductionPassiveGround * BodyRbody->Spin());
    }
    ReportFlips();
    FollowCentreOfMass();
}

void BikeControl::FollowCentreOfMass() {
    // An empty list must stop here, or the division below would be by a mass of 0.
    if (_mainRBodies.empty() || !_com) return;
    vec2 sum(0);
    float mass = 0;
    for (const Ref<RigidBody>& body : _mainRBodies) {
        // The mean is weighted by mass: 3 at x = 0 and 1 at x = 4 put the centre at x = 1.
        sum += body->WorldCentreOfMass() * body->Mass;
        mass += body->Mass;
    }
    _com->SetPosition(vec3(sum / mass, 0));
}

void BikeControl::ReportFlips() {
    if (Player) {
        // A whole turn counts about 180, so 160 leaves room for what the steps miss: 170 gives one
        // flip, 150 none.
        DidFrontFlip = _rotationAmount > 160 ? static_cast<int>(_rotationAmount / 160) : 0;
        DidBackflip = _rotationAmount < -160 ? static_cast<int>(_rotationAmount / -160) : 0;
        if (DidFrontFlip || DidBackflip) {
            if (auto player = FindTrickPlayer()) {
                if (DidFrontFlip) player->SetFrontFlips(DidFrontFlip);
                if (DidBackflip) player->SetBackFlips(DidBackflip);
            }
        }
    }
    // Cleared in every step on the ground and for opponents too, so a flip is reported once and
    // each flight starts at 0.
    _rotationAmount = 0;
    _calculateAngleFirst = true;
}

void BikeControl::SetSuspension() {
    const NewSettings& settings = BikeSettings.NewSettings;
    auto set = [&](float mass, vec3 front, vec3 back) {
        BodyRbody->SetMass(mass);
        if (_wheelJointA) _wheelJointA->SetSuspension(front.x, front.y, front.z);
        if (_wheelJointB) _wheelJointB->SetSuspension(back.x, back.y, back.z);
    };
    // Ground comes first. Between the two thresholds nothing is set, so after a long flight the
    // air suspension and mass hold until the bike has been down long enough.
    if (GroundTime > settings.GroundSettingsTime) {
        set(settings.BikeMassGrounded, settings.GroundWheelJointASettings,
            settings.GroundWheelJointBSettings);
    } else if (Airtime > settings.AirSettingsTime) {
        set(settings.BikeMassAirborne, settings.AirWheelJointASettings, settings.AirWheelJointBSettings);
    }
}

void BikeControl::ApplySlowMotionDrag(float dt) {
    vec2 velocity = BodyRbody->Velocity();
    float speed = glm::length(velocity);
    // At rest there is no direction, and the division below would be by 0.
    if (speed < 0.00001f) return;
    // The strength does not depend on speed, only on the time scale: at 0.5 it is 350 per second,
    // against the motion of the body and applied to all three bodies alike.
    vec2 force = -velocity / speed * 700.0f * Time::Scale * dt;
    for (const Ref<RigidBody>& body : {BodyRbody, WheelARbody, WheelBRbody}) body->AddForce(force);
}
