#pragma once

#include "engine/render/ParticleSystem.h"
#include "level/IResettable.h"
#include "objects/ParameterSet.h"

// Wind along the zone's own x axis. Every sensor of the bike that is inside brings one push in each step.
class PSWind : public ParameterSet, public IResettable {
public:
    void Reset() override;

    void OnTriggerEnter(Collider& other) override;
    void OnTriggerStay(Collider& other) override;

protected:
    void ListKeys(RecordKeys& keys) override;
    void Configure() override { _force = force; }

private:
    float force = 100;
    float _force = 100;  // in use
    std::vector<Ref<RigidBody>> bikeParts;
};

// What one sees of it.
class PSWindView : public ParameterSet {
public:
    void OnStart() override { UpdateChild(); }

protected:
    void ListKeys(RecordKeys& keys) override;
    void Configure() override;

private:
    float rotationZ = 0;
    float scaleY = 1;
};

// A plain push on the bike for whatever is inside. No template has it yet.
class WindBehaviour : public Component {
public:
    void Describe(Fields& fields) override;
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerStay(Collider& other) override;

private:
    float force = 100;
    std::vector<Ref<RigidBody>> bikeParts;
};
