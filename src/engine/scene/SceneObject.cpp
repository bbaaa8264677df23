/*
 * Builds the tree of objects and takes each one through its life. An object is made by Create or
 * by copying, enters the scene with its subtree, and is shown when it and its parents are active;
 * showing sends OnCreate and then OnEnable, hiding sends OnDisable, leaving sends OnDestroy.
 * Callbacks can change the tree in the middle of such a walk, so these loops check sizes and flags
 * again as they go. Pose changes mark the world matrices of the subtree as stale, and World works
 * them out when asked. Stamps rise with changes of pose, layer and interface, for others to
 * compare.
 */
#include "engine/scene/SceneObject.h"

#include <algorithm>

#include "engine/scene/DelayedCalls.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Scene.h"

namespace {

// One count for objects and components, so no two share a number and the later one is higher.
std::uint64_t lastNumber = 0;
std::uint64_t lastStamp = 0;

// Holds for rotations of length 1 only.
quat Inverse(const quat& rotation) { return glm::conjugate(rotation); }

// Takes the step for every child. When some move or leave meanwhile it begins again, so that nobody is passed
// over; whoever is done already doesn't mind.
template <class Step>
void ForEachChild(const std::vector<std::unique_ptr<SceneObject>>& children, const bool& goesOn, Step step) {
    // With A, B, C, say the step for B removes A. B now sits at 0 and C at 1, so the walk starts
    // over and C isn't missed. This needs steps that may be repeated: CreateTree skips what is
    // created, Run what is running.
    for (std::size_t i = 0; i < children.size() && goesOn;) {
        const SceneObject* child = children[i].get();
        step(*children[i]);
        bool hasStayed = i < children.size() && children[i].get() == child;
        i = hasStayed ? i + 1 : 0;
    }
}

}  // namespace

bool SceneObject::_stampsAreHeld = false;
std::uint64_t SceneObject::_interfaceStamp = 0;

SceneObject::~SceneObject() = default;

SceneObject& SceneObject::Create(std::string name, SceneObject* parent) {
    std::unique_ptr<SceneObject> object(new SceneObject);
    object->_name = std::move(name);
    SceneObject& created = *object;
    if (parent) {
        created._parent = parent;
        parent->_children.push_back(std::move(object));
    } else {
        Scene::Adopt(std::move(object));
    }
    // Below a parent outside the scene, the new object stays outside until that tree enters.
    if (!parent || parent->_inScene) created.EnterScene();
    return created;
}

// --- Copying ---

std::unique_ptr<SceneObject> SceneObject::CopyTree(std::unordered_map<const void*, void*>& copies) const {
    std::unique_ptr<SceneObject> copy(new SceneObject);
    copy->_name = _name;
    copy->_tag = _tag;
    copy->_layer = _layer;
    copy->_active = _active;
    copy->_position = _position;
    copy->_rotation = _rotation;
    copy->_scale = _scale;
    // Maps each original to its copy, so that CopyWithFields can turn links within the tree
    // towards the copies.
    copies[this] = copy.get();
    for (const auto& component : _components) {
        if (!component->_type->create) continue;
        auto twin = component->_type->create();
        twin->_object = copy.get();
        twin->_type = component->_type;
        twin->_enabled = component->_enabled;
        // dynamic_cast to void gives the start of the whole object, the same key from whichever
        // base the pointer came.
        copies[dynamic_cast<const void*>(component.get())] = dynamic_cast<void*>(twin.get());
        copy->_components.push_back(std::move(twin));
    }
    for (const auto& child : _children) {
        if (child->_leaving) continue;
        auto childCopy = child->CopyTree(copies);
        childCopy->_parent = copy.get();
        copy->_children.push_back(std::move(childCopy));
    }
    return copy;
}

std::unique_ptr<SceneObject> SceneObject::CopyWithFields() const {
    CopyMap copies;
    std::unique_ptr<SceneObject> tree = CopyTree(copies);
    // Fields come once all copies exist, so that links between them can be led over.
    auto copyFields = [&](auto& self, const SceneObject& from, SceneObject& to) -> void {
        std::size_t made = 0;
        for (const auto& component : from._components) {
            // Must leave out the same components as CopyTree, or `made` would point to the wrong
            // twin: if the second of three has no create, the third one's twin is at 1.
            if (!component->_type->create) continue;
            Fields source, target;
            component->Describe(source);
            to._components[made++]->Describe(target);
            source.CopyTo(target, copies);
        }
        std::size_t child = 0;
        for (const auto& original : from._children)
            if (!original->_leaving) self(self, *original, *to._children[child++]);
    };
    copyFields(copyFields, *this, *tree);
    return tree;
}

