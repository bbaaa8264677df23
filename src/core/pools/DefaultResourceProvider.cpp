/*
 * Keeps one pool per template path, made at the first Get, with a single root object as the parent
 * of all idle copies. Each copy carries its path as poolName, and Return uses that to find its
 * pool again.
 */
#include "core/pools/DefaultResourceProvider.h"

#include "engine/base/Log.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Scene.h"

namespace qvt::core::pools {

DefaultResourceProvider::DefaultResourceProvider() : _poolRoot(SceneObject::Create("#POOL#")) {
    Scene::Keep(*_poolRoot);
}

Ref<SceneObject> DefaultResourceProvider::Get(const std::string& path) {
    auto pool = _pools.find(path);
    if (pool == _pools.end()) {
        Ref<Template> resource = Resources::Load<Template>(path);
        if (!resource) {
            Log::Error("there is no template " + path);
            return {};
        }
        // Starts with no copies and no fixed size, so a copy is made whenever none is idle.
        pool = _pools.emplace(path, Pool(path, resource, 0, false, *_poolRoot)).first;
        pool->second.MostIdle = MostIdle;
    }
    return pool->second.NextAvailableObject();
}

void DefaultResourceProvider::Return(Ref<SceneObject> object) {
    Ref<PoolObject> pooled = ComponentOf<PoolObject>(object);
    auto pool = pooled ? _pools.find(pooled->poolName) : _pools.end();
    // Objects without a PoolObject or a known pool are left alone. A copy handed out before
    // ClearAll is accepted again once a new pool exists for its path.
    if (pool != _pools.end()) pool->second.ReturnObjectToPool(*pooled);
}

void DefaultResourceProvider::Clear(std::string_view path) {
    for (auto& [name, pool] : _pools)
        if (name.starts_with(path)) pool.Clear();
}

void DefaultResourceProvider::ClearAll() {
    // Clearing comes first, because after the erase no list of idle copies would be left to go
    // through.
    Clear("");
    _pools.clear();
}

}  // namespace qvt::core::pools
