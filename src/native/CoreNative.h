#pragma once

#include <deque>
#include <functional>
#include <string>

namespace W7 {

// The services' heart. What they have to say waits in a queue until its tick, once in each frame.
class CoreNative {
public:
    class Listener {
    public:
        virtual ~Listener() = default;
        virtual void OnReportRecord(const std::string& table, const std::string& data) = 0;
    };

    static void w7core_init(const std::string& gameName, Listener& l, int maxStoreCount);
    static void w7core_destroy();
    static void w7core_pause() { _isPaused = true; }
    static void w7core_resume() { _isPaused = false; }
    static void w7core_tick(unsigned long long milliseconds);
    static std::string w7core_getMainRecvQueue() { return "main"; }

    // A service that has something to watch asks it in each tick, until it says that it has ended.
    static void Watch(std::function<bool()> hasEnded) { _watched.push_back(std::move(hasEnded)); }

private:
    static std::deque<std::function<bool()>> _watched;
    static bool _isPaused;
};

}  // namespace W7
