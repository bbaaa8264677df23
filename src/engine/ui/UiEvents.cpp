/*
 * Turns the touches and the wheel of a frame into calls on components. Step keeps a Finger for
 * each touch id from its press until it ends. Press decides who takes the press, its end, the
 * click and the drag; Move and Release send to those takers however far the finger has gone.
 * Callbacks may change the scene, so takers are held as Ref and tested before use. lastClick
 * outlives the fingers, so that a press can be compared with the click before it.
 */
#include "engine/ui/UiEvents.h"

#include <cmath>
#include <map>

#include "engine/base/Time.h"
#include "engine/input/Input.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Standstill.h"
#include "engine/ui/Canvas.h"

float UiEvents::DragThreshold = 10;

namespace {

struct Finger {
    PointerEvent event;
    Ref<SceneObject> upTaker;
    Ref<SceneObject> clickTaker;
    Ref<SceneObject> dragTaker;
    bool hasMoved = false;
};

std::map<int, Finger> fingers;

struct {
    Ref<SceneObject> Taker;
    vec2 Position{0};
    // With a clock that counts up from 0, no press comes within 0.3 seconds of this, so the first
    // one isn't taken for a second tap.
    double Time = -1;
} lastClick;

// Whoever taps twice means what he saw, not what the first tap has put in its place.
bool IsMeantForAnother(const Finger& finger) {
    constexpr double Seconds = 0.3;
    constexpr float Pixels = 40;
    vec2 way = finger.event.Position - lastClick.Position;
    bool isDoubleTap = Time::RealNow - lastClick.Time < Seconds && std::hypot(way.x, way.y) < Pixels;
    // A click at 100,100 and a press 0.2 seconds later at 120,130 are about 36 pixels apart: a
    // double tap. It is dropped if the clicked object is gone or hidden; while that is still
    // shown, a quick second tap counts as usual.
    return isDoubleTap && !(lastClick.Taker && lastClick.Taker->IsShown());
}

Ref<SceneObject> TopmostAt(vec2 point) {
    auto hits = Ui::HitsAt(point);
    return hits.empty() ? Ref<SceneObject>() : hits.front();
}

void Call(Component& component, Callback callback, PointerEvent& event) {
    switch (callback) {
        case Callback::PointerDown: component.OnPointerDown(event); break;
        case Callback::PointerUp: component.OnPointerUp(event); break;
        case Callback::PointerClick: component.OnPointerClick(event); break;
        case Callback::DragBegin: component.OnDragBegin(event); break;
        case Callback::Drag: component.OnDrag(event); break;
        case Callback::DragEnd: component.OnDragEnd(event); break;
        case Callback::Scroll: component.OnScroll(event); break;
        default: break;
    }
}

void Press(int id, vec2 position) {
    Finger finger;
    finger.event = {
        .Touch = id, .Position = position, .PressPosition = position, .Target = TopmostAt(position)};
    if (!IsMeantForAnother(finger)) {
        Ref<SceneObject> pressed = UiEvents::Listener(finger.event.Target, Callback::PointerDown);
        finger.event.Pressed = pressed;
        // Whoever hears the press hears its end, wherever the finger is by then.
        finger.upTaker = pressed ? pressed : UiEvents::Listener(finger.event.Target, Callback::PointerUp);
        finger.clickTaker = UiEvents::Listener(finger.event.Target, Callback::PointerClick);
    }
    // Looked up even for a dropped tap, so that a drag can begin there all the same.
    finger.dragTaker = UiEvents::Listener(finger.event.Target, Callback::Drag);
    Finger& held = fingers[id] = finger;
    if (held.event.Pressed) UiEvents::Send(*held.event.Pressed, Callback::PointerDown, held.event);
}

void Move(Finger& finger, vec2 position) {
    finger.event.Delta = position - finger.event.Position;
    finger.event.Position = position;
    vec2 way = position - finger.event.PressPosition;
    // Measured from the press, so slow steps add up: at a threshold of 10, two steps of 6 to the
    // right make 6, then 12, and the second sends DragBegin and at once Drag with a Delta of 6.
    if (!finger.hasMoved && std::hypot(way.x, way.y) > UiEvents::DragThreshold) {
        finger.hasMoved = true;
        if (finger.dragTaker) {
            finger.event.IsDragging = true;
            UiEvents::Send(*finger.dragTaker, Callback::DragBegin, finger.event);
        }
    }
    if (finger.event.IsDragging && finger.dragTaker && finger.event.Delta != vec2(0))
        UiEvents::Send(*finger.dragTaker, Callback::Drag, finger.event);
}

void Release(Finger& finger) {
    PointerEvent& event = finger.event;
    if (finger.upTaker) UiEvents::Send(*finger.upTaker, Callback::PointerUp, event);
    if (event.IsDragging && finger.dragTaker) UiEvents::Send(*finger.dragTaker, Callback::DragEnd, event);
    if (event.IsDragging || !finger.clickTaker) return;
    // A finger that slid off to something with another listener, or with none, clicks nothing.
    if (UiEvents::Listener(TopmostAt(event.Position), Callback::PointerClick) != finger.clickTaker) return;
    lastClick = {finger.clickTaker, event.Position, Time::RealNow};
    UiEvents::Send(*finger.clickTaker, Callback::PointerClick, event);
}

}  // namespace

Ref<SceneObject> UiEvents::Listener(Ref<SceneObject> from, Callback callback) {
    for (SceneObject* object = from.Get(); object; object = object->Parent())
        for (const auto& component : object->Components())
            if (component->IsRunning() && component->Type().Hears(callback) && !Standstill::Holds(*component))
                return object;
    return {};
}

bool UiEvents::Send(SceneObject& object, Callback callback, PointerEvent& event) {
    // Gathered first, because a callback may add or destroy components while others still wait;
    // those gone by then are skipped.
    std::vector<Ref<Component>> listeners;
    for (const auto& component : object.Components())
        if (component->IsRunning() && component->Type().Hears(callback)) listeners.push_back(component.get());
    for (const Ref<Component>& listener : listeners)
        if (listener) Scene::Guard(*listener, [&] { Call(*listener, callback, event); });
    return !listeners.empty();
}

// Calls the object itself without looking for an ancestor that listens, and leaves lastClick as it
// was.
void UiEvents::Click(SceneObject& object) {
    PointerEvent event;
    event.Target = &object;
    Send(object, Callback::PointerClick, event);
}

void UiEvents::Step() {
    for (const Touch& touch : Input::Touches()) {
        if (!fingers.contains(touch.Id)) Press(touch.Id, touch.Position);
        auto finger = fingers.find(touch.Id);
        if (finger == fingers.end()) continue;
        Move(finger->second, touch.Position);
        if (touch.Phase != Touch::Phase::Ended) continue;
        // Copied and taken out of the map before Release, so that the id is already free for a new
        // press when the callbacks run.
        Finger last = finger->second;
        fingers.erase(finger);
        Release(last);
    }
    if (Input::Wheel() != vec2(0)) {
        PointerEvent event;
        event.Position = Input::Pointer();
        event.Scroll = Input::Wheel();
        event.Target = TopmostAt(event.Position);
        if (Ref<SceneObject> taker = Listener(event.Target, Callback::Scroll))
            Send(*taker, Callback::Scroll, event);
    }
}
