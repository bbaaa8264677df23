#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>

#include "engine/base/Action.h"
#include "engine/base/Ref.h"
#include "engine/scene/Routine.h"

class Collider;
class Component;
class Fields;
class SceneObject;
struct Contact;
struct PointerEvent;

// Which callbacks a class defines. Only those are ever called, so an idle component costs nothing.
enum class Callback : std::uint32_t {
    Frame = 1 << 0,
    LateFrame = 1 << 1,
    PhysicsStep = 1 << 2,
    BeforeDraw = 1 << 3,
    TriggerEnter = 1 << 4,
    TriggerStay = 1 << 5,
    TriggerExit = 1 << 6,
    ContactBegin = 1 << 7,
    ContactStay = 1 << 8,
    ContactEnd = 1 << 9,
    PointerDown = 1 << 10,
    PointerUp = 1 << 11,
    PointerClick = 1 << 12,
    DragBegin = 1 << 13,
    Drag = 1 << 14,
    DragEnd = 1 << 15,
    Scroll = 1 << 16,
    Focus = 1 << 17,
    Pause = 1 << 18,
    Quit = 1 << 19,
};

// What the engine knows of a class of components.
struct ComponentType {
    std::string name;
    std::unique_ptr<Component> (*create)();  // none for classes that can't be made by name
    std::uint32_t callbacks;
    int frameOrder;  // lower ones get their frame and physics callbacks first

    bool Hears(Callback callback) const { return callbacks & static_cast<std::uint32_t>(callback); }
    // Those that templates name; none if there is no such class.
    static const ComponentType* Find(std::string_view name);
    static bool Register(const ComponentType& type);  // false if another class has this name
};

template <class T>
const ComponentType& ComponentTypeOf();

// Behaviour and data of a scene object. Derived classes override the callbacks that they need, publicly, and
// list their data in `Describe`.
class Component : public Linkable {
public:
    static constexpr int FrameOrder = 0;

    ~Component() override;

    // The object it sits on. A component may also be made bare, without one.
    SceneObject& Object() const;
    bool HasObject() const { return _object != nullptr; }
    const ComponentType& Type() const { return *_type; }

    bool Enabled() const { return _enabled; }
    void SetEnabled(bool enabled);
    bool IsRunning() const { return _running; }  // enabled, and its object is shown

    // On the same object, its ancestors (itself first), or its descendants (itself first, depth first).
    template <class T>
    Ref<T> Get() const;
    template <class T>
    Ref<T> GetInParents() const;
    template <class T>
    Ref<T> GetInChildren(bool inactiveToo = false) const;

    void Destroy();  // at the end of the frame

    RoutineHandle StartRoutine(Routine routine) { return Routines::Start(*this, std::move(routine)); }
    void StopRoutines() { Routines::StopAll(*this); }

    // A call after a span of scaled time, again every `repeat` seconds if that is above 0. It survives the
    // switching off of the object and ends with the component.
    void CallLater(Action<> action, double seconds, double repeat = 0);
    void CancelCall(const Action<>& action);
    void CancelCalls();

    virtual void Describe(Fields&) {}

    // Each time that it is shown: `OnEnable`. The first time, `OnCreate` comes before, for the whole subtree,
    // and `OnStart` later, before its first frame: by then everything else is there.
    virtual void OnCreate() {}
    virtual void OnEnable() {}
    virtual void OnStart() {}
    virtual void OnDisable() {}
    virtual void OnDestroy() {}

    // While it runs, in this order.
    virtual void OnPhysicsStep() {}  // as often as steps are due: in some frames not at all
    virtual void OnFrame() {}
    virtual void OnLateFrame() {}   // everything has had its `OnFrame`
    virtual void OnBeforeDraw() {}  // only in frames that are drawn; nothing that the game rests on

    virtual void OnTriggerEnter(Collider&) {}
    virtual void OnTriggerStay(Collider&) {}
    virtual void OnTriggerExit(Collider&) {}
    virtual void OnContactBegin(const Contact&) {}
    virtual void OnContactStay(const Contact&) {}
    virtual void OnContactEnd(const Contact&) {}

    virtual void OnPointerDown(PointerEvent&) {}
    virtual void OnPointerUp(PointerEvent&) {}
    virtual void OnPointerClick(PointerEvent&) {}
    virtual void OnDragBegin(PointerEvent&) {}
    virtual void OnDrag(PointerEvent&) {}
    virtual void OnDragEnd(PointerEvent&) {}
    virtual void OnScroll(PointerEvent&) {}

