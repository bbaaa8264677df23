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

private:
    static inline std::mutex _lock;
    static inline std::vector<std::any> objects;
    static inline std::vector<int> handles;  // free ones, the next at the end
};

}  // namespace W7
