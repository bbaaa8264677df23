#pragma once

enum class BikeUnlockReason { None = 0, RequirementDone = 1, Coins = 2, Cash = 3, Ads = 5 };

// Bikes that are unlocked and upgraded.
class TABikeEvents {
public:
    void SetUnlockStats(BikeUnlockReason /*reason*/, int /*id*/) {}
    void TrackBikeUnlockEvents() {}
    void TrackGetBike() {}
    void UpdateUpgradeEvent(int /*bikeId*/, int /*upgradeType*/, int /*upgradeLevel*/,
                            bool /*firstUpgrade*/) {}
    void TrackBikeUpgradeEvents() {}
};