    virtual void OnFocus(bool /*focused*/) {}
    virtual void OnPause(bool /*paused*/) {}
    virtual void OnQuit() {}

private:
    friend class Scene;
    friend class SceneObject;

    SceneObject* _object = nullptr;
    const ComponentType* _type = nullptr;
    std::uint64_t _number = 0;  // in order of creation
    bool _enabled = true;
    bool _created = false;
    bool _running = false;
    bool _started = false;
};

// The name of a class, without its namespace.
template <class T>
constexpr std::string_view TypeName() {
    std::string_view text = __PRETTY_FUNCTION__;  // "... [with T = ui::Button; ..."
    text.remove_prefix(text.find("T = ") + 4);
    text = text.substr(0, text.find_first_of(";]"));
    return text.substr(text.rfind(':') + 1);
}

// Makes a class known under its name. One line in its own .cpp:
//   template struct Registered<ElevatorBehaviour>;
template <class T>
struct Registered {
    static const bool IsKnown;
};

template <class T>
constexpr std::uint32_t CallbacksOf() {
    std::uint32_t callbacks = 0;
    auto add = [&](bool overridden, Callback callback) {
        if (overridden) callbacks |= static_cast<std::uint32_t>(callback);
    };
    using C = Component;
    add(!std::is_same_v<decltype(&T::OnFrame), decltype(&C::OnFrame)>, Callback::Frame);
    add(!std::is_same_v<decltype(&T::OnLateFrame), decltype(&C::OnLateFrame)>, Callback::LateFrame);
    add(!std::is_same_v<decltype(&T::OnPhysicsStep), decltype(&C::OnPhysicsStep)>, Callback::PhysicsStep);
    add(!std::is_same_v<decltype(&T::OnBeforeDraw), decltype(&C::OnBeforeDraw)>, Callback::BeforeDraw);
    add(!std::is_same_v<decltype(&T::OnTriggerEnter), decltype(&C::OnTriggerEnter)>, Callback::TriggerEnter);
    add(!std::is_same_v<decltype(&T::OnTriggerStay), decltype(&C::OnTriggerStay)>, Callback::TriggerStay);
    add(!std::is_same_v<decltype(&T::OnTriggerExit), decltype(&C::OnTriggerExit)>, Callback::TriggerExit);
    add(!std::is_same_v<decltype(&T::OnContactBegin), decltype(&C::OnContactBegin)>, Callback::ContactBegin);
    add(!std::is_same_v<decltype(&T::OnContactStay), decltype(&C::OnContactStay)>, Callback::ContactStay);
    add(!std::is_same_v<decltype(&T::OnContactEnd), decltype(&C::OnContactEnd)>, Callback::ContactEnd);
    add(!std::is_same_v<decltype(&T::OnPointerDown), decltype(&C::OnPointerDown)>, Callback::PointerDown);
    add(!std::is_same_v<decltype(&T::OnPointerUp), decltype(&C::OnPointerUp)>, Callback::PointerUp);
    add(!std::is_same_v<decltype(&T::OnPointerClick), decltype(&C::OnPointerClick)>, Callback::PointerClick);
    add(!std::is_same_v<decltype(&T::OnDragBegin), decltype(&C::OnDragBegin)>, Callback::DragBegin);
    add(!std::is_same_v<decltype(&T::OnDrag), decltype(&C::OnDrag)>, Callback::Drag);
    add(!std::is_same_v<decltype(&T::OnDragEnd), decltype(&C::OnDragEnd)>, Callback::DragEnd);
    add(!std::is_same_v<decltype(&T::OnScroll), decltype(&C::OnScroll)>, Callback::Scroll);
    add(!std::is_same_v<decltype(&T::OnFocus), decltype(&C::OnFocus)>, Callback::Focus);
    add(!std::is_same_v<decltype(&T::OnPause), decltype(&C::OnPause)>, Callback::Pause);
    add(!std::is_same_v<decltype(&T::OnQuit), decltype(&C::OnQuit)>, Callback::Quit);
    return callbacks;
}

template <class T>
ComponentType MakeComponentType() {
    ComponentType type{std::string(TypeName<T>()), nullptr, CallbacksOf<T>(), T::FrameOrder};
    if constexpr (std::is_default_constructible_v<T>) {
        type.create = []() -> std::unique_ptr<Component> { return std::make_unique<T>(); };
    }
    return type;
}

template <class T>
const ComponentType& ComponentTypeOf() {
    static const ComponentType type = MakeComponentType<T>();
    return type;
}

template <class T>
const bool Registered<T>::IsKnown = ComponentType::Register(MakeComponentType<T>());