SceneObject& SceneObject::CopyTo(SceneObject* parent, bool active) const {
    std::unique_ptr<SceneObject> tree = CopyWithFields();
    SceneObject& copy = *tree;
    // Set before EnterScene, so that no callback runs on the copy until it is made active.
    if (!active) copy._active = false;
    if (parent) {
        copy._parent = parent;
        parent->_children.push_back(std::move(tree));
    } else {
        Scene::Adopt(std::move(tree));
    }
    if (!parent || parent->_inScene) copy.EnterScene();
    return copy;
}

SceneObject& SceneObject::Copy(SceneObject* parent) const { return CopyTo(parent, _active); }

SceneObject& SceneObject::CopyInactive(SceneObject* parent) const { return CopyTo(parent, false); }

// --- Showing and hiding ---

void SceneObject::EnterScene() {
    auto enter = [](auto& self, SceneObject& object) -> void {
        object._inScene = true;
        object._number = ++lastNumber;
        // Numbers are given anew on entering, parents before children, and the call lists order by
        // them. The whole tree enters before Show makes the first call.
        for (const auto& component : object._components) component->_number = ++lastNumber;
        Scene::Enter(object);
        for (const auto& child : object._children) self(self, *child);
    };
    enter(enter, *this);
    PoseChanged();
    if (!_parent || _parent->_shown) Show();
}

void SceneObject::Show() {
    if (!_active || _leaving) return;
    // Two walks, so that in OnEnable a component can count on the OnCreate of the others shown
    // with it.
    CreateTree();
    EnableTree();
}

void SceneObject::CreateTree() {
    if (!_active || _leaving) return;
    // Set before the callbacks: a component added by one is then created by AddComponent at once,
    // and a callback that hides the object ends the loop.
    _shown = true;
    for (std::size_t i = 0; i < _components.size() && _shown; ++i) {
        Component& component = *_components[i];
        if (component._created) continue;
        component._created = true;
        Scene::Guard(component, [&] { component.OnCreate(); });
    }
    ForEachChild(_children, _shown, [](SceneObject& child) { child.CreateTree(); });
}

void SceneObject::EnableTree() {
    if (!_shown) return;
    for (std::size_t i = 0; i < _components.size() && _shown; ++i)
        if (_components[i]->_enabled && _components[i]->_created) Scene::Run(*_components[i]);
    ForEachChild(_children, _shown, [](SceneObject& child) { child.EnableTree(); });
}

void SceneObject::HideTree() {
    if (!_shown) return;
    // Backwards, and with the index checked, as an OnDisable may remove children: if four shrink
    // to two while 3 is treated, 2 is skipped and 1 comes next.
    for (std::size_t i = _children.size(); i-- > 0;)
        if (i < _children.size()) _children[i]->HideTree();
    for (std::size_t i = _components.size(); i-- > 0;) {
        if (i >= _components.size()) continue;
        Scene::Stop(*_components[i]);
        // Scene::Stop leaves routines running; hiding ends them.
        Routines::StopAll(*_components[i]);
    }
    _shown = false;
    // What its components have switched on while they stopped is hidden with it.
    for (std::size_t i = _children.size(); i-- > 0;)
        if (i < _children.size()) _children[i]->HideTree();
}

void SceneObject::SetActive(bool active) {
    if (_active == active) return;
    _active = active;
    // Outside the scene only the wish is noted; EnterScene acts on it.
    if (!_inScene) return;
    if (!active) {
        // The children keep their own _active, so showing the object again brings back just those
        // that were on.
        HideTree();
    } else if (!_parent || _parent->_shown) {
        Show();
    }
}

// --- Leaving ---

bool SceneObject::Destroy() {
    if (_leaving) return false;
    Scene::DestroyLater(*this);
    return true;
}

void SceneObject::DestroyAfter(double seconds) {
    DelayedCalls::Add(*this, Action<>(this, [this] { Destroy(); }), seconds);
}

void SceneObject::DestroyNow() {
    // An object outside the scene goes without callbacks.
    if (!_inScene) {
        Scene::Bury(TakeFromParent());
        return;
    }
    // Keeps a callback from showing it again while it goes.
    _leaving = true;
    // The whole tree hears OnDisable before LeaveTree sends the first OnDestroy.
    HideTree();
    LeaveTree();
    Scene::Bury(TakeFromParent());
}

