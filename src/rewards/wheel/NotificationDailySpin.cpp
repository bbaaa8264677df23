/*
 * Sets a reminder for the moment the next free spin is due, if the regular wheel can't be spun now
 * and that moment is still ahead.
 */
#include "rewards/wheel/NotificationDailySpin.h"

#include "engine/base/Log.h"
#include "rewards/wheel/SpinManager.h"

void NotificationDailySpin::CreateNotifications() {
    SpinManager& spins = SpinManager::Instance();
    TimeSpan left = spins.NextSpinTime.Value() - ServerTime::Now();
    // CanSpinRegular is also false while a bought premium spin waits, so a reminder can be set
    // then, too.
    if (spins.CanSpinRegular() || left <= TimeSpan()) return;  // nobody is reminded as he leaves
    Log::Info("the player will be reminded of the next spin");
    Remind(left.TotalSeconds(), "DailySpinAvailableSpinNow");
}
