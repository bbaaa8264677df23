/*
 * Queues actions from any thread and runs them in the frame loop of one kept component. The queue
 * is static, so actions may be added before that component exists; they wait for its first frame.
 */
#include "ads/NODRAEngineThreadDispatcher.h"

#include <algorithm>

#include "engine/base/Time.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Standstill.h"

template struct Registered<NODRAEngineThreadDispatcher>;

void NODRAEngineThreadDispatcher::Initialize() {
    if (!_instance) Scene::FindOrCreate("NODRAThreadDispatcher")->GetOrAdd<NODRAEngineThreadDispatcher>();
}

void NODRAEngineThreadDispatcher::OnCreate() {
    if (_instance) return;
    _instance = this;
    Scene::Keep(Object());
    Standstill::Spare(*this);
}

void NODRAEngineThreadDispatcher::RunOnMainThread(std::function<void()> action, double delayTime) {
    if (!action) return;
    std::lock_guard guard(_lock);
    // A delay counts from the last frame's time: at 10 with a delay of 15 it is due at 25. Due 0
    // means the next frame.
    _actions.push_back({std::move(action), delayTime > 0 ? _now + delayTime : 0});
}

void NODRAEngineThreadDispatcher::OnFrame() {
    if (_instance != this) return;
    _now = Time::RealNow;
    std::vector<ActionInfo> dueOnes;
    {
        std::lock_guard guard(_lock);
        auto firstDue = std::stable_partition(_actions.begin(), _actions.end(),
                                              [](const ActionInfo& info) { return info.due > _now; });
        std::move(firstDue, _actions.end(), std::back_inserter(dueOnes));
        _actions.erase(firstDue, _actions.end());
    }
    // Runs without the lock, so an action may itself call RunOnMainThread without a deadlock.
    for (const ActionInfo& info : dueOnes) Scene::Guard(*this, info.action);
}