void SceneObject::LeaveTree() {
    for (std::size_t i = _children.size(); i-- > 0;)
        if (i < _children.size()) _children[i]->LeaveTree();
    for (std::size_t i = _components.size(); i-- > 0;) {
        if (i >= _components.size()) continue;
        Component& component = *_components[i];
        if (component._created) Scene::Guard(component, [&] { component.OnDestroy(); });
        Routines::StopAll(component);
        component.Unlink();
    }
    _inScene = false;
    Scene::Leave(*this);
    Unlink();
}

std::unique_ptr<SceneObject> SceneObject::TakeFromParent() {
    if (!_parent) return Scene::TakeRoot(*this);
    auto& siblings = _parent->_children;
    auto found = std::find_if(siblings.begin(), siblings.end(),
                              [&](const auto& child) { return child.get() == this; });
    if (found == siblings.end()) return nullptr;
    // The caller now owns the object and has to put it somewhere: SetParent in another list,
    // DestroyNow among the buried.
    std::unique_ptr<SceneObject> taken = std::move(*found);
    siblings.erase(found);
    _parent = nullptr;
    return taken;
}

// --- The tree ---

void SceneObject::SetParent(SceneObject* parent, bool keepWorldPose) {
    // IsInside counts the object itself, so neither it nor a descendant can become its parent; a
    // loop in the tree would have no end.
    if (parent == _parent || (parent && parent->IsInside(*this))) return;
    // Called twice: here it climbs the old parents, below the new ones.
    InterfaceChanged();
    vec3 position = Position();
    quat rotation = Rotation();
    vec3 worldScale = WorldScale();

    std::unique_ptr<SceneObject> self = TakeFromParent();
    if (!self) return;
    if (parent) {
        _parent = parent;
        parent->_children.push_back(std::move(self));
    } else {
        Scene::Adopt(std::move(self));
    }
    if (keepWorldPose) {
        vec3 parentScale = parent ? parent->WorldScale() : vec3(1);
        // World 6 below a parent of 2 gives 3. Below a scale of 0 nothing can be divided, so the
        // world value is taken as it is.
        auto share = [](float own, float outer) { return outer == 0 ? own : own / outer; };
        _scale = {share(worldScale.x, parentScale.x), share(worldScale.y, parentScale.y),
                  share(worldScale.z, parentScale.z)};
        _rotation = parent ? Inverse(parent->Rotation()) * rotation : rotation;
        _position = parent ? parent->ToLocal(position) : position;
    }
    PoseChanged();
    InterfaceChanged();

    // Callbacks come last, when the tree and the pose are settled.
    bool shouldShow = _active && !_leaving && (!parent || parent->_shown);
    if (_shown && !shouldShow) HideTree();
    if (!_shown && shouldShow && _inScene) Show();
}

int SceneObject::SiblingIndex() const {
    const auto& siblings = _parent ? _parent->_children : Scene::Roots();
    auto found = std::find_if(siblings.begin(), siblings.end(),
                              [&](const auto& child) { return child.get() == this; });
    return static_cast<int>(found - siblings.begin());
}

void SceneObject::SetSiblingIndex(int index) {
    auto& siblings = _parent ? _parent->_children : Scene::MutableRoots();
    int from = SiblingIndex();
    int to = std::clamp(index, 0, static_cast<int>(siblings.size()) - 1);
    if (from < to) {
        // A B C D, from 0 to 2, becomes B C A D.
        std::rotate(siblings.begin() + from, siblings.begin() + from + 1, siblings.begin() + to + 1);
    } else if (to < from) {
        // A B C D, from 3 to 1, becomes A D B C.
        std::rotate(siblings.begin() + to, siblings.begin() + from, siblings.begin() + from + 1);
    }
    if (from == to) return;
    _poseStamp = ++lastStamp;
    InterfaceChanged();
}

void SceneObject::InterfaceChanged() const {
    // The nearest object with a rectangle decides, this one included; without one the stamp stays.
    for (const SceneObject* object = this; object; object = object->_parent) {
        if (!object->_rectangle) continue;
        ++_interfaceStamp;
        return;
    }
}

bool SceneObject::IsInside(const SceneObject& ancestor) const {
    for (const SceneObject* object = this; object; object = object->_parent)
        if (object == &ancestor) return true;
    return false;
}

Ref<SceneObject> SceneObject::Find(std::string_view path) const {
    const SceneObject* object = this;
    // Only the first child of a name is followed, shown or not. An empty path gives the object
    // itself, and ".." on a root gives an empty Ref.
    while (object && !path.empty()) {
        std::size_t slash = path.find('/');
        std::string_view name = path.substr(0, slash);
        path = slash == std::string_view::npos ? std::string_view() : path.substr(slash + 1);
        if (name == "." || name.empty()) continue;
        if (name == "..") {
            object = object->_parent;
            continue;
        }
        auto found = std::find_if(object->_children.begin(), object->_children.end(),
                                  [&](const auto& child) { return child->_name == name; });
        object = found == object->_children.end() ? nullptr : found->get();
    }
    return const_cast<SceneObject*>(object);
}

