/*
 * Gives the frame clocks their storage and starting values, which Reset repeats and must keep
 * equal.
 */
#include "engine/base/Time.h"

#include <algorithm>

float Time::Scale = 1;
float Time::FixedStep = 0.02f;
int Time::TargetFrameRate = 60;
float Time::Delta = 0;
float Time::UnscaledDelta = 0;
double Time::Now = 0;
double Time::FixedNow = 0;
double Time::RealNow = 0;
int Time::FrameCount = 0;

// A frame of 1/120 s gives 0.5; a slow one stays at 1.
float Time::FrameShare() { return std::min(UnscaledDelta * 60, 1.0f); }

void Time::Reset() {
    Scale = 1;
    FixedStep = 0.02f;
    TargetFrameRate = 60;
    Delta = UnscaledDelta = 0;
    Now = FixedNow = RealNow = 0;
    FrameCount = 0;
}
