#pragma once

#include "engine/scene/SceneObject.h"

// Frames come faster than physics steps. For drawing only, moving objects are placed between their last two
// steps; what code has moved since is drawn where it is.
class Smoothing {
public:
    static void Add(SceneObject& object);
    static void Remove(SceneObject& object);

    // The engine calls these: around each physics step, and around the drawing of a frame. `share` is how
    // much of the next step has already passed.
    static void BeforeStep();
    static void AfterStep();
    static void BeginDrawing(float share);
    static void EndDrawing();
    static bool IsDrawing() { return _isDrawing; }

private:
    static inline bool _isDrawing = false;
};
