/*
 * Holds what is in play and drives it through a frame. Roots own their trees, while a flat list of
 * objects in order of entry serves the lookups. Run and Stop switch a component on and off: they
 * keep it in the call lists of the callbacks it hears, which the frame steps go through, and Run
 * queues it for its one OnStart. DestroyLater only queues; EndFrame does the work. What has left
 * stays in memory in the buried lists until EndFrame frees it, so that a callback may destroy even
 * its own object.
 */
#include "engine/scene/Scene.h"

#include <algorithm>
#include <cstdlib>
#include <map>

#include "engine/base/Log.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Standstill.h"
#include "engine/scene/Template.h"

namespace {

// Components that hear one callback, in the order in which they are called.
class CallList {
public:
    explicit CallList(Callback callback) : _callback(callback) {}

    void Add(Component& component, std::pair<int, std::uint64_t> order) {
        if (component.Type().Hears(_callback)) _components.emplace(order, &component);
    }
    void Remove(Component& component, std::pair<int, std::uint64_t> order) {
        if (component.Type().Hears(_callback)) _components.erase(order);
    }
    // Those that run when it begins and still run when their turn comes.
    template <class Call>
    void ForEach(Call call) {
        // Goes over a copy, as a callback may switch components on or off and so change the map.
        // The plain pointers hold because destroyed components stay buried until EndFrame.
        std::vector<Component*> now;
        now.reserve(_components.size());
        for (auto& [order, component] : _components) now.push_back(component);
        for (Component* component : now)
            if (component->IsRunning() && !Standstill::Holds(*component))
                Scene::Guard(*component, [&] { call(*component); });
    }

private:
    Callback _callback;
    // Sorted by frameOrder, then by number: (0, 7) comes before (0, 9), and both before (1, 3).
    // Remove looks for the same key that Add used, so neither part may change while the component
    // runs.
    std::map<std::pair<int, std::uint64_t>, Component*> _components;
};

CallList physicsList(Callback::PhysicsStep);
CallList frameList(Callback::Frame);
CallList lateList(Callback::LateFrame);
CallList drawList(Callback::BeforeDraw);
CallList* const lists[] = {&physicsList, &frameList, &lateList, &drawList};

std::vector<std::unique_ptr<SceneObject>> roots;
std::vector<SceneObject*> objects;  // all in the scene, in order of creation; gaps where one has left
int gaps = 0;
std::vector<Ref<Component>> pendingStarts;
std::vector<Ref<SceneObject>> leavingObjects;
std::vector<Ref<Component>> leavingComponents;
// Memory of what was destroyed, kept until the end of the frame for whoever is still inside a call of it.
std::vector<std::unique_ptr<SceneObject>> buriedObjects;
std::vector<std::unique_ptr<Component>> buriedComponents;
// Filled by Keep and emptied by Clear alone, so it holds for later loads too.
std::vector<Ref<SceneObject>> kept;
std::string nextScene;
bool sceneIsWanted = false;

}  // namespace

// --- Looking up ---

void Scene::ForEach(const std::function<bool(SceneObject&)>& visit) {
    // By index, since a visitor may create objects and make the list grow; those are visited too.
    for (std::size_t i = 0; i < objects.size(); ++i)
        if (objects[i] && !visit(*objects[i])) return;
}

Ref<SceneObject> Scene::Find(std::string_view nameOrPath) {
    std::size_t slash = nameOrPath.rfind('/');
    std::string_view name = slash == std::string_view::npos ? nameOrPath : nameOrPath.substr(slash + 1);
    auto fits = [&](const SceneObject& object) {
        std::string_view rest = nameOrPath.substr(0, slash == std::string_view::npos ? 0 : slash);
        const SceneObject* parent = object.Parent();
        // From the nearest parent upwards: for "Canvas/Levels/InfoPanel" the parent must be Levels
        // and its parent Canvas.
        while (!rest.empty()) {
            std::size_t cut = rest.rfind('/');
            std::string_view wanted = cut == std::string_view::npos ? rest : rest.substr(cut + 1);
            if (wanted.empty()) return parent == nullptr;  // "/Root/Child"
            if (!parent || parent->Name() != wanted) return false;
            parent = parent->Parent();
            rest = cut == std::string_view::npos ? std::string_view() : rest.substr(0, cut);
        }
        return true;
    };
    Ref<SceneObject> found;
    ForEach([&](SceneObject& object) {
        if (object.IsShown() && object.Name() == name && fits(object)) found = &object;
        return !found;
    });
    return found;
}

