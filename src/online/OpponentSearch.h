#pragma once

#include <functional>
#include <string>

#include "engine/base/Action.h"
#include "engine/base/JsonNode.h"
#include "engine/scene/Routine.h"
#include "online/GameServer.h"

class LevelRecord;
enum class GameScreenType;
enum class RaceType;
struct RaceOpponent;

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

    // What both modes are told of an opponent. False if some of it is missing or can't be true.
    static bool Read(const JsonNode& reply, RaceOpponent& opponent);
    // Loads his track, if there is one, and shows both riders on the screen before the race.
    static void Race(const std::shared_ptr<LevelRecord>& track, RaceType type, GameScreenType preGame);

private:
    static Routine Run(OpponentSearch search, Action<bool> resultCallback);

    static inline RoutineHandle _search;
    static inline RoutineHandle _ride;  // its download
    static inline Action<bool> _callback;
};
