/*
 * Runs coroutines over many frames. Routines::Start puts a task in one shared list and runs its
 * coroutine up to the first wait; after that Step and EndOfFrame resume it when its wait is over.
 * RoutineTask::End takes it out again, destroys the coroutine and at once resumes tasks that
 * waited for it. A resumed coroutine can start or end others, so the loops that resume or end
 * tasks go over a copy of the list and ask for `ended` before they touch a task.
 */
#include "engine/scene/Routine.h"

#include <algorithm>
#include <vector>

#include "engine/base/Time.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Standstill.h"

// A started routine: its coroutine, who it belongs to and what it waits for.
class RoutineTask : public std::enable_shared_from_this<RoutineTask> {
public:
    RoutineTask(Component& owner, Routine&& routine) : host(&owner), _coroutine(std::move(routine)) {
        // await_transform finds the host for an inner routine through this pointer, so it must be
        // set before the first resume.
        Promise().task = this;
    }

    RoutinePromise& Promise() const { return _coroutine._coroutine.promise(); }
    bool BelongsTo(const Component& component) const { return host.Get() == &component; }

    // The host may have gone, or the object whose method this is.
    bool IsOrphaned() const { return !host || (Promise().hasOwner && !Promise().method.IsAlive()); }

    bool IsDue() const {
        const RoutineWait& wait = Promise().wait;
        if (Time::FrameCount <= waitingSince) return false;
        switch (wait.kind) {
            case RoutineWait::Kind::NextFrame: return true;
            // Routines::EndOfFrame resumes these, so Step has to pass them by.
            case RoutineWait::Kind::EndOfFrame: return false;
            case RoutineWait::Kind::Seconds: return wait.seconds <= 0 || Time::Now >= until;
            case RoutineWait::Kind::RealSeconds: return Time::RealNow >= until;
            case RoutineWait::Kind::Until: return wait.condition();
            case RoutineWait::Kind::Routine: return !wait.routine.IsRunning();
        }
        return true;
    }

    // This frame doesn't count for its wait.
    void Hold() {
        // A Seconds(2) begun at 10 is due at 12; one held frame of 0.02 puts that off to 12.02.
        // For kinds without a span IsDue doesn't read `until`.
        until += Promise().wait.kind == RoutineWait::Kind::RealSeconds ? Time::UnscaledDelta : Time::Delta;
    }
    void Resume();
    void End();

    Ref<Component> host;
    int waitingSince = 0;
    double until = 0;
    bool ended = false;
    bool resuming = false;

private:
    void BeginWait();

    Routine _coroutine;
};

namespace {

std::vector<std::shared_ptr<RoutineTask>> tasks;

}  // namespace

void RoutineTask::Resume() {
    auto keepAlive = shared_from_this();
    Ref<Component> component = host;
    resuming = true;
    _coroutine._coroutine.resume();
    resuming = false;
    if (std::exception_ptr error = Promise().error) {
        Promise().error = nullptr;
        try {
            std::rethrow_exception(error);
        } catch (const std::exception& what) {
            if (component) Scene::ReportError(*component, what.what());
        }
        End();
    } else if (_coroutine._coroutine.done() || ended) {
        End();
    } else {
        BeginWait();
    }
}

void RoutineTask::BeginWait() {
    const RoutineWait& wait = Promise().wait;
    waitingSince = Time::FrameCount;
    if (wait.kind == RoutineWait::Kind::Seconds) until = Time::Now + wait.seconds;
    if (wait.kind == RoutineWait::Kind::RealSeconds) until = Time::RealNow + wait.seconds;
}

void RoutineTask::End() {
    ended = true;
    if (resuming || !_coroutine._coroutine)
        return;  // it stopped itself: the coroutine is let go once it gives way
    auto keepAlive = shared_from_this();
    std::erase(tasks, keepAlive);
    // The handle is emptied first, so an End called by a destructor inside the coroutine's frame
    // returns early.
    if (auto coroutine = std::exchange(_coroutine._coroutine, nullptr)) coroutine.destroy();
    // Whoever waited for it goes on at once, unless the wait began in this very frame.
    auto waiting = tasks;
    for (const auto& task : waiting) {
        // `ended` comes first: the promise that IsOrphaned reads lies in the coroutine's frame,
        // which End destroys.
        if (task->ended || task->resuming || task->IsOrphaned() || Standstill::Holds(*task->host)) continue;
        const RoutineWait& wait = task->Promise().wait;
        if (wait.kind == RoutineWait::Kind::Routine && !wait.routine.IsRunning() && task->IsDue())
            task->Resume();
    }
}

bool RoutineHandle::IsRunning() const { return _task && !_task->ended; }

void RoutineHandle::Stop() {
    if (IsRunning()) _task->End();
}

RoutinePromise::Awaiter RoutinePromise::await_transform(Routine routine) {
    RoutineHandle inner;
    // Start runs the inner routine to its first wait right here. Should it finish at once, its End
    // passes over this task, which is still resuming, and the wait is over in the next frame.
    if (task->host) inner = Routines::Start(*task->host, std::move(routine));
    return await_transform(inner);
}

RoutineHandle Routines::Start(Component& host, Routine routine) {
    auto task = std::make_shared<RoutineTask>(host, std::move(routine));
    // Listed before it first runs, so that StopAll can find it and End can take it out.
    tasks.push_back(task);
    task->Resume();
    return RoutineHandle(task);
}

void Routines::StopAll(const Component& host) {
    auto hasAny = [&](const auto& task) { return task->BelongsTo(host); };
    if (std::none_of(tasks.begin(), tasks.end(), hasAny)) return;
    auto all = tasks;
    for (const auto& task : all)
        if (!task->ended && task->BelongsTo(host)) task->End();
}

void Routines::Step() {
    auto all = tasks;
    for (const auto& task : all) {
        if (task->ended) continue;
        if (task->IsOrphaned()) {
            task->End();
            continue;
        }
        if (Standstill::Holds(*task->host)) {
            task->Hold();
            continue;
        }
        // Resume reports what the coroutine throws; the guard is for an Until condition, which
        // runs outside it. After such a throw the task stays listed and is asked again next frame.
        Scene::Guard(*task->host, [&] {
            if (task->IsDue()) task->Resume();
        });
    }
}

void Routines::EndOfFrame() {
    auto all = tasks;
    for (const auto& task : all) {
        if (task->ended || task->IsOrphaned() || Standstill::Holds(*task->host)) continue;
        if (task->Promise().wait.kind == RoutineWait::Kind::EndOfFrame) task->Resume();
    }
}

int Routines::Count() { return static_cast<int>(tasks.size()); }
