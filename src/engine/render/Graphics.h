#pragma once

#include "engine/render/DrawList.h"

// Brings everything that can be seen onto the display.
class Graphics {
public:
    // What the cameras see, those of higher orders over the others.
    static void Draw();
    // Over that, for the user interface. The transform leads from the list's space to the screen's, which
    // goes from -1 to 1.
    static void Draw(const DrawList& list, const mat4& transform);

    static bool SmoothsEdges;  // of solid surfaces

    // For looking at things that have no picture, in the next frame only.
    static void AddDebugLine(vec3 from, vec3 to, Color color);

    static int DrawCalls();      // of this frame
    static double OwnSeconds();  // that it took to gather and order what the cameras see, without the driver
};
