#pragma once

// The clocks of the running frame, in seconds. The engine sets them; only the scale, the step and the wanted
// frame rate are for the game to set.
class Time {
public:
    static float Scale;      // 1 is real speed; at 0 frames go on, but physics and scaled waits stand still
    static float FixedStep;  // length of a physics step in scaled time, 0.02
    static int TargetFrameRate;  // accepted for what it is; the display decides

    static float Delta;  // scaled length of this frame
    static float UnscaledDelta;
    static double Now;       // scaled time since start
    static double FixedNow;  // scaled time of the physics steps
    static double RealNow;   // unscaled time since start
    static int FrameCount;   // 1 in the first frame

    // The game's data says of some things what they do in a frame, and means one of 60 in a second. On a
    // faster display a frame has this share of it.
    static float FrameShare();

    // Back to the first frame, for tests.
    static void Reset();
};
