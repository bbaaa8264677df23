#pragma once

#include "engine/base/Math.h"

class Fields;

// How a bike rides. Its template sets what differs from the values here; top speed, force, brakes and gravity
// are those of its upgrades. Speeds are in units a second, angles in degrees.
namespace BikeSettingParts {

struct SpeedSettings {
    float Force = 1075;
    float MaxVelocityX = 50;
    float BrakeForce = 300;
    float BrakeForceBoostCoef = 1;
    float AccelerationNewBoostCoef = 3;
    float AccelerationStartBoostCoef = 1;
    float ReverseMaxSpeedDivider = 2;
    float NitroAccelerationCoef = 5;
    float NitroSpeedCoef = 1.3f;

    void Describe(Fields& fields);
};

struct RotationSettings {
    float Torque = 0;  // of the running step, on the ground
    float TorqueGround = 950;
    float MaxAngularVelocityAir = 180;
    float MaxAngularVelocityGround = 70;     // leaning turns the bike no faster
    float TorqueReductionRegular = 0;        // how fast a turn dies away in the air: untouched ..
    float TorqueReductionAfterRotation = 0;  // .. and once the rider has leaned
    float LandingWheelPush = 7;
    float LandingPushForce = 1000;
    float LiftoffPushForce = 1000;
    float LandingPushAngle = 45;
    float LiftoffPushAngle = 45;

    void Describe(Fields& fields);
};

// How far and how strongly the rider leans.
struct AngleCorrections {
    vec2 SpineDefaultLimits;
    vec2 SpineFixedLimits;
    vec2 HeadDefaultLimits;
    float RotationForce = 0;
    float BrakingForce = 0;
    float DefaultForce = 0;
    float DefaultHeadForce = 0;
    float SpineDefaultAngle = 0;
    float HeadDefaultAngle = 0;

    void Describe(Fields& fields);
};

// A suspension is damping, frequency and angle.
struct NewSettings {
    float BikeGravity = 0;
    float BikeMassAirborne = 0;
    float BikeMassGrounded = 0;
    vec3 AirWheelJointASettings;
    vec3 AirWheelJointBSettings;
    vec3 GroundWheelJointASettings;
    vec3 GroundWheelJointBSettings;
    float AirSettingsTime = 0;
    float GroundSettingsTime = 0;
    bool UseDampingBasedOnSpeed = false;
    float MaxSpeedTillDampingAtMax = 25;
    float ResetHeight = 1;  // above the ground, where a restart puts it
    AngleCorrections AngleCorrection;

    void Describe(Fields& fields);
};

struct BikeSetting {
    SpeedSettings SpeedSetting;
    RotationSettings RotationSetting;
    ::BikeSettingParts::NewSettings NewSettings;

    void Describe(Fields& fields);
};

}  // namespace BikeSettingParts
