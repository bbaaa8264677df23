/*
 * Lends out pooled objects through scoped handles. Constructing a PooledObject takes one from its
 * ObjectPool and empties it; disposing or destroying the handle empties the object again and
 * offers it back. The shared pools go by type, so PooledHashSet<std::string> draws on the same one
 * as StringHashSet. A handle keeps a plain pointer to its pool and must not outlive it.
 */
#pragma once

#include <array>
#include <chrono>
#include <map>
#include <queue>
#include <set>
#include <stack>
#include <string>
#include <unordered_map>
#include <unordered_set>

#include "core/pools/SharedPools.h"
#include "engine/base/Text.h"

// Containers and small tools that come from a pool and go back there by themselves.
namespace qvt::core::pools {

// "Coin" and "coin" count as one key, since neither is less than the other once lowered.
struct LessIgnoringCase {
    bool operator()(std::string_view a, std::string_view b) const { return ToLower(a) < ToLower(b); }
};

class Stopwatch {
public:
    void Start() { _start = Clock::now(); }
    void Reset() { _start.reset(); }
    double Elapsed() const {  // in seconds; 0 while it doesn't run
        return _start ? std::chrono::duration<double>(Clock::now() - *_start).count() : 0;
    }

private:
    using Clock = std::chrono::steady_clock;
    // Empty while it isn't running. The steady clock keeps Elapsed unaffected by changes to the
    // system time.
    std::optional<Clock::time_point> _start;
};

namespace SharedPools {

constexpr int ByteBufferSize = 4096;
constexpr int ByteBufferCount = 512;
constexpr int CharBufferCount = 5;

inline auto& StringHashSet() { return Default<std::unordered_set<std::string>>(); }
inline auto& StringIgnoreCaseHashSet() { return Default<std::set<std::string, LessIgnoringCase>>(); }
template <class T>
auto& StringIgnoreCaseDictionary() {
    return Default<std::map<std::string, T, LessIgnoringCase>>();
}
inline auto& ByteArray() { return OfSize<std::array<std::uint8_t, ByteBufferSize>, ByteBufferCount>(); }
inline auto& CharArray() { return OfSize<std::array<char, ByteBufferSize>, CharBufferCount>(); }

}  // namespace SharedPools

namespace SharedPoolExtensions {

constexpr std::size_t Threshold = 512;  // containers that have held more give their memory back

template <class T>
void Empty(T& object) {
    if constexpr (requires { object.Reset(); }) {
        object.Reset();
    } else if constexpr (requires { object.clear(); }) {
        object.clear();
    } else {
        object = {};  // stacks and queues
    }
}

template <class T>
std::unique_ptr<T> AllocateAndClear(ObjectPool<T>& pool) {
    // The pool hands objects out as they were given back, and its Free can be called directly, so
    // the contents are cleared here too.
    auto object = pool.Allocate();
    Empty(*object);
    return object;
}

template <class T>
void ClearAndFree(ObjectPool<T>& pool, std::unique_ptr<T> object) {
    if (!object) return;
    bool isLarge = false;
    // This is measured before Empty, which would set the size to 0. Strings are judged by their
    // capacity, sets and maps by the elements they hold now: 512 are kept, 513 lead to a new
    // container.
    if constexpr (requires { object->capacity(); }) {
        isLarge = object->capacity() > Threshold;
    } else if constexpr (requires { object->size(); }) {
        isLarge = object->size() > Threshold;
    }
    if (isLarge) object = std::make_unique<T>();
    Empty(*object);
    pool.Free(std::move(object));
}

}  // namespace SharedPoolExtensions

// Rents an object for as long as it lives.
template <class T>
class PooledObject {
public:
    explicit PooledObject(ObjectPool<T>& pool = SharedPools::Default<T>())
        : _pool(&pool), _pooledObject(SharedPoolExtensions::AllocateAndClear(pool)) {}
    PooledObject(PooledObject&&) noexcept = default;
    // A defaulted assignment would delete the object held so far instead of giving it back.
    PooledObject& operator=(PooledObject&&) = delete;
    ~PooledObject() { Dispose(); }

    // The move leaves the pointer null, so the destructor does nothing after an early Dispose or
    // for a handle that was moved from.
    void Dispose() { SharedPoolExtensions::ClearAndFree(*_pool, std::move(_pooledObject)); }
    T* Object() const { return _pooledObject.get(); }  // null once it has gone back
    T& operator*() const { return *_pooledObject; }
    T* operator->() const { return _pooledObject.get(); }

private:
    ObjectPool<T>* _pool;
    std::unique_ptr<T> _pooledObject;
};

template <class K, class V>
using PooledDictionary = PooledObject<std::unordered_map<K, V>>;
template <class T>
using PooledHashSet = PooledObject<std::unordered_set<T>>;
using PooledStringBuilder = PooledObject<std::string>;
using PooledStopwatch = PooledObject<Stopwatch>;

}  // namespace qvt::core::pools
