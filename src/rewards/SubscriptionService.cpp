#include "rewards/SubscriptionService.h"

#include "app/ServerTime.h"

void SubscriptionService::SetDefaults() {
    LastDaily = LastWeekly = ServerTime::LocalNow() - TimeSpan::Hours(24);
}

void SubscriptionService::ListKeys(RecordKeys& keys) {
    DateTime yesterday = ServerTime::LocalNow() - TimeSpan::Hours(24);
    keys.Date("LastDaily", LastDaily, yesterday);
    keys.Date("LastWeekly", LastWeekly, yesterday);
}
