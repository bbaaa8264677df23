#pragma once

#include "engine/scene/SceneObject.h"

// Keys belong to the topmost screen, and to none while the game is loading.
class BackKey {
public:
    // Was it pressed in this frame, on the screen that holds the object? Everything on that screen hears it,
    // but not the screen that comes out when one of them closes it.
    static bool WasPressedOn(const SceneObject& object);
    static bool IsOnTop(const SceneObject& object);
};
