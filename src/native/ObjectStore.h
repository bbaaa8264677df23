#pragma once

#include <any>
#include <mutex>
#include <vector>

namespace W7 {

// Numbers that stand for objects while a service works for them. 0 is no object; a number that has become
// free is the next to be used again.
class ObjectStore {
public:
    static void Init(int maxObjects);
    static int Store(std::any object);  // throws if all numbers are in use
    static std::any Get(int handle);
    static std::any Remove(int handle);
    // The number of an object that was stored by its address; it is stored if it has none.
    template <class T>
    static int GetHandle(T* object);

private:
    static inline std::mutex _lock;
    static inline std::vector<std::any> objects;
    static inline std::vector<int> handles;  // free ones, the next at the end
};

template <class T>
int ObjectStore::GetHandle(T* object) {
    if (!object) return 0;
    {
        std::lock_guard guard(_lock);
        for (std::size_t handle = 1; handle < objects.size(); ++handle) {
            T* const* stored = std::any_cast<T*>(&objects[handle]);
            if (stored && *stored == object) return static_cast<int>(handle);
        }
    }
    return Store(object);
}

}  // namespace W7
