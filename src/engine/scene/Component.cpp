/*
 * Keeps the table of component classes by name and passes the enabling, destroying and delayed
 * calls of one component on to `Scene` and `DelayedCalls`.
 */
#include "engine/scene/Component.h"

#include <map>

#include "engine/scene/DelayedCalls.h"
#include "engine/scene/Scene.h"

namespace {

std::map<std::string, ComponentType, std::less<>>& Types() {
    // Built on first use, since `Registered` fills it during static initialization, whose order
    // across .cpp files isn't fixed.
    static std::map<std::string, ComponentType, std::less<>> types;
    return types;
}

}  // namespace

const ComponentType* ComponentType::Find(std::string_view name) {
    auto found = Types().find(name);
    return found == Types().end() ? nullptr : &found->second;
}

// The first class under a name stays; a second changes nothing and gets false.
bool ComponentType::Register(const ComponentType& type) { return Types().emplace(type.name, type).second; }

Component::~Component() = default;

SceneObject& Component::Object() const {
    if (!_object) throw NoneError(typeid(SceneObject));
    return *_object;
}

void Component::SetEnabled(bool enabled) {
    if (_enabled == enabled) return;
    _enabled = enabled;
    // A hidden or not yet created component only remembers the flag.
    if (!_object || !_object->_shown || !_created) return;
    enabled ? Scene::Run(*this) : Scene::Stop(*this);
}

void Component::Destroy() {
    if (_object) Scene::DestroyLater(*this);
}

void Component::CallLater(Action<> action, double seconds, double repeat) {
    DelayedCalls::Add(*this, std::move(action), seconds, repeat);
}

void Component::CancelCall(const Action<>& action) { DelayedCalls::Cancel(*this, action); }

void Component::CancelCalls() { DelayedCalls::CancelAll(*this); }
