#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/base/Math.h"
#include "engine/scene/Component.h"

class RectTransform;

// A thing in the scene: a name, a place, children, and the components that give it a look and a behaviour.
// Its parent owns it.
class SceneObject : public Linkable {
public:
    ~SceneObject() override;

    // A new object in the scene, under the parent if there is one.
    static SceneObject& Create(std::string name, SceneObject* parent = nullptr);
    // A copy of the whole tree, with its own active flag, under the parent or at the root of the scene. Links
    // inside the tree lead into the copy. It is created and enabled before this returns.
    SceneObject& Copy(SceneObject* parent = nullptr) const;
    // The same, but it doesn't show yet, whatever its own flag says in the original.
    SceneObject& CopyInactive(SceneObject* parent = nullptr) const;

    const std::string& Name() const { return _name; }
    void SetName(std::string name) { _name = std::move(name); }
    const std::string& Tag() const { return _tag; }
    void SetTag(std::string tag) { _tag = std::move(tag); }
    bool HasTag(std::string_view tag) const { return _tag == tag; }
    int Layer() const { return _layer; }
    void SetLayer(int layer);  // also tells the colliders
    void SetLayerOfTree(int layer);

    // Its own flag, and whether it shows: its own flag and those of all ancestors.
    bool Active() const { return _active; }
    bool IsShown() const { return _shown; }
    void SetActive(bool active);

    bool Destroy();  // at the end of the frame; until then look-ups still find it. False if it is on its way
                     // already
    void DestroyAfter(double seconds);  // in scaled time
    void DestroyNow();                  // every reference reads none at once; safe from any callback
    bool IsLeaving() const { return _leaving; }

    // The tree.
    SceneObject* Parent() const { return _parent; }
    void SetParent(SceneObject* parent, bool keepWorldPose = true);
    int ChildCount() const { return static_cast<int>(_children.size()); }
    SceneObject& Child(int index) const { return *_children.at(index); }
    int SiblingIndex() const;
    void SetSiblingIndex(int index);  // clamped to the valid range
    void MoveToFirst() { SetSiblingIndex(0); }
    void MoveToLast() { SetSiblingIndex(1 << 30); }
    bool IsInside(const SceneObject& ancestor) const;  // also itself
    // Changes whenever something is shown, hidden or put elsewhere in a user interface.
    static std::uint64_t InterfaceStamp() { return _interfaceStamp; }
    // A descendant by its path, such as "Scroll/Content/Panel"; inactive ones too. "." is itself, ".." its
    // parent.
    Ref<SceneObject> Find(std::string_view path) const;
    // What such a descendant carries; none if there is no such descendant, either.
    template <class T>
    Ref<T> Find(std::string_view path) const;
    std::string Path() const;  // from the root, for messages

    // Components.
    template <class T>
    T& Add() {
        auto component = std::make_unique<T>();
        T& added = *component;
        AddComponent(std::move(component), ComponentTypeOf<T>());
        return added;
    }
    Component& Add(const ComponentType& type);
    template <class T>
    T& GetOrAdd() {
        if (Ref<T> found = Get<T>()) return *found;
        return Add<T>();
    }
    template <class T>
    Ref<T> Get() const {
        for (const auto& component : _components)
            if (auto* found = dynamic_cast<T*>(component.get())) return found;
        return {};
    }
    template <class T>
    std::vector<Ref<T>> GetAll() const {
        std::vector<Ref<T>> all;
        for (const auto& component : _components)
            if (auto* found = dynamic_cast<T*>(component.get())) all.push_back(found);
        return all;
    }
    template <class T>
    Ref<T> GetInParents() const {
        for (const SceneObject* object = this; object; object = object->_parent)
            if (Ref<T> found = object->Get<T>()) return found;
        return {};
    }
    template <class T>
    Ref<T> GetInChildren(bool inactiveToo = false) const {
        if (!inactiveToo && !_active) return {};
        if (Ref<T> found = Get<T>()) return found;
        for (const auto& child : _children)
            if (Ref<T> found = child->GetInChildren<T>(inactiveToo)) return found;
        return {};
    }
    // Depth first, itself first.
    template <class T>
    std::vector<Ref<T>> GetAllInChildren(bool inactiveToo = false) const {
        std::vector<Ref<T>> all;
        CollectInChildren(all, inactiveToo);
        return all;
    }
    const std::vector<std::unique_ptr<Component>>& Components() const { return _components; }

