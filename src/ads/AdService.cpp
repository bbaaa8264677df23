/*
 * Reads and writes the day's counts, and empties them when the day that was read is over.
 */
#include "ads/AdService.h"

#include "app/ServerTime.h"

void AdService::ListKeys(RecordKeys& keys) {
    DateTime now = ServerTime::Now();
    keys("Coins", Coins);
    keys.Numbers("Bikes", Bikes);
    keys.UnixDate("Date", Date, now);
    if (!keys.IsReading() || Date.Date() >= now.Date()) return;
    Coins = 0;
    Bikes.clear();
    Date = now;
}
