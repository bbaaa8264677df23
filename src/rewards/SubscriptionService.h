#pragma once

#include "core/SingletonInstance.h"
#include "core/serialization/RecordKeys.h"

// The daily and weekly prizes of subscribers.
class SubscriptionService : public SingletonInstance<SubscriptionService> {
public:
    void SetDefaults();
    void ListKeys(RecordKeys& keys);
    bool CanReceiveDailyReward() const { return false; }
    bool CanReceiveWeeklyReward() const { return false; }

    DateTime LastDaily;
    DateTime LastWeekly;
};