Ref<SceneObject> Scene::FindOrCreate(const std::string& name) {
    Ref<SceneObject> found = Find(name);
    return found ? found : Ref<SceneObject>(SceneObject::Create(name));
}

Ref<SceneObject> Scene::FindWithTag(std::string_view tag) {
    Ref<SceneObject> found;
    ForEach([&](SceneObject& object) {
        if (object.IsShown() && object.HasTag(tag)) found = &object;
        return !found;
    });
    return found;
}

std::vector<Ref<SceneObject>> Scene::FindAllWithTag(std::string_view tag, bool inactiveToo) {
    std::vector<Ref<SceneObject>> all;
    ForEach([&](SceneObject& object) {
        if ((object.IsShown() || inactiveToo) && object.HasTag(tag)) all.push_back(&object);
        return true;
    });
    return all;
}

const std::vector<std::unique_ptr<SceneObject>>& Scene::Roots() { return roots; }

std::vector<std::unique_ptr<SceneObject>>& Scene::MutableRoots() { return roots; }

// --- Coming and going ---

SceneObject& Scene::Adopt(std::unique_ptr<SceneObject> root) {
    // When the process ends, objects go first: what they lean on is kept in many places.
    [[maybe_unused]] static const int isAsked = std::atexit([] {
        // Exit handlers and destructors of statics run in reverse order, so this comes before the
        // end of whatever static was complete when the first root arrived.
        roots.clear();
        buriedComponents.clear();
        buriedObjects.clear();
    });
    roots.push_back(std::move(root));
    return *roots.back();
}

std::unique_ptr<SceneObject> Scene::TakeRoot(SceneObject& root) {
    auto found =
        std::find_if(roots.begin(), roots.end(), [&](const auto& object) { return object.get() == &root; });
    // A tree that was never adopted isn't here, such as a copy still held by its maker.
    if (found == roots.end()) return nullptr;
    std::unique_ptr<SceneObject> taken = std::move(*found);
    roots.erase(found);
    return taken;
}

void Scene::Enter(SceneObject& object) {
    object._place = objects.size();
    objects.push_back(&object);
}

void Scene::Leave(SceneObject& object) {
    // Leaves a gap instead of closing up, so that a ForEach under way passes nobody over and every
    // other _place stays right.
    objects[object._place] = nullptr;
    ++gaps;
}

void Scene::Run(Component& component) {
    if (component._running) return;
    // Set before OnEnable, which may switch the component off again; the last line then doesn't
    // queue it.
    component._running = true;
    component._object->InterfaceChanged();
    std::pair order(component._type->frameOrder, component._number);
    for (CallList* list : lists) list->Add(component, order);
    Guard(component, [&] { component.OnEnable(); });
    if (component._running && !component._started) pendingStarts.push_back(&component);
}

void Scene::Stop(Component& component) {
    if (!component._running) return;
    component._running = false;
    component._object->InterfaceChanged();
    std::pair order(component._type->frameOrder, component._number);
    for (CallList* list : lists) list->Remove(component, order);
    Guard(component, [&] { component.OnDisable(); });
}

void Scene::DestroyLater(SceneObject& object) {
    // It stays shown until EndFrame, but Show refuses it from now on and a second Destroy returns
    // false.
    object._leaving = true;
    leavingObjects.push_back(&object);
}

void Scene::DestroyLater(Component& component) { leavingComponents.push_back(&component); }

void Scene::Bury(std::unique_ptr<SceneObject> object) {
    if (object) buriedObjects.push_back(std::move(object));
}

void Scene::Bury(std::unique_ptr<Component> component) { buriedComponents.push_back(std::move(component)); }

void Scene::Load(const std::string& name) {
    nextScene = name;
    sceneIsWanted = true;
}

void Scene::Keep(SceneObject& object) { kept.push_back(&object); }

void Scene::Clear() {
    while (!roots.empty()) roots.back()->DestroyNow();
    // Keep doesn't protect from Clear. EndFrame then frees the buried memory, so this must not be
    // called from inside a component's callback.
    kept.clear();
    EndFrame();
}

// --- The frame ---

