#pragma once

#include <deque>
#include <limits>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Template.h"

class RectTransform;

// Marks an object that belongs to a pool.
class PoolObject : public Component {
public:
    std::string poolName;
    bool isPooled = false;  // idle in its pool
};

// Copies of one template, reused. The one that has been idle longest goes out first.
class Pool {
public:
    Pool(std::string poolName, Ref<::Template> poolTemplate, int initialCount, bool fixedSize,
         SceneObject& root);

    int MostIdle = std::numeric_limits<int>::max();  // what comes back beyond that is destroyed

    Ref<SceneObject> NextAvailableObject();  // none if the pool is empty and must not grow
    void ReturnObjectToPool(PoolObject& object);
    void Clear();                                       // destroys the idle ones
    Ref<RectTransform> GetObjectRectTransform() const;  // of the template

private:
    PoolObject& NewObjectInstance();
    void AddObjectToPool(PoolObject& object);

    std::string _poolName;
    Ref<::Template> _template;
    bool _fixedSize;
    Ref<SceneObject> _poolRoot;
    std::deque<Ref<PoolObject>> _availableObjects;
};

// Tells from which pool its object is to be filled, and whether that has happened. No template has it yet.
class PoolerData : public Component {
public:
    std::string poolName;
    std::string param;           // for whoever fills it
    bool paramFromName = false;  // it is the object's name

    bool HasObject() const { return _hasObject; }
    void AddedObject() { _hasObject = true; }
    void RemoveObject() { _hasObject = false; }

    void Describe(Fields& fields) override;
    void OnCreate() override;

private:
    bool _hasObject = false;
};

struct PoolInfo {
    std::string poolName;
    Ref<::Template> Template;
    int poolSize = 0;
    bool fixedSize = false;

    void Describe(Fields& fields);
};

// Pools by their names, for things that come and go all the time, such as flying coins.
class EasyObjectPool : public Component {
public:
    static inline Ref<EasyObjectPool> instance;  // the latest

    std::vector<PoolInfo> poolInfo;

    void Init();  // does nothing the second time

    Ref<SceneObject> GetObjectFromPool(const std::string& poolName);
    Ref<SceneObject> GetObjectFromPool(const std::string& poolName, vec3 position, const quat& rotation);
    void ReturnObjectToPool(Ref<SceneObject> object);
    Ref<RectTransform> GetObjectRectTransform(const std::string& poolName) const;

    void Describe(Fields& fields) override;
    void OnCreate() override { Init(); }

private:
    std::map<std::string, Pool> _pools;
    bool _poolCreated = false;
};
