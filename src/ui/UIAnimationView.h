#pragma once

#include "engine/animation/Animator.h"
#include "engine/render/ParticleSystem.h"
#include "engine/scene/Template.h"
#include "engine/ui/Graphic.h"
#include "ui/IUIManager.h"

// What can be won. Boosters have the numbers that they have elsewhere. Tickets are for the golden wheel, free
// ones for the daily wheel.
enum class UIAnimationType { Coins, Nitro, Revive, Shield, Tickets, Parts, FreeTickets };

// Where rewards are announced when they are granted, with the place in the world that they come from.
class UIAnimationCallback {
public:
    using Callback = Action<vec2, UIAnimationType, int>;

    static void OnAnimation(vec2 position, UIAnimationType type, int amount) {
        _callback(position, type, amount);
    }
    static void AddListener(const Callback& callback) { _callback.Add(callback); }
    static void RemoveListener(const Callback& callback) { _callback.Remove(callback); }

private:
    static inline Signal<vec2, UIAnimationType, int> _callback;
};

// An animation on its way.
class IAnimationHostObject {
public:
    virtual ~IAnimationHostObject() = default;
    virtual void Play() = 0;
    virtual void Step() = 0;
    virtual bool HasEnded() const = 0;
};

// One that its animator plays by itself.
class AnimatorAnimationHost : public IAnimationHostObject {
public:
    Ref<::Animator> Animator;

    void Play() override {}
    void Step() override {}
    bool HasEnded() const override { return Animator->NormalisedTime() >= 1; }
};

// A swarm of coins.
class DirectedCurrencyParticleHost : public IAnimationHostObject {
public:
    static constexpr int FIRST_PARTICLE = 1;
    static constexpr int LAST_PARTICLE = -1;

    int ID = 0;
    Ref<SceneObject> PooledEngineObject;  // kept for the next swarm
    std::vector<Ref<ParticleSystem>> ParticleSystems;
    Signal<int> ParticleArrived;  // the first one, and the last

    void SetTarget(vec3 target);  // in the world
    void Play() override;
    void Step() override;
    bool HasEnded() const override;

private:
    bool StepSystem(ParticleSystem& system);  // true if all of its coins have arrived

    vec3 _target{0};
    float _delayTime = 0;
    float _time = 0;
    bool _firstArrived = false;
    bool _lastArrived = false;
};

// Shows on top of all screens what the player is given: coins fly to their counter, the rest on a banner.
class UIAnimationView : public Component, public IUIManager {
public:
    Signal<int> ParticleArrived;

    void PlayAnimation(vec2 position, UIAnimationType type, int amount);
    void Spawn(int id, vec3 startCoordinates, vec3 targetCoordinates, const Ref<Template>& original);
    vec3 GetPositionRelativeToCanvasUI(vec3 transformPosition) const;
    void Changed(GameScreenType type) override;

    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnFrame() override;
    void OnDisable() override;

private:
    using Host = std::unique_ptr<DirectedCurrencyParticleHost>;
    void Release(Host host) const;

    Ref<SceneObject> CoinsTarget;
    Ref<Template> GoldPrefab;
    Ref<Animator> _booster;
    Ref<Label> BoosterAmount;
    std::vector<Host> AnimationPool;
};
