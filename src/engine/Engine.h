#pragma once

#include <functional>
#include <string>

// The loop that everything happens in, and the order of a frame.
class Engine {
public:
    struct Options {
        int width = 1280;
        int height = 720;
        int frames = 0;             // ends after so many; 0: when the player closes the window
        std::string shot;           // picture of the last frame
        std::string scene;          // loaded at start
        std::string dataFolder;     // where the player's files lie; by default the system's place for them
        std::string isOpenAlready;  // told when another game has the player's files
        bool showColliders = false;
        static Options Parse(int argc, char** argv);
    };

    // Opens the window, calls `begin` or loads the scene, runs until the end. The process's exit code.
    static int Run(const Options& options, const std::function<void()>& begin = {});

    // One frame of so many seconds: input, physics steps, `OnFrame`, routines and delayed calls,
    // `OnLateFrame`, the layout of the interface, destroys; then it is drawn, unless told otherwise. Tests
    // drive the game with it.
    static void Frame(double seconds, bool draws = true);
    // What has to happen in the time since the last drawn frame: nothing while the player looks elsewhere.
    static void Advance(double seconds, bool draws = true);

    // Without its focus the game stands still and is silent, wherever it runs.
    static void SetFocus(bool focused);
    // Focus loss, pause and quit, in this order, whatever the reason.
    static void Quit();
    static bool IsQuitting();

    // While a race runs there are at least 50 frames a second: where drawing is slower, some go by undrawn.
    static void KeepPace(bool keeps);
    // An advertisement covers the game: it stands still, but for what `Standstill::Spare` has named.
    static void Suspend(bool suspended);
};
