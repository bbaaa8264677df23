#pragma once

#include <array>

namespace W7 {

// The addresses through which a service calls the game back, each in its slot.
class CallbackBlock {
public:
    static constexpr int MemorySize = 1024;

    template <class Function>
    void Set(std::size_t slot, Function* callback) {
        _slots.at(slot) = reinterpret_cast<void*>(callback);
    }
    void* Address() { return _slots.data(); }

private:
    std::array<void*, MemorySize / sizeof(void*)> _slots{};
};

}  // namespace W7
