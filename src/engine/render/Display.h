#pragma once

#include <string>

#include "engine/base/Action.h"
#include "engine/base/Math.h"

// The window, or a picture in memory where there is no display. Nothing is drawn before it has been opened.
class Display {
public:
    static bool Open(int width, int height, const std::string& title);
    static void Close();
    static bool IsOpen();

    static vec2 Size();  // in pixels
    static float Aspect() { return Size().x / Size().y; }
    static void SetSize(int width, int height);  // the window's; for tests without one, just the number
    // What notches, round corners and bars of the system leave free; all of it unless the device says
    // otherwise.
    static Rect SafeArea();
    static void SetSafeArea(Rect area);
    static void Resized();  // the player has pulled at it
    // The system counts from the upper left corner, on some screens in units of several pixels.
    static vec2 FromWindow(int x, int y);

    static inline Signal<> Drawn;  // a picture is complete, but not yet presented
    static void Present();
    static void FollowRefresh();  // pictures wait for the display's next one, where that can be had
    static double Rate();         // of the pictures that can be seen, in a second
    static bool SavePicture(const std::string& file);  // PNG of what was drawn last
    static void Minimise();
    static void Tell(const std::string& title, const std::string& text);  // in a window of the system
};