    // Calls the operation of that name on each component that offers one. False if none does.
    bool Send(std::string_view operation, const std::string& text = {});

    // The pose: local to the parent, and in the world.
    vec3 LocalPosition() const { return _position; }
    quat LocalRotation() const { return _rotation; }
    vec3 LocalScale() const { return _scale; }
    vec3 LocalEuler() const { return ToEuler(_rotation); }
    void SetLocalPosition(vec3 position);
    void SetLocalRotation(const quat& rotation);
    void SetLocalEuler(vec3 degrees) { SetLocalRotation(FromEuler(degrees)); }
    void SetLocalScale(vec3 scale);
    void SetLocalPose(vec3 position, const quat& rotation, vec3 scale);

    vec3 Position() const { return vec3(World()[3]); }
    quat Rotation() const;
    vec3 Euler() const { return ToEuler(Rotation()); }
    vec3 WorldScale() const;
    void SetPosition(vec3 position);
    void SetRotation(const quat& rotation);
    void SetEuler(vec3 degrees) { SetRotation(FromEuler(degrees)); }
    void SetPose(vec3 position, const quat& rotation);

    const mat4& World() const;
    vec3 ToWorld(vec3 point) const { return vec3(World() * vec4(point, 1)); }
    vec3 ToLocal(vec3 point) const;
    vec3 DirectionToWorld(vec3 direction) const { return Rotation() * direction; }
    vec3 Right() const { return DirectionToWorld({1, 0, 0}); }
    vec3 Up() const { return DirectionToWorld({0, 1, 0}); }
    // Changes whenever its pose in the world does; smoothing for drawing doesn't count.
    std::uint64_t PoseStamp() const { return _poseStamp; }

    // Its place in a user interface, if it has one.
    RectTransform* Rectangle() const { return _rectangle; }

private:
    friend class Component;
    friend class RectTransform;
    friend class Scene;
    friend class Smoothing;
    friend class TemplateReader;

    SceneObject() = default;

    void AddComponent(std::unique_ptr<Component> component, const ComponentType& type);
    std::unique_ptr<SceneObject> CopyTree(std::unordered_map<const void*, void*>& copies) const;
    std::unique_ptr<SceneObject> CopyWithFields() const;
    SceneObject& CopyTo(SceneObject* parent, bool active) const;
    void EnterScene();
    void Show();
    void CreateTree();
    void EnableTree();
    void HideTree();
    void LeaveTree();
    void PoseChanged();
    void InterfaceChanged() const;  // if it is part of one
    std::unique_ptr<SceneObject> TakeFromParent();
    template <class T>
    void CollectInChildren(std::vector<Ref<T>>& all, bool inactiveToo) const {
        if (!inactiveToo && !_active) return;
        for (const auto& component : _components)
            if (auto* found = dynamic_cast<T*>(component.get())) all.push_back(found);
        for (const auto& child : _children) child->CollectInChildren(all, inactiveToo);
    }

    std::string _name;
    std::string _tag;
    int _layer = 0;
    bool _active = true;
    bool _shown = false;    // in the scene, and it and all ancestors are active
    bool _inScene = false;  // not part of a template
    bool _leaving = false;
    std::uint64_t _number = 0;  // in order of creation
    std::size_t _place = 0;     // in the scene's list

    SceneObject* _parent = nullptr;
    std::vector<std::unique_ptr<SceneObject>> _children;
    std::vector<std::unique_ptr<Component>> _components;
    RectTransform* _rectangle = nullptr;

    vec3 _position{0};
    quat _rotation{1, 0, 0, 0};
    vec3 _scale{1};
    mutable mat4 _world{1};
    mutable bool _worldKnown = false;
    std::uint64_t _poseStamp = 0;
    static bool _stampsAreHeld;
    static std::uint64_t _interfaceStamp;
};

// Of an object that may be none.
template <class T>
Ref<T> ComponentOf(const Ref<SceneObject>& object) {
    return object ? object->Get<T>() : Ref<T>();
}

template <class T>
Ref<T> SceneObject::Find(std::string_view path) const {
    return ComponentOf<T>(Find(path));
}

template <class T>
Ref<T> Component::Get() const {
    return Object().Get<T>();
}
template <class T>
Ref<T> Component::GetInParents() const {
    return Object().GetInParents<T>();
}
template <class T>
Ref<T> Component::GetInChildren(bool inactiveToo) const {
    return Object().GetInChildren<T>(inactiveToo);
}
