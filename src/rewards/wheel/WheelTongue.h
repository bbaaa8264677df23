#pragma once

#include "engine/scene/SceneObject.h"

// The tongue of a prize wheel. It hangs between the pegs: each one that comes by pushes it aside until it
// slips off.
class WheelTongue : public Component {
public:
    Ref<SceneObject> Wheel;  // what the pegs turn with
    int Pegs = 8;            // the first one half a gap from the top
    float Width = 8;         // of its tip, in degrees of the wheel
    float Bend = 28;         // how far it gives way

    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnFrame() override;

private:
    float _seen = 0;  // the wheel's angle in the last frame
    float _bend = 0;
};
