#pragma once

#include <string_view>

#include "engine/scene/Component.h"

// A value that moves towards where a button wants it.
struct UIInputAxis {
    float gravity = 0;      // how fast it goes back to 0
    float dead = 0;         // less than this is 0
    float sensitivity = 0;  // how fast it goes anywhere else
    bool snap = false;      // on the way to the other side it begins at 0
    float value = 0;
    float target = 0;
    float lastTarget = 0;
};

// The buttons on the screen, as axes.
class UIInput : public Component {
public:
    static constexpr const char* VERTICAL = "Vertical";
    static constexpr const char* BRAKE = "Brake";
    static constexpr const char* ACCELERATE = "Accelerate";
    static constexpr const char* NITRO = "Nitro";
    static constexpr const char* REVERSE = "Reverse";

    static void Init();
    static float GetAxis(std::string_view name);
    static void SetAxis(std::string_view name, float target);
    static void ResetAllAxes();

    void OnCreate() override;
    void OnFrame() override;
};
