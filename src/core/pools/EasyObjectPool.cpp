/*
 * Reuses scene objects instead of creating and destroying them. A Pool keeps its idle copies in a
 * queue, and the PoolObject on each copy records which pool it belongs to and whether it is idle.
 * EasyObjectPool builds its pools from the configured entries in Init, which has to run before
 * objects can be had, and then finds them by name, for returns by the name on the object.
 */
#include "core/pools/EasyObjectPool.h"

#include "engine/scene/Fields.h"
#include "engine/ui/RectTransform.h"

template struct Registered<PoolObject>;
template struct Registered<PoolerData>;
template struct Registered<EasyObjectPool>;

Pool::Pool(std::string poolName, Ref<::Template> poolTemplate, int initialCount, bool fixedSize,
           SceneObject& root)
    : _poolName(std::move(poolName)), _template(poolTemplate), _fixedSize(fixedSize), _poolRoot(root) {
    // The starting copies aren't held to MostIdle, which is checked only on returns.
    for (int i = 0; i < initialCount; ++i) AddObjectToPool(NewObjectInstance());
}

PoolObject& Pool::NewObjectInstance() {
    // GetOrAdd lets a template bring its own PoolObject; the name is overwritten either way.
    auto& object = _template->CreateInactive(_poolRoot.Get()).GetOrAdd<PoolObject>();
    object.poolName = _poolName;
    return object;
}

void Pool::AddObjectToPool(PoolObject& object) {
    object.Object().SetActive(false);
    object.Object().SetParent(_poolRoot.Get(), false);
    // The flag must change together with the queue, as returns rely on it to spot an object that
    // is idle already.
    object.isPooled = true;
    _availableObjects.push_back(object);
}

Ref<SceneObject> Pool::NextAvailableObject() {
    Ref<PoolObject> next;
    if (!_availableObjects.empty()) {
        // Returned objects join at the back, so the one that has been idle longest goes out first.
        next = _availableObjects.front();
        _availableObjects.pop_front();
    } else if (!_fixedSize) {
        next = NewObjectInstance();
    }
    // None if a fixed pool has run out, or if the link taken from the queue no longer leads to an
    // object.
    if (!next) return {};
    // Cleared before activation, so whatever that sets off already finds the object in use.
    next->isPooled = false;
    next->Object().SetActive(true);
    return next->Object();
}

void Pool::ReturnObjectToPool(PoolObject& object) {
    // Turns away objects of other pools and second returns; an object queued twice would be handed
    // to two users.
    if (object.poolName != _poolName || object.isPooled) return;
    if (static_cast<int>(_availableObjects.size()) < MostIdle) {
        AddObjectToPool(object);
    } else {
        // With MostIdle at 2 and two copies idle, a third one returned is destroyed instead of
        // kept.
        object.Object().Destroy();
    }
}

void Pool::Clear() {
    // The queue is emptied before the first object is destroyed, so it never holds links to
    // objects already on their way out. Objects in use aren't touched.
    for (Ref<PoolObject> object : std::exchange(_availableObjects, {}))
        if (object) object->Object().Destroy();
}

Ref<RectTransform> Pool::GetObjectRectTransform() const {
    // Reads the template's original, so no copy has to be taken out to learn its layout.
    return _template ? _template->Original().Get<RectTransform>() : Ref<RectTransform>();
}

void PoolerData::Describe(Fields& fields) {
    fields("poolName", poolName);
    fields("param", param);
    fields("paramFromName", paramFromName);
}

void PoolerData::OnCreate() {
    // The object's name replaces whatever param was configured.
    if (paramFromName) param = Object().Name();
}

void PoolInfo::Describe(Fields& fields) {
    fields("poolName", poolName);
    fields("template", Template);
    fields("poolSize", poolSize);
    fields("fixedSize", fixedSize);
}

void EasyObjectPool::Describe(Fields& fields) { fields("poolInfo", poolInfo); }

void EasyObjectPool::Init() {
    // The flag is set before any pool is built, so a repeated call, even one made during the
    // building, returns at once.
    if (std::exchange(_poolCreated, true)) return;
    instance = this;
    // Of two entries with one name the later counts.
    for (const PoolInfo& info : poolInfo)
        _pools.insert_or_assign(info.poolName,
                                Pool(info.poolName, info.Template, info.poolSize, info.fixedSize, Object()));
}

Ref<SceneObject> EasyObjectPool::GetObjectFromPool(const std::string& poolName) {
    auto pool = _pools.find(poolName);
    return pool == _pools.end() ? Ref<SceneObject>() : pool->second.NextAvailableObject();
}

Ref<SceneObject> EasyObjectPool::GetObjectFromPool(const std::string& poolName, vec3 position,
                                                   const quat& rotation) {
    Ref<SceneObject> object = GetObjectFromPool(poolName);
    // The object is already active when it gets its pose, so code run by the activation still sees
    // the old one.
    if (object) object->SetPose(position, rotation);
    return object;
}

void EasyObjectPool::ReturnObjectToPool(Ref<SceneObject> object) {
    Ref<PoolObject> pooled = ComponentOf<PoolObject>(object);
    // Objects that never came from a pool are ignored, not destroyed; the same goes for an unknown
    // pool name.
    if (!pooled) return;
    auto pool = _pools.find(pooled->poolName);
    if (pool != _pools.end()) pool->second.ReturnObjectToPool(*pooled);
}

Ref<RectTransform> EasyObjectPool::GetObjectRectTransform(const std::string& poolName) const {
    auto pool = _pools.find(poolName);
    return pool == _pools.end() ? Ref<RectTransform>() : pool->second.GetObjectRectTransform();
}
