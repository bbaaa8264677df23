#pragma once

#include "ads/AdService.h"
#include "engine/scene/Component.h"
#include "ui/GameScreenType.h"

// The ways out of a race.
class LeavingGate {
public:
    // Each is a chance for an advertisement: every second one shows it, after a word of warning. `leave` runs
    // at once, or when it is over; `host` waits for it.
    static void Pass(Component& host, InterAdSource source, Action<> leave);
    static bool IsAdDue();

    static void BeginResult();  // a race has been finished
    // The coins of the race with the bonus of its bike, once for each race.
    static void CreditCoins();
    static void EndRace(GameScreenType screen);  // and goes there

private:
    static inline bool _isCredited = true;
};
