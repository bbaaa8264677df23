#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Math.h"

// A finger on the screen. The mouse counts as one while its button is held.
struct Touch {
    enum class Phase { Began, Held, Ended };
    int Id = 0;
    vec2 Position;  // in pixels from the lower left corner
    enum Phase Phase = Phase::Began;
};

enum class Key {
    Up,
    Down,
    Left,
    Right,
    Space,
    Enter,
    Shift,
    Escape,
    W,
    A,
    S,
    D,
    R,
    F1,
    F2,
    Backspace,
    Count
};

// What the player's hands do. Tests play by the same calls.
class Input {
public:
    static void Poll();     // once, at the start of a frame
    static void Listen();   // keeps what the window tells for the next one
    static bool HasNews();  // does it tell anything?

    static const std::vector<Touch>& Touches();
    static bool IsDown(Key key);
    static bool WasPressed(Key key);  // in this frame
    static bool BackPressed() { return WasPressed(Key::Escape); }
    static const std::string& Typed();  // text of this frame; \b takes back the sign before
    static vec2 Wheel();
    static vec2 Pointer();  // of the mouse, also without a button

    // From -1 to 1: "Vertical", "Accelerate", "Break", "Nitro", "Reverse". An unknown one reads 0.
    static float Axis(std::string_view name);
    // How the device is held, x from -1 to 1.
    static vec3 Acceleration();

    static void Simulate(Key key, bool isDown);
    static void SimulateTouch(int id, vec2 position, bool isDown);
    static void SimulateWheel(vec2 wheel);
    static void SimulateText(std::string text);
    static void ReleaseAll();
};
