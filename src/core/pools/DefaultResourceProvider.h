#pragma once

#include "core/pools/EasyObjectPool.h"

namespace qvt::core::pools {

// Copies of packed templates by their paths, reused. They outlive the scene they were first used in.
class DefaultResourceProvider {
public:
    static constexpr int MostIdle = 511;  // copies of each template

    DefaultResourceProvider();

    Ref<SceneObject> Get(const std::string& path);  // none if there is no such template
    void Return(Ref<SceneObject> object);
    void Clear(std::string_view path);  // idle copies of everything whose path begins so
    void ClearAll();                    // also forgets the templates; copies in use stay with their users

private:
    Ref<SceneObject> _poolRoot;
    std::map<std::string, Pool> _pools;
};

}  // namespace qvt::core::pools
