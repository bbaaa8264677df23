#pragma once

#include <atomic>
#include <deque>
#include <functional>
#include <mutex>
#include <thread>
#include <utility>
#include <vector>

#include "engine/base/DateTime.h"
#include "engine/scene/Component.h"

// Runs work that must happen on the main thread, or later. The game has one, `Startup::MB`, which also hosts
// the routines that outlive their screens.
class AsyncProcessor : public Component {
public:
    static constexpr int FrameOrder = -1;  // right after the start-up root

    // From any thread. The actions run in order, once per frame; what one of them posts runs in the same
    // pass.
    void MoveToMainThread(std::function<void()> action);

    // Runs the action after a span of game time, or in the next frame. Asking twice runs it twice, but only
    // the later run can be cancelled.
    void Delay(TimeSpan delay, Action<> action);
    void DelayToNextFrame(Action<> action);
    void CancelCallback(const Action<>& action);

    void OnFrame() override;

private:
    Routine RunAfter(RoutineWait wait, Action<> action);
    void StartRun(RoutineWait wait, const Action<>& action);
    void Forget(const Action<>& action);

    std::mutex _lock;
    std::deque<std::function<void()>> _posted;             // guarded by the lock
    std::deque<std::function<void()>> _mainThreadActions;  // those of the running pass
    std::atomic<std::thread::id> _passThread;

    std::vector<std::pair<Action<>, RoutineHandle>> _pendingRuns;  // one per action
};
