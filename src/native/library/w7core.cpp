#include "native/library/w7core.h"

#include <cstdio>
#include <cstring>
#include <map>
#include <string>

#include "native/library/RecvQueue.h"

int w7core_init(const char*, int, void*, int) { return 0; }

int w7core_destroy() {
    RecvQueue::DestroyAll();
    return 0;
}

// Replies that arrive while the game is paused are still wanted.
int w7core_pause() { return 0; }
int w7core_resume() { return 0; }

// The game always tells the same time. Whoever waits goes by a clock of his own.
int w7core_tick(unsigned long long) { return w7core_tickRecvQueue(RecvQueue::Main); }

int w7core_getMainRecvQueue(char* name, int capacity) {
    std::snprintf(name, static_cast<std::size_t>(capacity), "%s", RecvQueue::Main);
    return 0;
}

int w7core_createRecvQueue(const char*) { return 0; }

int w7core_tickRecvQueue(const char* name) {
    RecvQueue::Tick(name);
    return 0;
}

int w7core_destroyRecvQueue(const char* name) {
    RecvQueue::Destroy(name);
    return 0;
}

// --- What is left for the services ---

static std::map<int, std::string> stored;

static int Store(std::string bytes) {
    int number = stored.empty() ? 1 : stored.rbegin()->first + 1;
    stored[number] = std::move(bytes);
    return number;
}

int w7core_store(const char* text) { return Store(text); }
int w7core_store2(const unsigned char* bytes, int length) {
    return Store(std::string(bytes, bytes + length));
}

int w7core_fetch(int number, unsigned char* out, int size) {
    auto found = stored.find(number);
    if (found == stored.end() || found->second.size() > static_cast<std::size_t>(size)) return -1;
    std::string bytes = std::move(found->second);
    stored.erase(found);
    std::memcpy(out, bytes.data(), bytes.size());
    return static_cast<int>(bytes.size());
}
