/*
 * Declares the crate and the parameter set that fills its public values. Changing Mass or a freeze
 * flag has no effect on the body until Reset applies it.
 */
#pragma once

#include "engine/animation/Animator.h"
#include "level/IResettable.h"
#include "objects/ParameterSet.h"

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
    // Set when a hit is accepted, before the wait, and cleared in Reset alone, so further hits
    // can't start a second blast.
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
