/*
 * Gives out numbers for objects of any type, from a fixed supply made by Init, which must come
 * first. The free numbers form a stack, and one lock guards it and the slots.
 */
#include "native/ObjectStore.h"

#include <stdexcept>
#include <utility>

namespace W7 {

void ObjectStore::Init(int maxObjects) {
    std::lock_guard guard(_lock);
    objects.assign(static_cast<std::size_t>(maxObjects) + 1, {});
    handles.clear();
    // Counts down so that 1 lies on top: Init(3) leaves 3, 2, 1, and the first Store returns 1.
    for (int handle = maxObjects; handle > 0; --handle) handles.push_back(handle);
}

int ObjectStore::Store(std::any object) {
    if (!object.has_value()) return 0;
    std::lock_guard guard(_lock);
    if (handles.empty())
        throw std::runtime_error("no more than " + std::to_string(objects.size() - 1) + " objects");
    int handle = handles.back();
    handles.pop_back();
    objects[static_cast<std::size_t>(handle)] = std::move(object);
    return handle;
}

std::any ObjectStore::Get(int handle) {
    std::lock_guard guard(_lock);
    return handle > 0 && handle < static_cast<int>(objects.size()) ? objects[static_cast<std::size_t>(handle)]
                                                                   : std::any();
}

std::any ObjectStore::Remove(int handle) {
    std::lock_guard guard(_lock);
    if (handle <= 0 || handle >= static_cast<int>(objects.size())) return {};
    std::any object = std::exchange(objects[static_cast<std::size_t>(handle)], {});
    // Only a filled slot frees its number; removing twice would otherwise let two objects share
    // it.
    if (object.has_value()) handles.push_back(handle);
    return object;
}

}  // namespace W7
