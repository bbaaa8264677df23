#pragma once

#include <array>
#include <memory>
#include <vector>

#include "bike/BikeSettings.h"
#include "data/BoostState.h"
#include "engine/physics/Joint.h"
#include "engine/physics/RigidBody.h"

class AngleCorrectionTest;
class BikeDeathTrigger;
class BikeFeatures;
class BikeUpgrades;
class BikeWheelTrigger;
class ITrickNotificationPlayer;
class RagdollBehaviour;
class RiderBoosterBehaviour;

// Turns the rider's inputs into forces on the bike: drive, brakes, leaning, nitro. Wheel A is the front
// wheel, wheel B the back one, which drives.
class BikeControl : public Component {
public:
    using SpeedSettings = BikeSettingParts::SpeedSettings;
    using RotationSettings = BikeSettingParts::RotationSettings;
    using NewSettings = BikeSettingParts::NewSettings;
    using AngleCorrections = BikeSettingParts::AngleCorrections;
    using BikeSetting = BikeSettingParts::BikeSetting;

    void SetStats(const std::shared_ptr<BikeUpgrades>& upgrades,
                  const std::shared_ptr<BikeFeatures>& features);
    void SetEffects(BoostState::BoostType type, bool state);
    void RecheckBoostVisual();
    void ActivateShield();
    void ActivateDeathCollider();
    void ToggleBody(bool visible);
    void Freeze();
    void Unfreeze();
    void Reset();
    void PutWheelsInPlace();  // where their joints hold them
    void FreefallRotation();
    static Ref<ITrickNotificationPlayer> FindTrickPlayer();

    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnStart() override;
    void OnFrame() override;
    void OnPhysicsStep() override;
    void OnDisable() override;

    BikeSetting BikeSettings;

    // --- Its parts ---
    Ref<SceneObject> WheelA;
    Ref<SceneObject> WheelB;
    Ref<BikeWheelTrigger> WheelCollisionA;
    Ref<BikeWheelTrigger> WheelCollisionB;
    Ref<RagdollBehaviour> Ragdoll;
    Ref<BikeDeathTrigger> DeathTrigger;
    Ref<RigidBody> BodyRbody;
    Ref<RigidBody> WheelARbody;
    Ref<RigidBody> WheelBRbody;

    // --- Inputs ---
    float InputAccelerometerX = 0;  // leaning, from -1 (back) to 1 (forward)
    bool InputTouchLeft = false;    // brake
    bool InputTouchRight = false;   // throttle
    bool InputNitro = false;
    bool InputReverse = false;
    bool PressedRotationButton = false;

    // --- How it rides ---
    bool Fly = false;  // no wheel touches
    float Airtime = 0;
    float GroundTime = 0;
    bool Justlanded = false;  // for one frame, after more than a second in the air
    float BodyVelocity = 0;   // |x| + |y|
    float BodyVelocityX = 0;
    float BodyVelocityY = 0;
    bool DeathBrake = false;  // it has crashed
    bool IsBraking = false;
    int DidFrontFlip = 0;
    int DidBackflip = 0;
    bool RotateCw = false;
    bool RotateCcw = false;
    float DeltaAcceleration = 0;
    bool DoingWheelie = false;
    bool UseAccelerationStart = false;

    // --- Boosters ---
    bool NitroActive = false;
    bool InvincibilityActive = false;
    bool ReviveActive = false;
    float NitroAmount = 0;
    bool ShieldInUse = false;
    float ShieldTimer = 0;
    bool InAntiNitroZone = false;
    std::array<bool, 3> BoostsUsed{};  // by a ghost: revive, invincibility, nitro

    bool Player = false;  // the player rides it

    // --- Fine tuning ---
    float AccelerationThresholdTop = 0.5f;
    float WindResistanceForce = -700;
    float LookBackVelocity = 0.2f;
    float BackWheelCoef = 1.02f;
    float LastFacingDirection = -1;

private:
    bool FrontTouches() const;
    bool BackTouches() const;
    bool IsOpponent() const { return !Player; }
    void SetFrozen(bool frozen);

    void FilterTilt();
    void CheckContact();
    void CountLanding();
    void CountTime();

    void BurnBoosters(float dt);
    void BurnNitro(float dt);
    void SilenceNitro();
    void WearShield(float dt);
    void ApplyAirDrag(float dt);
    vec2 DriveDirection() const;
    float SpeedFactor(float speedCoef, float wheelCoef) const;
    void Drive(float dt);
    void Brake(float dt);
    void DriveBackwards(float dt);
    void UnlockWheels();
    void Rotate(float dt);
    void RotateInAir();
    void RotateOnGround(float dt);
    void CountTurn();
    void ReportFlips();
    void FollowCentreOfMass();
    void FollowDirection();
    void SetSuspension();
    void ApplySlowMotionDrag(float dt);
    float LeanAngle() const;

    // Set in the template.
    Ref<WheelJoint> _wheelJointA;
    Ref<WheelJoint> _wheelJointB;
    Ref<SceneObject> _com;
    Ref<SceneObject> _bodyVisual;
    Ref<RiderBoosterBehaviour> _boosterBehaviour;
    Ref<Collider> _deathBox;
    Ref<AngleCorrectionTest> _spineCorrection;
    Ref<SceneObject> _exhaust;
    Ref<SceneObject> _nitroVisual;
    Ref<SceneObject> _shieldVisual;
    std::vector<Ref<RigidBody>> _mainRBodies;
    float _accelerometerUpdateInterval = 1 / 60.0f;
    float _lowPassKernelWidthInSeconds = 0.25f;
    float _deadZone = 0.05f;
    float _torqueReductionPassiveGround = 0.175f;

    // Leaning, smoothed.
    float _lowPassFilterFactor = 0;
    float _lowPassValueX = 0;
    float _acceleratorX = 0;
    float _acceleratorXcurrFrame = 0;
    float _deltaAccelerator = 0;

    float _accelerationXcurrFrame = 0;
    float _nitroAccelerationMultiplier = 1;
    float _nitroSpeedMultiplier = 1;
    bool _usingNitro = false;
    bool _reverse = false;  // a braked bike that stands may roll backwards
    float _lastAngularVelocity = 0;
    bool _frozen = false;

    bool _pushLiftoff = false;
    bool _pushLanding = false;
    bool _didRotate = false;  // the rider has leaned in this jump
    bool _inLanding = false;
    float _rotationAtLanding = 0;
    float _currentRotation = 0;
    float _lastRotation = 0;
    float _rotationAmount = 0;  // of this jump, while the bike isn't upright
    bool _calculateAngleFirst = true;
};
