#pragma once

#include "core/pools/ObjectPool.h"

namespace qvt::core::pools {

// One pool for each type, for the whole game.
namespace SharedPools {

template <class T, int Size>
ObjectPool<T>& OfSize() {
    static auto* const pool = new ObjectPool<T>(std::make_unique<T>, Size);
    return *pool;
}
template <class T>
ObjectPool<T>& Default() {
    return OfSize<T, 20>();
}
template <class T>
ObjectPool<T>& BigDefault() {
    return OfSize<T, 100>();
}

}  // namespace SharedPools

// Lists that keep their memory from one use to the next.
template <class T>
class ListPool {
public:
    using List = std::vector<T>;

    static std::unique_ptr<List> Allocate() {
        auto list = SharedPools::Default<List>().Allocate();
        list->clear();  // others may have given it back full
        return list;
    }

    // One that has grown large gives most of its memory back.
    static void Free(std::unique_ptr<List> list) {
        if (!list) return;
        list->clear();
        if (list->capacity() > LargestCapacity) {
            list->shrink_to_fit();
            list->reserve(LargestCapacity);
        }
        SharedPools::Default<List>().Free(std::move(list));
    }

    // With the objects that it owns; each of them goes back to the pool of its type.
    static void FreeRecursive(std::unique_ptr<List> list) {
        if (!list) return;
        for (T& object : *list) SharedPools::Default<typename T::element_type>().Free(std::move(object));
        Free(std::move(list));
    }

    // For whoever keeps the list: it doesn't go back.
    static List ReturnAndFree(std::unique_ptr<List> list) { return std::move(*list); }

private:
    static constexpr std::size_t LargestCapacity = 512;
};

}  // namespace qvt::core::pools
