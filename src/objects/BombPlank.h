#pragma once

#include "engine/animation/Animator.h"
#include "level/IResettable.h"
#include "objects/ParameterSet.h"

// A plank with a charge below it: throws the bike upwards, wherever that is, and flies off in pieces.
class BombPlankBehaviour : public Component, public IResettable {
public:
    float force = 100;
    int group = 0;  // the fake bombs that go off with it have the same
    bool UseTrigger = false;

    void CheckIfExplode();
    void Reset() override;

    void Describe(Fields& fields) override;
    void OnStart() override;
    void OnContactBegin(const Contact& contact) override;

private:
    void Explode();
    void PushBike() const;
    void Remove();

    float explodeCooldown = 0.1f;  // seconds
    float lifeAfterExplosion = 1;  // 0: it doesn't vanish
    double lastExplodeTime = 0;
    Ref<SceneObject> parts;
    Ref<Animator> anim;
};

// Sets the plank off as the bike comes near.
class BombPlankTrigger : public Component {
public:
    void Describe(Fields& fields) override;
    void OnTriggerEnter(Collider& other) override;

private:
    Ref<BombPlankBehaviour> _bombPlank;
};

class PSBombPlank : public ParameterSet {
public:
    void Describe(Fields& fields) override;
    void OnStart() override;

protected:
    void ListKeys(RecordKeys& keys) override;

private:
    Ref<BombPlankBehaviour> _plank;
    Ref<SceneObject> _trigger;
    float scaleX = 1;
    float scaleY = 1;
};

// Harmless: blows up a while after a bomb plank of its group.
class BombFakeBehaviour : public Component, public IResettable {
public:
    float lifeAfterExplosion = 0;  // on average; 0: it never does
    int group = 0;

    void Explode();
    void Reset() override;

    void OnStart() override;

private:
    void Remove();

    Ref<SceneObject> blast;
    Ref<SceneObject> bomb;
    Ref<Animator> anim;
};

class PSBombFake : public ParameterSet {
public:
    void Describe(Fields& fields) override;

protected:
    void ListKeys(RecordKeys& keys) override;

private:
    Ref<BombFakeBehaviour> _bomb;
};
