#pragma once

#include <map>

#include "engine/animation/Animator.h"

// Lets the parts of a popup pop in from its middle, and holds their own animations until then. Popups made
// from `ui/PopupFrame` do so by themselves. No template has it yet.
class PopupPopinBehaviour : public Component {
public:
    void OnCreate() override;

private:
    static constexpr float Delay = 0.05f;
    static constexpr float Duration = 0.25f;
    static constexpr float BounceOvershoot = 3;
    static constexpr float AnimatorDelay = 0.65f;  // of the duration

    void HoldAnimators();
    Routine ReleaseLater();

    std::map<const Animator*, float> _speeds;
};
