#pragma once

#include <functional>
#include <string>

#include "engine/base/Action.h"
#include "engine/scene/Routine.h"

// Loads a ride into a file. What can't be stored or read is replaced by a ride that ships with the game, if
// there is one for its track; what can't be loaded is told to the player.
class RideDownload {
public:
    static Routine Run(std::string url, std::string file, std::function<bool()> useShippedRide,
                       Action<bool> callback);

    // At most five downloads begin at once, pictures among them; a further one first waits a little.
    struct Slot {
        Slot() { ++Running; }
        ~Slot() { --Running; }
        Slot(const Slot&) = delete;
    };
    static bool IsBusy() { return Running >= MostRunning; }
    static inline int Running = 0;
    static constexpr int MostRunning = 5;
    static constexpr double SecondsToWait = 0.3;
    static inline double MostSeconds = 15;  // that one may take
};
