#pragma once

#include <coroutine>
#include <exception>
#include <functional>
#include <memory>

#include "engine/base/Ref.h"

class Component;
class RoutineTask;

// Names a started routine. It is harmless once that has ended.
class RoutineHandle {
public:
    RoutineHandle() = default;
    explicit RoutineHandle(std::shared_ptr<RoutineTask> task) : _task(std::move(task)) {}

    bool IsRunning() const;
    void Stop();

private:
    friend struct RoutinePromise;
    std::shared_ptr<RoutineTask> _task;
};

// What a routine can wait for. No wait is over in the frame in which it began.
struct RoutineWait {
    enum class Kind { NextFrame, EndOfFrame, Seconds, RealSeconds, Until, Routine };
    Kind kind = Kind::NextFrame;
    double seconds = 0;
    std::function<bool()> condition;
    RoutineHandle routine;
};

inline RoutineWait NextFrame() { return {}; }
inline RoutineWait EndOfFrame() { return {.kind = RoutineWait::Kind::EndOfFrame}; }
// In scaled time: stands still while the time scale is 0. A span of 0 or less is the next frame all the same.
inline RoutineWait Seconds(double span) { return {.kind = RoutineWait::Kind::Seconds, .seconds = span}; }
inline RoutineWait RealSeconds(double span) {
    return {.kind = RoutineWait::Kind::RealSeconds, .seconds = span};
}
// Asked once per frame.
inline RoutineWait Until(std::function<bool()> condition) {
    return {.kind = RoutineWait::Kind::Until, .condition = std::move(condition)};
}

struct RoutinePromise;

// A task over several frames, written as a coroutine: `co_await Seconds(2);`. It begins with `StartRoutine`,
// belongs to the component that started it, and ends with that, with the owner of its method, or when the
// component's object is switched off. Take parameters by value, and keep `co_await` alone in its statement.
// A lambda that captures is no routine: its captures live in the lambda, and one without a name is gone after
// the first wait. Pass them as parameters.
class [[nodiscard]] Routine {
public:
    using promise_type = RoutinePromise;

    explicit Routine(std::coroutine_handle<RoutinePromise> coroutine) : _coroutine(coroutine) {}
    Routine(Routine&& other) noexcept : _coroutine(std::exchange(other._coroutine, nullptr)) {}
    Routine& operator=(Routine&&) = delete;
    ~Routine() {
        if (_coroutine) _coroutine.destroy();
    }

private:
    friend class RoutineTask;
    friend class Routines;
    std::coroutine_handle<RoutinePromise> _coroutine;
};

struct RoutinePromise {
    // A coroutine that is a method gets its object here.
    template <class Owner, class... Params>
    RoutinePromise(Owner& owner, Params&...) {
        // g++ 12 deduces `Owner` as a reference here, so it is the pointer that tells the class.
        if constexpr (std::is_convertible_v<decltype(&owner), const Linkable*>) {
            method = LinkCount(&owner);
            hasOwner = true;
        }
    }
    RoutinePromise() = default;

    Routine get_return_object() {
        return Routine(std::coroutine_handle<RoutinePromise>::from_promise(*this));
    }
    std::suspend_always initial_suspend() noexcept { return {}; }
    std::suspend_always final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception() { error = std::current_exception(); }

    struct Awaiter {
        RoutinePromise& promise;
        RoutineWait wait;
        bool await_ready() noexcept { return false; }
        void await_suspend(std::coroutine_handle<>) { promise.wait = std::move(wait); }
        void await_resume() noexcept {}
    };
    Awaiter await_transform(RoutineWait wait) { return {*this, std::move(wait)}; }
    // Waits until another routine has finished, failed or been stopped.
    Awaiter await_transform(RoutineHandle routine) {
        return {*this, {.kind = RoutineWait::Kind::Routine, .routine = std::move(routine)}};
    }
    // Starts a routine on the same component and waits for it.
    Awaiter await_transform(Routine routine);

    LinkCount method;
    bool hasOwner = false;
    RoutineWait wait;
    std::exception_ptr error;
    RoutineTask* task = nullptr;
};

// All running routines. The engine steps them once per frame.
class Routines {
public:
    static RoutineHandle Start(Component& host, Routine routine);
    static void StopAll(const Component& host);
    static void Step();        // those whose wait is over
    static void EndOfFrame();  // those that wait for the end of the frame
    static int Count();
};
