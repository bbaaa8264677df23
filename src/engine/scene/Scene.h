#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/SceneObject.h"

// All objects that are in play, and the order in which things happen to them within a frame.
class Scene {
public:
    // Looking up: active objects only, the first created first.
    static Ref<SceneObject> Find(std::string_view nameOrPath);  // "Lift" or "Canvas/Levels/InfoPanel"
    static Ref<SceneObject> FindOrCreate(const std::string& name);
    static Ref<SceneObject> FindWithTag(std::string_view tag);
    static std::vector<Ref<SceneObject>> FindAllWithTag(std::string_view tag, bool inactiveToo = false);
    template <class T>
    static Ref<T> FindComponent() {
        Ref<T> found;
        ForEach([&](SceneObject& object) {
            if (object.IsShown()) found = object.Get<T>();
            return !found;
        });
        return found;
    }
    template <class T>
    static std::vector<Ref<T>> FindComponents(bool inactiveToo = false) {
        std::vector<Ref<T>> all;
        ForEach([&](SceneObject& object) {
            if (!object.IsShown() && !inactiveToo) return true;
            for (Ref<T> found : object.GetAll<T>()) all.push_back(found);
            return true;
        });
        return all;
    }
    // In order of creation, until the visitor returns false.
    static void ForEach(const std::function<bool(SceneObject&)>& visit);
    static const std::vector<std::unique_ptr<SceneObject>>& Roots();

    // Puts the scene of that name (a template under "scenes/") in place of the present one at the end of the
    // frame.
    static void Load(const std::string& name);
    static void Keep(SceneObject& object);  // it survives the loading of another scene
    static void Clear();                    // destroys everything, at once

    // The steps of a frame; the engine calls them.
    static void StartPending();
    static void PhysicsStep();
    static void Frame();
    static void LateFrame();
    static void BeforeDraw();
    static void EndFrame();  // loading of scenes, destroys
    static void SetFocus(bool focused);
    static void SetPaused(bool paused);
    static void Quit();

    // Runs a callback at the engine's edge: an error is logged with the object's path, and the game goes on.
    template <class Call>
    static void Guard(const Component& component, Call call) {
        try {
            call();
        } catch (const std::exception& error) {
            ReportError(component, error.what());
        }
    }
    static void ReportError(const Component& component, const char* error);

private:
    friend class Component;
    friend class SceneObject;

    static void Enter(SceneObject& object);
    static void Leave(SceneObject& object);
    static void Run(Component& component);   // it was enabled
    static void Stop(Component& component);  // it was disabled
    static void DestroyLater(SceneObject& object);
    static void DestroyLater(Component& component);
    static void Bury(std::unique_ptr<SceneObject> object);  // kept until the end of the frame
    static void Bury(std::unique_ptr<Component> component);
    static SceneObject& Adopt(std::unique_ptr<SceneObject> root);
    static std::unique_ptr<SceneObject> TakeRoot(SceneObject& root);
    static std::vector<std::unique_ptr<SceneObject>>& MutableRoots();
};