std::string SceneObject::Path() const { return _parent ? _parent->Path() + "/" + _name : _name; }

void SceneObject::SetLayer(int layer) {
    if (_layer == layer) return;
    _layer = layer;
    _poseStamp = ++lastStamp;  // colliders look again
}

void SceneObject::SetLayerOfTree(int layer) {
    SetLayer(layer);
    for (const auto& child : _children) child->SetLayerOfTree(layer);
}

// --- Components ---

void SceneObject::AddComponent(std::unique_ptr<Component> component, const ComponentType& type) {
    Component& added = *component;
    added._object = this;
    added._type = &type;
    added._number = ++lastNumber;
    _components.push_back(std::move(component));
    // On a hidden object OnCreate waits for CreateTree.
    if (!_shown) return;
    added._created = true;
    Scene::Guard(added, [&] { added.OnCreate(); });
    // OnCreate may have hidden the object or disabled the component, so both are asked afterwards.
    if (_shown && added._enabled) Scene::Run(added);
}

Component& SceneObject::Add(const ComponentType& type) {
    auto component = type.create();
    Component& added = *component;
    AddComponent(std::move(component), type);
    return added;
}

bool SceneObject::Send(std::string_view operation, const std::string& text) {
    bool heard = false;
    // Every component that has the operation gets it, and one that throws still counts as having
    // heard.
    for (std::size_t i = 0; i < _components.size(); ++i) {
        Fields fields;
        Component& component = *_components[i];
        component.Describe(fields);
        if (const auto* call = fields.FindOperation(operation)) {
            heard = true;
            Scene::Guard(component, [&] { (*call)(text); });
        }
    }
    return heard;
}

// --- Pose ---

void SceneObject::PoseChanged() {
    _worldKnown = false;
    // While stamps are held, the matrices go stale all the same; only the change isn't announced.
    if (!_stampsAreHeld) _poseStamp = ++lastStamp;
    for (const auto& child : _children) child->PoseChanged();
}

void SceneObject::SetLocalPosition(vec3 position) {
    if (position == _position) return;
    _position = position;
    PoseChanged();
}

void SceneObject::SetLocalRotation(const quat& rotation) {
    if (rotation == _rotation) return;
    _rotation = rotation;
    PoseChanged();
}

void SceneObject::SetLocalScale(vec3 scale) {
    if (scale == _scale) return;
    _scale = scale;
    PoseChanged();
}

void SceneObject::SetLocalPose(vec3 position, const quat& rotation, vec3 scale) {
    // One walk down the tree for all three values, and none if nothing changed.
    if (position == _position && rotation == _rotation && scale == _scale) return;
    _position = position;
    _rotation = rotation;
    _scale = scale;
    PoseChanged();
}

const mat4& SceneObject::World() const {
    if (!_worldKnown) {
        mat4 local = glm::mat4_cast(_rotation);
        // Scaling the columns is the same as rotation times scale; with the position in the last
        // column, a point is scaled, then turned, then moved.
        local[0] *= _scale.x;
        local[1] *= _scale.y;
        local[2] *= _scale.z;
        local[3] = vec4(_position, 1);
        _world = _parent ? _parent->World() * local : local;
        _worldKnown = true;
    }
    return _world;
}

quat SceneObject::Rotation() const { return _parent ? _parent->Rotation() * _rotation : _rotation; }

vec3 SceneObject::WorldScale() const { return _parent ? _parent->WorldScale() * _scale : _scale; }

void SceneObject::SetPosition(vec3 position) {
    SetLocalPosition(_parent ? _parent->ToLocal(position) : position);
}

void SceneObject::SetRotation(const quat& rotation) {
    // World is parent times own, so the parent's inverse goes on the left.
    SetLocalRotation(_parent ? Inverse(_parent->Rotation()) * rotation : rotation);
}

void SceneObject::SetPose(vec3 position, const quat& rotation) {
    _position = _parent ? _parent->ToLocal(position) : position;
    _rotation = _parent ? Inverse(_parent->Rotation()) * rotation : rotation;
    // Not compared with the old pose, so each call counts as a change.
    PoseChanged();
}

// The 1 makes it a point, moved by the position as well; a direction would need 0. The matrix is
// inverted on every call.
vec3 SceneObject::ToLocal(vec3 point) const { return vec3(glm::inverse(World()) * vec4(point, 1)); }
