#pragma once

#include <functional>

#include "engine/render/DrawList.h"

// Brings everything that can be seen onto the display.
class Graphics {
public:
    // What the cameras see, from the lowest order to the highest, then the overlays.
    static void Draw();

    // Draws over the cameras' pictures, in canvas order; for the user interface.
    static void SetOverlay(std::function<void()> draw);
    static void Draw(const DrawList& list, const mat4& transform, bool hasDepth = false);

    // For looking at things that have no picture, in the next frame only.
    static void AddDebugLine(vec3 from, vec3 to, Color color);

    static int DrawCalls();      // of the last frame
    static double OwnSeconds();  // that it took to gather and order them, without the driver
};
