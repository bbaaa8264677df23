#pragma once

#include "engine/animation/Animator.h"
#include "objects/ParameterSet.h"
#include "race/IResettable.h"

// Things that the bike knocks about, and that break in the end.

// A crate of explosives: goes off a while after a hard hit. It pushes and kills nobody.
class ExplosiveCrateBehaviour : public Component, public IResettable {
public:
    float Mass = 1;
    bool FreezePosition = false;
    bool FreezeRotation = false;
    bool CanExplode = false;
    float MinBoomSpeed = 0;
    float TimeBeforeExplosion = 0;

    void Reset() override;

    void Describe(Fields& fields) override;
    void OnContactBegin(const Contact& contact) override;

private:
    Routine Explode();

    Ref<RigidBody> _rBody;
    Ref<Animator> _animator;
    Ref<SceneObject> _visual;
    Ref<Collider> _collider;
    bool _inExplosion = false;
};

class PSExplosiveCrate : public ParameterSet {
public:
    void Describe(Fields& fields) override;

protected:
    void ListKeys(RecordKeys& keys) override;
    void Configure() override;

private:
    Ref<ExplosiveCrateBehaviour> _crate;
};

// Falls apart a while after the bike has touched it, and stays broken.
class BarrelBehaviour : public Component {
public:
    float lifeAfterCollision = 5;

    void Reset();

    void Describe(Fields& fields) override;
    void OnCreate() override { Reset(); }
    void OnDisable() override { CancelCalls(); }
    void OnContactBegin(const Contact& contact) override;

private:
    void Explode();

    std::vector<Ref<Animator>> animators;
    std::string animationName = "BarrelShatters";
    bool explosionSetup = false;
};

class PSBarrel : public ParameterSet {
public:
    void Describe(Fields& fields) override;

protected:
    void ListKeys(RecordKeys& keys) override;
    void Configure() override;

private:
    Ref<BarrelBehaviour> barrelBehaviour;
    float mass = 0.1f;
    int layer = 0;  // 0: as the template has it
};
