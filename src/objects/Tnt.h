#pragma once

#include "engine/animation/Animator.h"
#include "level/IResettable.h"
#include "objects/ObstacleInterface.h"
#include "objects/ParameterSet.h"

// A block that shoots off along one of its own axes when the bike comes.
class TntBehaviour : public ObstacleInterface, public IResettable {
public:
    enum class ExplosionDirections { Up, Left, Down, Right };

    ExplosionDirections ExplosionDirection = ExplosionDirections::Up;
    float Mass = 1;
    float Force = 0;
    bool ExplodeAfterImpact = false;  // gone at what it hits first
    vec3 TargetPos{0, 1, 0};          // of the block
    vec3 TargetRot{0};

    void Reset() override;

    void Describe(Fields& fields) override;
    void OnStartEntered() override;
    void OnCollisionEntered() override;

private:
    vec2 Direction() const;

    Ref<RigidBody> _target;
    Ref<Animator> _animator;
    Ref<SceneObject> _visual;     // shows that it is armed
    Ref<SceneObject> _particles;  // its flame
    bool _explode = true;
};

class PSTnt : public ParameterSet {
public:
    void Describe(Fields& fields) override;

protected:
    void ListKeys(RecordKeys& keys) override;
    void Configure() override;

private:
    Ref<TntBehaviour> _tnt;
};

// Pushes everything movable around it when the bike comes, and makes it tumble.
class TntRadialBehaviour : public ObstacleInterface, public IResettable {
public:
    float Force = 0;  // the same everywhere in the circle
    float Radius = 0;
    float RotationForce = 0;  // how far beside its middle a thing is pushed
    vec3 Direction{0};        // none: away from the charge
    bool Fake = false;        // only seen and heard

    void Reset() override;

    void Describe(Fields& fields) override;
    void OnStartEntered() override;

private:
    void Explode() const;
    void AddExplosionForce(RigidBody& body) const;

    Ref<RigidBody> _tnt;
    Ref<Animator> _animator;
    Ref<SceneObject> _visual;
    bool _explode = true;
};

class PSTntRadial : public ParameterSet {
public:
    void Describe(Fields& fields) override;

protected:
    void ListKeys(RecordKeys& keys) override;

private:
    Ref<TntRadialBehaviour> _tnt;
};
