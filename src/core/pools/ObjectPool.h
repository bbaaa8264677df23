#pragma once

#include <algorithm>
#include <atomic>
#include <functional>
#include <memory>
#include <thread>
#include <vector>

namespace qvt::core::pools {

// Keeps a few idle objects for reuse, as they were given back. Safe from any thread.
template <class T>
class ObjectPool {
public:
    using Factory = std::function<std::unique_ptr<T>()>;

    explicit ObjectPool(Factory factory,
                        int size = 2 * static_cast<int>(std::max(1u, std::thread::hardware_concurrency())))
        : _factory(std::move(factory)), _items(static_cast<std::size_t>(size)) {}
    ~ObjectPool() {
        for (auto& item : _items) delete item.load();
    }

    std::unique_ptr<T> Allocate() {
        for (auto& item : _items)
            if (item.load(std::memory_order_relaxed))
                if (T* object = item.exchange(nullptr)) return std::unique_ptr<T>(object);
        return _factory();
    }

    // It is destroyed if the pool is full.
    void Free(std::unique_ptr<T> object) {
        for (auto& item : _items) {
            T* empty = nullptr;
            if (!object || item.compare_exchange_strong(empty, object.get())) return void(object.release());
        }
    }

private:
    Factory _factory;
    std::vector<std::atomic<T*>> _items;
};

}  // namespace qvt::core::pools
