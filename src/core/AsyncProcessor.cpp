/*
 * Actions from other threads collect in a locked queue until the next frame takes them over. What
 * the running pass posts itself goes straight to the queue being worked off, without the lock.
 * Delayed actions take another path: each becomes a routine, listed with its handle so that it can
 * be stopped.
 */
#include "core/AsyncProcessor.h"

#include <algorithm>

#include "engine/scene/Scene.h"

template struct Registered<AsyncProcessor>;

void AsyncProcessor::MoveToMainThread(std::function<void()> action) {
    if (!action) return;
    if (_passThread == std::this_thread::get_id()) {
        _mainThreadActions.push_back(std::move(action));
        return;
    }
    std::lock_guard guard(_lock);
    _posted.push_back(std::move(action));
}

void AsyncProcessor::OnFrame() {
    {
        std::lock_guard guard(_lock);
        // The last pass ended with an empty queue, so the swap hands the posters an empty one and
        // holds the lock only briefly.
        _mainThreadActions.swap(_posted);
    }
    _passThread = std::this_thread::get_id();
    while (!_mainThreadActions.empty()) {
        // Taken out before it runs, because the action may append to this same queue.
        std::function<void()> action = std::move(_mainThreadActions.front());
        _mainThreadActions.pop_front();
        Scene::Guard(*this, action);
    }
    _passThread = std::thread::id();
}

void AsyncProcessor::Delay(TimeSpan delay, Action<> action) {
    StartRun(Seconds(delay.TotalSeconds()), action);
}

void AsyncProcessor::DelayToNextFrame(Action<> action) { StartRun(NextFrame(), action); }

void AsyncProcessor::StartRun(RoutineWait wait, const Action<>& action) {
    Forget(action);
    _pendingRuns.emplace_back(action, StartRoutine(RunAfter(std::move(wait), action)));
}

Routine AsyncProcessor::RunAfter(RoutineWait wait, Action<> action) {
    co_await wait;
    action();
    Forget(action);
}

void AsyncProcessor::CancelCallback(const Action<>& action) {
    for (auto& [pending, run] : _pendingRuns) {
        if (pending != action) continue;
        run.Stop();
        // Forget erases from the list that this loop walks through, so the return has to follow at
        // once.
        Forget(action);
        return;
    }
}

void AsyncProcessor::Forget(const Action<>& action) {
    std::erase_if(_pendingRuns, [&](const auto& run) { return run.first == action; });
}
