#pragma once

#include "engine/ui/Graphic.h"

// Hides the jump from one place to another: a slanted band leaves the screen to the right, and uncovers what
// is new. The screens of one race are one place.
class ScreenWipe : public Graphic {
public:
    void Draw(DrawList& list, const Rect& rect, const mat4& space) override;
    void Describe(Fields& fields) override;
    void OnCreate() override { TakesTouches = false; }
    void OnLateFrame() override;

private:
    static int CurrentPlace();

    Color EdgeTint{1, 0.788f, 0.235f, 1};
    float Seconds = 0.3f;
    float _time = 0;  // since it began to leave
    int _place = -1;
};
