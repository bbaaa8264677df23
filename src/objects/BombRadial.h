#pragma once

#include "engine/animation/Animator.h"
#include "level/IResettable.h"
#include "objects/ObstacleInterface.h"
#include "objects/ParameterSet.h"

// Pushes the bike away from its middle; what it touches with its deadly part dies.
class BombRadialBehaviour : public ObstacleInterface, public IResettable {
public:
    float radius = 10;
    float force = 100;
    float lifeAfterExplosion = 0;  // seconds until it vanishes in its blast; 0: it stays
    bool isKinematic = false;      // stays where it is

    void Reset() override;

    void Describe(Fields& fields) override;
    void OnStart() override;
    void OnContactBegin(const Contact& contact) override;
    void OnCollisionEntered() override;

private:
    void Explode();
    void Remove();

    Ref<SceneObject> blast;
    Ref<Animator> anim;
    bool exploded = false;
};

class PSBombRadial : public ParameterSet {
public:
    void Describe(Fields& fields) override;

protected:
    void ListKeys(RecordKeys& keys) override;
    void Configure() override;

private:
    Ref<BombRadialBehaviour> _bomb;
};

// A charge that pushes everything around and is gone for good.
class BombExplosion : public Component {
public:
    void Explode();
    void Describe(Fields& fields) override;

private:
    float radius = 10;
    float force = 100;
    float lifeAfterExplosion = 0;
};

// Touched, it sets off a row of charges.
class BombTrigger : public Component {
public:
    void Describe(Fields& fields) override;
    void OnContactBegin(const Contact& contact) override;

private:
    std::vector<Ref<SceneObject>> bombs;
    float lifeAfterExplosion = 2;
    bool exploded = false;
};
