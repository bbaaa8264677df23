#pragma once

#include "engine/scene/Routine.h"

// How races against others have ended, for the game server. What it hasn't answered is kept, also when the
// game ends meanwhile, and told again after the next race or before the next log-in.
class RaceReports {
public:
    static void Tell(bool isRanked, int match, bool isWin);
    static Routine TellAgain();
};
