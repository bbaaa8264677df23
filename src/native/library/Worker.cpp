/*
 * Runs works on a single thread, sorted by due time; works due at the same moment keep the order
 * they came in. The lock guards the works and the end flag, and each change to them wakes the
 * thread to look again.
 */
#include "native/library/Worker.h"

Worker::~Worker() {
    {
        std::lock_guard guard(_lock);
        _ends = true;
    }
    _wakes.notify_all();
    if (_thread.joinable()) _thread.join();
}

void Worker::Do(std::function<void()> work, double seconds) {
    auto span = std::chrono::duration_cast<Clock::duration>(std::chrono::duration<double>(seconds));
    std::lock_guard guard(_lock);
    _works.emplace(Clock::now() + span, std::move(work));
    if (!_thread.joinable()) _thread = std::thread([this] { Run(); });
    _wakes.notify_all();
}

void Worker::Run() {
    std::unique_lock guard(_lock);
    while (!_ends) {
        if (_works.empty()) {
            _wakes.wait(guard);
        } else if (Clock::time_point due = _works.begin()->first; due > Clock::now()) {
            _wakes.wait_until(guard, due);
        } else {
            std::function<void()> work = std::move(_works.begin()->second);
            _works.erase(_works.begin());
            // Without the lock, so that a work can call Do itself and others needn't wait for it.
            guard.unlock();
            work();
            guard.lock();
        }
    }
}
