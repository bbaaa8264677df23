#pragma once

#include <functional>

#include "ads/AdSource.h"
#include "engine/scene/Component.h"
#include "ui/GameScreenType.h"

// The ways out of a race.
class LeavingGate {
public:
    // Each is a chance for an advertisement: every second one shows it, after a word of warning. `leave` runs
    // at once, or when it is over; `host` waits for it. Those who ride on aren't asked for more right after
    // it.
    static void Pass(Component& host, InterAdSource source, Action<> leave, bool ridesOn = false);
    static bool IsAdDue();

    // The coins that its result shows, once for each race. Also when the game is left there: it may not come
    // back.
    static void CreditCoins();
    static int UnpaidCoins();  // that it has still to credit
    // Clears the race away and goes there. Who gives it up is reported so.
    static void EndRace(GameScreenType screen, bool givesUp = false);
    static void EndRace(const std::function<void()>& leave);  // to wherever it leads
};
