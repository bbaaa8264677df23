#pragma once

#include <string>

#include "native/CallbackBlock.h"

namespace W7 {

// The way to the services' core. What they have to say waits in a queue until its tick, once in each frame.
class CoreNative {
public:
    class Listener {
    public:
        virtual ~Listener() = default;
        virtual void OnReportRecord(const std::string& table, const std::string& data) = 0;
    };

    static int w7core_init(const std::string& gameName, Listener& l, int maxStoreCount);
    static int w7core_destroy();
    static int w7core_pause();
    static int w7core_resume();
    static int w7core_tick(unsigned long long milliseconds);

    // Replies wait in the queue that their request names. The core ticks its main one by itself.
    static std::string w7core_getMainRecvQueue();
    static int w7core_createRecvQueue(const std::string& name);
    static int w7core_tickRecvQueue(const std::string& name);
    static int w7core_destroyRecvQueue(const std::string& name);

    // Leaves something for the services, which fetch it by the number that is returned.
    static int w7core_store(const std::string& text);
    static int w7core_store2(const unsigned char* bytes, int length);

private:
    static void OnReportRecord(int handle, const char* table, const char* data);
    static inline CallbackBlock memory;
};

}  // namespace W7
