#pragma once

#include "engine/ui/Graphic.h"

// Takes all that the cameras have drawn out of focus while it is shown, so that what lies over it stands out.
class SoftFocus : public Graphic {
public:
    int Steps = 2;  // each doubles the softness

    void Draw(DrawList& list, const Rect& rect, const mat4& space) override;
    void Describe(Fields& fields) override;
    void OnCreate() override { TakesTouches = false; }
};
