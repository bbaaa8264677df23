#include "native/CoreNative.h"

#include "engine/base/Log.h"
#include "native/ObjectStore.h"

namespace W7 {

std::deque<std::function<bool()>> CoreNative::_watched;
bool CoreNative::_isPaused = false;

void CoreNative::w7core_init(const std::string& /*gameName*/, Listener& l, int maxStoreCount) {
    ObjectStore::Init(maxStoreCount);
    ObjectStore::Store(&l);
    _isPaused = false;
}

void CoreNative::w7core_destroy() { _watched.clear(); }

void CoreNative::w7core_tick(unsigned long long /*milliseconds*/) {
    if (_isPaused) return;
    // What is added meanwhile waits for the next tick.
    for (std::size_t count = _watched.size(); count > 0 && !_watched.empty(); --count) {
        std::function<bool()> hasEnded = std::move(_watched.front());
        _watched.pop_front();
        try {
            if (!hasEnded()) _watched.push_back(std::move(hasEnded));
        } catch (const std::exception& error) {
            Log::Error(error.what());
        }
    }
}

}  // namespace W7
