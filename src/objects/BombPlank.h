#pragma once

#include "engine/animation/Animator.h"
#include "level/IResettable.h"
#include "objects/ParameterSet.h"

// Which bomb planks set off which fake bombs.
enum class BombGroup {
    None,
    Group_0,
    Group_1,
    Group_2,
    Group_3,
    Group_4,
    Group_5,
    Group_6,
    Group_7,
    Group_8,
    Group_9,
    Group_A,
    Group_B,
    Group_C,
    Group_D,
    Group_E,
    Group_F
};

// A plank with a charge below it: throws the bike upwards, wherever that is, and flies off in pieces.
class BombPlankBehaviour : public Component, public IResettable {
public:
    float force = 100;
    BombGroup group = BombGroup::None;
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
    BombGroup group = BombGroup::None;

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
