/*
 * Plays the announced rewards. Coins become a swarm in a pooled host, whose particles are steered
 * to the target frame by frame; other rewards set the text and trigger of the banner's animator.
 * Each frame steps the running hosts and releases those that have ended. A change of screen hides
 * the banner and releases every swarm at once.
 */
#include "ui/UIAnimationView.h"

#include <algorithm>

#include "core/extensions/EngineUiExtensions.h"
#include "core/pools/SharedPools.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Fields.h"
#include "ui/CameraModel.h"
#include "ui/UIManager.h"

using qvt::core::pools::SharedPools::Default;

template struct Registered<UIAnimationView>;

// --- Coins on their way ---

void DirectedCurrencyParticleHost::SetTarget(vec3 target) {
    _target = target;
    _delayTime = 0.5f;  // they burst out freely first
    _time = 0;
    // Hosts are reused, so the marks of the previous flight must go or no arrival would be
    // signalled again.
    _firstArrived = _lastArrived = false;
}

void DirectedCurrencyParticleHost::Play() {
    for (const auto& system : ParticleSystems)
        if (system) system->Play();
}

void DirectedCurrencyParticleHost::Step() {
    // Steering starts only in the frame after the delay falls below zero. With frames of 0.25 s it
    // goes 0.5, 0.25, 0, -0.25, and the fourth call moves the coins.
    if (_delayTime >= 0) {
        _delayTime -= Time::Delta;
        return;
    }
    bool allArrived = true;
    // StepSystem stands first in the condition so that each system is moved even when an earlier
    // one has not arrived.
    for (const auto& system : ParticleSystems)
        if (system) allArrived = StepSystem(*system) && allArrived;
    if (!allArrived || _lastArrived) return;
    _lastArrived = true;
    ParticleArrived(LAST_PARTICLE);
}

bool DirectedCurrencyParticleHost::StepSystem(ParticleSystem& system) {
    constexpr float MaxSpeed = 120, AccelerationTime = 60, Near = 1;  // in units of the system's own space
    // Particle positions are in the world or local to the system, so the target is brought into
    // the same space.
    vec3 target = system.InWorld ? _target : system.Object().ToLocal(_target);
    for (Particle& particle : system.Particles()) {
        vec3 way = target - particle.Position;
        // The speed rises with the shared clock and peaks when that reaches 60 times the start
        // lifetime, which is 120 for a lifetime of 2.
        float speed = SmoothStep(0, MaxSpeed, _time / (AccelerationTime * particle.StartLifetime));
        // A coin lands when it is within one unit or within this frame's step, so it can't
        // overshoot. At speed 120 and 0.02 s the step is 2.4, and a coin 2 units away lands.
        if (glm::length(way) > std::max(Near, speed * Time::Delta)) {
            particle.Position += glm::normalize(way) * speed * Time::Delta;
        } else {
            if (!std::exchange(_firstArrived, true)) ParticleArrived(FIRST_PARTICLE);
            particle.Position = target;
            particle.Lifetime = 0;
        }
        // The clock advances once per particle, not per frame: 50 coins at 0.02 s add 1 each
        // frame, so a bigger swarm gathers speed sooner.
        _time += Time::Delta;
    }
    // An empty system alone proves nothing, as it may not have emitted yet; some coin must have
    // landed too.
    return system.Particles().empty() && _firstArrived;
}

// Null systems count as ended, and so does a host without systems.
bool DirectedCurrencyParticleHost::HasEnded() const {
    return std::ranges::none_of(ParticleSystems,
                                [](const auto& system) { return system && system->IsAlive(); });
}

// --- The view ---

void UIAnimationView::Describe(Fields& fields) {
    fields("CoinsTarget", CoinsTarget);
    fields("GoldPrefab", GoldPrefab);
    fields("_booster", _booster);
    fields("BoosterAmount", BoosterAmount);
}

void UIAnimationView::OnEnable() {
    UIAnimationCallback::AddListener({this, &UIAnimationView::PlayAnimation});
    UIManager::AddListener(this);
    AnimationPool.clear();
}