void Scene::StartPending() {
    std::vector<Ref<Component>> held;
    // An OnStart may switch on more components; they start in this same call. Those held by
    // Standstill are set aside, for if they were put back at once the loop would never end.
    while (!pendingStarts.empty()) {
        auto starting = std::move(pendingStarts);
        pendingStarts.clear();
        for (const Ref<Component>& component : starting) {
            // One that was stopped before its start is dropped here; Run queues it again when it
            // is next enabled.
            if (!component || component->_started || !component->_running) continue;
            if (Standstill::Holds(*component)) {
                held.push_back(component);
                continue;
            }
            component->_started = true;
            Guard(*component, [&] { component->OnStart(); });
        }
    }
    pendingStarts = std::move(held);
}

void Scene::PhysicsStep() {
    physicsList.ForEach([](Component& component) { component.OnPhysicsStep(); });
}

void Scene::Frame() {
    frameList.ForEach([](Component& component) { component.OnFrame(); });
    StartPending();
}

void Scene::LateFrame() {
    lateList.ForEach([](Component& component) { component.OnLateFrame(); });
}

void Scene::BeforeDraw() {
    drawList.ForEach([](Component& component) { component.OnBeforeDraw(); });
}

static void OpenNextScene() {
    std::string name = std::exchange(nextScene, {});
    std::vector<Ref<SceneObject>> old;
    // Refs, as destroying one root may take others along.
    for (const auto& root : roots) old.push_back(root.get());
    // Only roots are compared, so keeping a child doesn't save it from going with its root.
    for (const Ref<SceneObject>& root : old)
        if (root && std::find(kept.begin(), kept.end(), root) == kept.end()) root->DestroyNow();
    // The old scene is gone by now, also when the name turns out to be wrong.
    if (Ref<Template> scene = Resources::Load<Template>("scenes/" + name)) {
        scene->Create();
    } else {
        Log::Error("there is no scene \"" + name + "\"");
    }
}

void Scene::EndFrame() {
    // Reset beforehand, so a Load called while the scene opens counts for the next EndFrame.
    if (std::exchange(sceneIsWanted, false)) OpenNextScene();
    // OnDisable and OnDestroy may ask for more to be destroyed, so it goes on until both lists
    // stay empty.
    while (!leavingObjects.empty() || !leavingComponents.empty()) {
        for (const Ref<SceneObject>& object : std::exchange(leavingObjects, {}))
            if (object) object->DestroyNow();
        for (const Ref<Component>& component : std::exchange(leavingComponents, {})) {
            if (!component) continue;
            Component& leaving = *component;
            Stop(leaving);
            if (leaving._created) Guard(leaving, [&] { leaving.OnDestroy(); });
            Routines::StopAll(leaving);
            leaving.Unlink();
            // Looked up only after the callbacks, which may have added components and moved the
            // places.
            auto& components = leaving._object->_components;
            auto found = std::find_if(components.begin(), components.end(),
                                      [&](const auto& other) { return other.get() == &leaving; });
            Bury(std::move(*found));
            components.erase(found);
        }
    }
    buriedComponents.clear();
    std::exchange(buriedObjects, {}).clear();
    // Closes up once there are 65 gaps or more. The indexes shift, so Leave needs each _place
    // written anew.
    if (gaps > 64) {
        std::erase(objects, nullptr);
        for (std::size_t i = 0; i < objects.size(); ++i) objects[i]->_place = i;
        gaps = 0;
    }
}

// --- Messages to all ---

namespace {

template <class Call>
void TellAll(Callback callback, Call call) {
    // These callbacks have no call list: they come in order of the objects, without regard to
    // frameOrder or Standstill.
    for (const Ref<Component>& component : Scene::FindComponents<Component>())
        if (component && component->IsRunning() && component->Type().Hears(callback))
            Scene::Guard(*component, [&] { call(*component); });
}

}  // namespace

void Scene::SetFocus(bool focused) {
    TellAll(Callback::Focus, [=](Component& component) { component.OnFocus(focused); });
}

void Scene::SetPaused(bool paused) {
    TellAll(Callback::Pause, [=](Component& component) { component.OnPause(paused); });
}

void Scene::Quit() {
    TellAll(Callback::Quit, [](Component& component) { component.OnQuit(); });
}

void Scene::ReportError(const Component& component, const char* error) {
    std::string place = component.HasObject() ? component.Object().Path() : "(no object)";
    Log::Error(place + " (" + component.Type().name + "): " + error);
}
