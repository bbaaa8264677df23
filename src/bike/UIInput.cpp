/*
 * Eases input towards targets: SetAxis stores a target under a name, OnFrame moves the value and
 * GetAxis reads it. The table is shared by all instances and filled only while it is empty.
 * Unknown names read as 0, and setting them does nothing.
 */
#include "bike/UIInput.h"

#include <cmath>
#include <vector>

#include "engine/base/Math.h"
#include "engine/base/Time.h"

template struct Registered<UIInput>;
static std::vector<std::pair<std::string_view, UIInputAxis>> axes;

static UIInputAxis* Find(std::string_view name) {
    for (auto& [known, axis] : axes)
        if (known == name) return &axis;
    return nullptr;
}

void UIInput::Init() {
    UIInputAxis lean{.gravity = 3, .dead = 0.001f, .sensitivity = 3, .snap = true};
    UIInputAxis button{.gravity = 1000, .dead = 0.001f, .sensitivity = 1000};
    axes = {{VERTICAL, lean}, {BRAKE, button}, {ACCELERATE, button}, {NITRO, button}, {REVERSE, button}};
}

float UIInput::GetAxis(std::string_view name) {
    const UIInputAxis* axis = Find(name);
    return axis ? axis->value : 0;
}

void UIInput::SetAxis(std::string_view name, float target) {
    if (UIInputAxis* axis = Find(name)) axis->lastTarget = std::exchange(axis->target, target);
}

void UIInput::ResetAllAxes() {
    for (auto& [name, axis] : axes) axis.value = axis.target = axis.lastTarget = 0;
}

void UIInput::OnCreate() {
    if (axes.empty()) Init();
}

void UIInput::OnFrame() {
    for (auto& [name, axis] : axes) {
        if (axis.target == 0) {
            // Unscaled time keeps the axes moving when the game's time is slowed or stopped.
            axis.value = Lerp(axis.value, 0, Time::UnscaledDelta * axis.gravity);
        } else {
            // Going from 1 straight to -1 starts again at 0. Setting lastTarget makes this happen
            // once and not on each frame.
            if (axis.snap && axis.lastTarget * axis.target < 0) {
                axis.value = 0;
                axis.lastTarget = axis.target;
            }
            axis.value = Lerp(axis.value, axis.target, Time::UnscaledDelta * axis.sensitivity);
        }
        // Easing alone may only creep towards 0, so tiny values are cut off.
        if (std::fabs(axis.value) < axis.dead) axis.value = 0;
    }
}
