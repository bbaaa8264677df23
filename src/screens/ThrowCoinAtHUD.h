#pragma once

#include "engine/render/Renderer.h"

// A coin in front of the camera that flies to the counter; a magnet draws it to the bike first.
// No template has it yet.
class ThrowCoinAtHUD : public Component {
public:
    bool completed = true;
    void Reset();  // ends its flight

    void Describe(Fields& fields) override;
    void OnStart() override { spriteRenderer = Get<SpriteRenderer>(); }
    void OnFrame() override;

private:
    void FlyTo(vec3 place, vec3 scale, const Color& colour);
    float DistanceTo(vec3 place) const;  // squared

    vec3 toPosition{0};  // where the counter is: 1 is the camera's half height
    vec3 toScale{1};
    Color fromColor{0, 0, 0, 0};
    Color toColor{0, 0, 0, 0};
    bool playerReached = false;
    Ref<SpriteRenderer> spriteRenderer;
};