// Takes off the same pairs that OnEnable added, so a disabled view hears of no rewards or screens.
void UIAnimationView::OnDisable() {
    UIAnimationCallback::RemoveListener({this, &UIAnimationView::PlayAnimation});
    UIManager::RemoveListener(this);
    AnimationPool.clear();
}

// Without a canvas the result is the origin.
vec3 UIAnimationView::GetPositionRelativeToCanvasUI(vec3 transformPosition) const {
    Ref<Canvas> canvas = CameraModel::GetCanvas();
    return canvas ? canvas->Object().ToLocal(transformPosition) : vec3(0);
}

void UIAnimationView::PlayAnimation(vec2 position, UIAnimationType type, int amount) {
    if (type == UIAnimationType::Coins) {
        constexpr int CoinsId = 9999;
        // The start is converted to canvas space, but the target stays in the world, as SetTarget
        // expects.
        return Spawn(CoinsId, GetPositionRelativeToCanvasUI(vec3(position, 0)), CoinsTarget->Position(),
                     GoldPrefab);
    }
    EngineUiExtensions::TrySetText(BoosterAmount, "+" + ToText(amount));
    // The enum's number selects the animation, Nitro being 1, so reordering the enum changes what
    // plays. It is set before the trigger that starts it.
    _booster->SetInteger("AnimationIndex", static_cast<int>(type));
    _booster->SetTrigger("Play");
}

void UIAnimationView::Spawn(int id, vec3 startCoordinates, vec3 targetCoordinates,
                            const Ref<Template>& original) {
    // A swarm with this id that is still flying is played again instead of adding a second one. It
    // keeps its first start and target.
    auto flying = std::ranges::find(AnimationPool, id, [](const Host& host) { return host->ID; });
    if (flying != AnimationPool.end()) {
        (*flying)->PooledEngineObject->SetActive(true);
        return (*flying)->Play();
    }
    Host host = Default<DirectedCurrencyParticleHost>().Allocate();
    host->ID = id;
    // A host from the pool may still have its object; only one without is given a new copy. If
    // there is no template either, the host is dropped.
    if (!host->PooledEngineObject && original) host->PooledEngineObject = original->CreateInactive(&Object());
    if (!host->PooledEngineObject) return;
    SceneObject& object = *host->PooledEngineObject;
    object.SetParent(&Object(), false);
    object.SetLocalScale(vec3(1));
    object.SetLocalPosition({startCoordinates.x, startCoordinates.y, -1});
    object.SetActive(true);
    host->ParticleSystems = object.GetAllInChildren<ParticleSystem>();
    host->SetTarget(targetCoordinates);
    host->ParticleArrived.Add(
        Action<int>(this, std::function<void(int)>([this](int particle) { ParticleArrived(particle); })));
    AnimationPool.push_back(std::move(host));
}

// Takes ownership and returns the host to the pool with its object switched off. The arrival
// signal is cleared because Spawn subscribes anew, and a reused host would otherwise report twice.
void UIAnimationView::Release(Host host) const {
    for (const auto& system : host->ParticleSystems) {
        if (!system) continue;
        system->Stop();
        system->Clear();  // some may still be on their way
    }
    if (host->PooledEngineObject) host->PooledEngineObject->SetActive(false);
    host->ParticleArrived.Clear();
    Default<DirectedCurrencyParticleHost>().Free(std::move(host));
}

void UIAnimationView::OnFrame() {
    // The index moves on only when a host stays, since erasing shifts the next one into its place.
    for (std::size_t i = 0; i < AnimationPool.size();) {
        AnimationPool[i]->Step();
        if (!AnimationPool[i]->HasEnded()) {
            ++i;
            continue;
        }
        Release(std::move(AnimationPool[i]));
        AnimationPool.erase(AnimationPool.begin() + static_cast<std::ptrdiff_t>(i));
    }
}

void UIAnimationView::Changed(GameScreenType type) {
    // The loading popup does not interrupt rewards.
    if (type == GameScreenType::PopupLoading) return;
    if (_booster) _booster->SetTrigger("Hide");
    // Releasing leaves null pointers in the list, so it must be cleared before the next frame
    // steps it.
    for (Host& host : AnimationPool) Release(std::move(host));
    AnimationPool.clear();
}
