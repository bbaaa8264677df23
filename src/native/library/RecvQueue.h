#pragma once

#include <functional>
#include <string>

// Where the services' replies wait until the game asks for them, so that all of them reach it on its own
// thread.
class RecvQueue {
public:
    static constexpr const char* Main = "main";

    // Asks in each tick of the queue until the answer is that it has ended.
    static void Watch(const std::string& queue, std::function<bool()> hasEnded);
    static void Tick(const std::string& queue);
    static void Destroy(const std::string& queue);
    static void DestroyAll();
};
