#pragma once

#include "engine/scene/SceneObject.h"

// A finger, or the mouse, as the user interface hears of it. Positions are in pixels from the lower left
// corner.
struct PointerEvent {
    int Touch = 0;
    vec2 Position{0};
    vec2 Delta{0};  // since the last one
    vec2 PressPosition{0};
    vec2 Scroll{0};
    Ref<SceneObject> Target;   // the topmost thing under it
    Ref<SceneObject> Pressed;  // who took the press
    bool IsDragging = false;
    bool IsUsed = false;
};

// Brings touches to whoever listens: the topmost graphic takes them, and they rise to the nearest ancestor
// that hears that kind of event. A click ends on the one that it began on, without a drag between.
class UiEvents {
public:
    static void Step();

    // Calls every component of the object that hears it; false if none does.
    static bool Send(SceneObject& object, Callback callback, PointerEvent& event);
    static Ref<SceneObject> Listener(Ref<SceneObject> from, Callback callback);  // the nearest, itself first
    static void Click(SceneObject& object);                                      // as if it were tapped

    static float DragThreshold;  // in pixels
};
