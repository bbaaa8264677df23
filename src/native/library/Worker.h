#pragma once

#include <chrono>
#include <condition_variable>
#include <functional>
#include <map>
#include <mutex>
#include <thread>

// A thread that does one thing after another, each when its time has come. What is left at the end isn't
// done.
class Worker {
public:
    ~Worker();
    void Do(std::function<void()> work, double seconds = 0);  // from now

private:
    using Clock = std::chrono::steady_clock;
    void Run();

    std::mutex _lock;
    std::condition_variable _wakes;
    std::multimap<Clock::time_point, std::function<void()>> _works;
    bool _ends = false;
    std::thread _thread;  // begins with the first work
};
