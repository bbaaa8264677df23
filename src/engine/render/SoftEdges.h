#pragma once

#include "engine/render/DrawList.h"

class Camera;

// Gives solid surfaces a border, one pixel wide, on which they fade into what lies behind them. Several
// samples for each pixel would look the same, but cost a software renderer twice the time.
class SoftEdges {
public:
    // Adds the borders of all surfaces of the other list, in the camera's space.
    static void Add(DrawList& list, const DrawList& surfaces, const Camera& camera);

private:
    static void Add(DrawList& list, const DrawList::Command& surface, const Camera& camera);
};
