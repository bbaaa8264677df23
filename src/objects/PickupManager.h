#pragma once

#include <string>
#include <vector>

#include "data/PickupState.h"

// Picks up what the rider touches, and pays for it.
class PickupManager : public PickupState {
public:
    static void PickUp(SceneObject& pickup);  // known by its name
    // Puts everything back that isn't gone for good; the rider goes on with so many coins, and these crates.
    static void ResetPickups(int coins, std::vector<OpenedCrate> crates = {});

    // Coins from crates, or boosters: -1000 for each number of their type, less how many there are.
    static int CoinCrateAmount();
    static int CrateCoins();
    static int GetRewardForDoubleRewards();  // all coins, without what the rider adds
    static int CollectedCrateCount() { return static_cast<int>(Crates.size()); }
    // Once, at the finish: gives the player the boosters. A crate that is there only once is gone now.
    static void CashCratesIn();
    static void GiveCoinsForTricks(int amount);

    static inline int Money_5 = 5;
    static inline int Money_10 = 10;
    static inline int Money_20 = 20;
};
