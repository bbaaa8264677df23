#pragma once

#include <functional>
#include <string>

#include "engine/base/Action.h"
#include "engine/base/JsonNode.h"
#include "engine/scene/Routine.h"
#include "online/GameServer.h"

// Finds somebody to race against, in both modes: asks the server whom, and loads his ride.
struct OpponentSearch {
    std::string Method;
    RequestFields Fields;
    std::function<bool(const JsonNode&)> Accept;              // takes him over; false if he can't be used
    std::function<Routine(Action<bool>)> LoadRide;            // of who was taken over
    std::function<void(const ServerReply&)> TellWhatIsWrong;  // to the player

    // One at a time: an earlier search ends without a word. The callback hears whether the race can begin.
    static void Begin(OpponentSearch search, Action<bool> resultCallback);
    static void Cancel();  // by the player: nobody was found
    static void Stop();    // without a word

private:
    static Routine Run(OpponentSearch search, Action<bool> resultCallback);

    static inline RoutineHandle _search;
    static inline RoutineHandle _ride;  // its download
    static inline Action<bool> _callback;
};

// Loads a ride into a file. What can't be stored or read is replaced by a ride that ships with the game, if
// there is one for its track; what can't be loaded is told to the player.
class RideDownload {
public:
    static Routine Run(std::string url, std::string file, std::function<bool()> useShippedRide,
                       Action<bool> callback);

    // At most five downloads begin at once; a further one first waits a little.
    static bool IsBusy() { return Running >= MostRunning; }
    static inline int Running = 0;
    static constexpr int MostRunning = 5;
    static constexpr double SecondsToWait = 0.3;
    static inline double MostSeconds = 15;  // that one may take

private:
    struct Slot {
        Slot() { ++Running; }
        ~Slot() { --Running; }
    };
    static bool IsRide(const std::string& file);
};
