#pragma once

#include <optional>
#include <vector>

#include "analytics/TACoinEvents.h"
#include "analytics/TAItemEvents.h"
#include "engine/base/Math.h"
#include "ui/UIAnimationView.h"

// Something that is won. Tables and settings number their kinds each in their own way; this is what all of
// them are turned into.
struct Prize {
    UIAnimationType Kind = UIAnimationType::Coins;
    int Amount = 0;
};

// Where it came from, for the reports.
struct PrizeSource {
    TACoinEvents::ItemSource Coins = TACoinEvents::None;
    TAItemEvents::ItemSource Items = TAItemEvents::None;
};

// Gives prizes, reports them and shows the player where they went.
class Prizes {
public:
    static constexpr float SecondsShown = 1.2f;  // each of them, if another follows

    // By the numbers of daily gifts and subscribers' prizes: coins, second life, shield, nitro, parts, tickets.
    static std::optional<UIAnimationType> KindOf(int rewardType);

    // Parts are those for every bike's top speed.
    static void Give(UIAnimationType kind, int amount, bool unlocksBooster);
    static void GivePart(int upgradeType, int bikeId, int count, TAItemEvents::ItemSource source);
    // Boosters are reported even if a chest holds none of their kind.
    static void Report(UIAnimationType kind, int amount, const PrizeSource& source);
    // One after another, after so many seconds. Whoever goes on to another screen has seen enough.
    static void Show(vec2 position, std::vector<Prize> prizes, float delay = 0);
};
