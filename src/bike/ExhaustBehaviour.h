#pragma once

#include <memory>

#include "engine/render/ParticleSystem.h"

class BikeControl;
class LocationRecord;

// Smoke from the exhaust, while the bike pulls away.
class ExhaustBehaviour : public Component {
public:
    void TurnOff();
    void TurnOn();
    void StopEmission();
    void Reset();

    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnEnable() override { TurnOff(); }
    void OnFrame() override;

private:
    Ref<ParticleSystem> particles;
    Ref<BikeControl> _bike;
    std::shared_ptr<LocationRecord> _record;
};

// A strut of the suspension, stretched between the body and a wheel.
class FakeAmortTest : public Component {
public:
    void Describe(Fields& fields) override;
    void OnLateFrame() override;

private:
    Ref<SceneObject> _amort;
    Ref<SceneObject> _defaultPosition;
    Ref<SceneObject> _target;
    float ScaleIncrease = 1;
};

// No template has it yet.
class BonePositionTest : public Component {
public:
    void Describe(Fields& fields) override;
    void OnPhysicsStep() override;

private:
    Ref<SceneObject> _target;
};
