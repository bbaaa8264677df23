#pragma once

#include "ads/AdService.h"
#include "engine/scene/Component.h"

// The way out of a race. Every second one is a chance for an advertisement, which a popup announces.
class LeavingGate {
public:
    // `leave` runs at once, or after the advertisement; `host` waits for it.
    static void Pass(Component& host, InterAdSource source, Action<> leave);
    static bool IsAdDue();
};

// Adds the coins of the race, with the bonus of the bike that was ridden, to the player's.
void CreditRaceCoins();
