#pragma once

#include <atomic>
#include <functional>
#include <mutex>
#include <vector>

#include "engine/scene/Component.h"

// Brings what the advertisement library says on its own thread to the game's. It goes on while an
// advertisement covers the game.
class NODRAEngineThreadDispatcher : public Component {
public:
    static void Initialize();

    // From any thread. Runs in the next frame, or in the first one after so many seconds of real time; those
    // of one frame in the order in which they came.
    static void RunOnMainThread(std::function<void()> action, double delayTime = 0);

    void OnCreate() override;
    void OnFrame() override;

private:
    struct ActionInfo {
        std::function<void()> action;
        double due = 0;  // in real time since the start
    };

    static inline Ref<NODRAEngineThreadDispatcher> _instance;
    static inline std::mutex _lock;
    static inline std::vector<ActionInfo> _actions;  // guarded by the lock
    static inline std::atomic<double> _now = 0;
};
