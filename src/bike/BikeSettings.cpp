/*
 * Ties each setting to the name under which a bike's template can set it. BikeSetting is the root:
 * it passes on its three groups, and NewSettings passes on AngleCorrection in turn, so the names
 * nest as the structs do. The strings are separate from the members, so renaming a member is
 * harmless, but a changed string no longer matches the templates that use it.
 */
#include "bike/BikeSettings.h"

#include "engine/scene/Fields.h"

namespace BikeSettingParts {

void SpeedSettings::Describe(Fields& fields) {
    fields("Force", Force);
    fields("MaxVelocityX", MaxVelocityX);
    fields("BrakeForce", BrakeForce);
    fields("BrakeForceBoostCoef", BrakeForceBoostCoef);
    fields("AccelerationNewBoostCoef", AccelerationNewBoostCoef);
    fields("AccelerationStartBoostCoef", AccelerationStartBoostCoef);
    fields("ReverseMaxSpeedDivider", ReverseMaxSpeedDivider);
    fields("NitroAccelerationCoef", NitroAccelerationCoef);
    fields("NitroSpeedCoef", NitroSpeedCoef);
}

void RotationSettings::Describe(Fields& fields) {
    fields("Torque", Torque);
    fields("TorqueGround", TorqueGround);
    fields("MaxAngularVelocityAir", MaxAngularVelocityAir);
    fields("MaxAngularVelocityGround", MaxAngularVelocityGround);
    fields("TorqueReductionRegular", TorqueReductionRegular);
    fields("TorqueReductionAfterRotation", TorqueReductionAfterRotation);
    fields("LandingWheelPush", LandingWheelPush);
    fields("LandingPushForce", LandingPushForce);
    fields("LiftoffPushForce", LiftoffPushForce);
    fields("LandingPushAngle", LandingPushAngle);
    fields("LiftoffPushAngle", LiftoffPushAngle);
}

// The forces and angles start at 0 in the header, unlike those of SpeedSettings, so a template
// that leaves one out gets zero rather than a usable default.
void AngleCorrections::Describe(Fields& fields) {
    fields("SpineDefaultLimits", SpineDefaultLimits);
    fields("SpineFixedLimits", SpineFixedLimits);
    fields("HeadDefaultLimits", HeadDefaultLimits);
    fields("RotationForce", RotationForce);
    fields("BrakingForce", BrakingForce);
    fields("DefaultForce", DefaultForce);
    fields("DefaultHeadForce", DefaultHeadForce);
    fields("SpineDefaultAngle", SpineDefaultAngle);
    fields("HeadDefaultAngle", HeadDefaultAngle);
}

void NewSettings::Describe(Fields& fields) {
    fields("BikeGravity", BikeGravity);
    fields("BikeMassAirborne", BikeMassAirborne);
    fields("BikeMassGrounded", BikeMassGrounded);
    // Each wheel has one suspension for the air and one for the ground. The three numbers of each
    // are damping, frequency and angle in that order, so a template must not swap them.
    fields("AirWheelJointASettings", AirWheelJointASettings);
    fields("AirWheelJointBSettings", AirWheelJointBSettings);
    fields("GroundWheelJointASettings", GroundWheelJointASettings);
    fields("GroundWheelJointBSettings", GroundWheelJointBSettings);
    fields("AirSettingsTime", AirSettingsTime);
    fields("GroundSettingsTime", GroundSettingsTime);
    fields("UseDampingBasedOnSpeed", UseDampingBasedOnSpeed);
    fields("MaxSpeedTillDampingAtMax", MaxSpeedTillDampingAtMax);
    fields("ResetHeight", ResetHeight);
    fields("AngleCorrection", AngleCorrection);
}

void BikeSetting::Describe(Fields& fields) {
    fields("SpeedSetting", SpeedSetting);
    fields("RotationSetting", RotationSetting);
    // Inside this struct NewSettings means the member, not the type of the same name, which is why
    // the header spells out the type's full path.
    fields("NewSettings", NewSettings);
}

}  // namespace BikeSettingParts
