#pragma once

#include "analytics/ReportsTracker.h"
#include "data/BikeRecord.h"

// Bikes that are unlocked and upgraded.
class TABikeEvents : public ReportsTracker {
public:
    void TrackGetBike();                // before the new bike's lock is off
    static int GetUnlockedBikeCount();  // without those that videos unlock

    // --- The quiet ones: they keep the last unlock and upgrade ---
    void SetUnlockStats(BikeUnlockReason reason, int id) {
        _unlockReason = reason;
        _unlockedBikeId = id;
    }
    void TrackBikeUnlockEvents() {}
    void UpdateUpgradeEvent(int bikeId, int upgradeType, int upgradeLevel, bool firstUpgrade) {
        _upgradeEvent = {bikeId, upgradeType, upgradeLevel, firstUpgrade};
    }
    void TrackBikeUpgradeEvents() {}

private:
    struct UpgradeEvent {
        int BikeId = 0;
        int UpgradeType = 0;
        int UpgradeLevel = 0;
        bool FirstUpgrade = false;
    };
    UpgradeEvent _upgradeEvent;
    BikeUnlockReason _unlockReason = BikeUnlockReason::None;
    int _unlockedBikeId = 0;
};
