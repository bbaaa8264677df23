#pragma once

#include "app/ServerTime.h"
#include "core/CachedPlayerPref.h"
#include "core/SingletonInstance.h"

// The spins that a player has, and what they win.
class SpinManager : public SingletonInstance<SpinManager> {
public:
    bool IsPrizeWaiting() const { return false; }  // the wheel turns, or shows what was won

    int FreeTickesDaily = 1;
    bool firstDailySpin = false;
    bool firstPremiumSpin = false;
    CachedDateTimePref NextSpinTime{"NextSpinTime", ServerTime::Now()};
    CachedBoolPref PurchasedPremium{"PurchasedPremium", false};
};
