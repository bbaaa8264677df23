#pragma once

#include <vector>

#include "core/SingletonInstance.h"
#include "core/serialization/RecordKeys.h"
#include "data/GameSettings.h"

enum class SubscriptionRewardType { Coins, Revive, Shield, Nitro, Parts };

// The daily and weekly prizes of subscribers. Days are those of the player's own clock.
class SubscriptionService : public SingletonInstance<SubscriptionService> {
public:
    static constexpr const char* KeyLastDailyTime = "LastDaily";
    static constexpr const char* KeyLastWeeklyTime = "LastWeekly";
    static constexpr const char* KeyExpireDate = "ExpireDate";
    static constexpr const char* KeyPurchaseDate = "PurchaseDate";
    static constexpr const char* KeyLastSeenTime = "LastSeen";

    bool CanReceiveDailyReward() const;
    bool CanReceiveWeeklyReward() const;  // on one day of each week, counted from the purchase
    TimeSpan TimeTillNextDailyReward() const;
    TimeSpan TimeTillNextWeeklyReward() const;

    bool ReceiveReward(bool daily, vec3 position = {});  // false if it isn't due

    // A part as a line of prizes gives it.
    struct PartPrize {
        int Type = 0;
        int BikeId = 0;  // 0: it fits every bike
    };
    // What each line gives next, the same for whoever asks until a list is granted; lines that give no part
    // have an empty entry.
    static std::vector<PartPrize> DrawParts(const std::vector<SubscriptionReward>& rewards, bool daily);

    void SetDefaults();
    void ListKeys(RecordKeys& keys);

    DateTime ExpireDate;
    DateTime PurchaseDate;

private:
    void ApplyReward(const std::vector<SubscriptionReward>& rewards, bool daily, vec3 position) const;
    DateTime CycleBase() const;

    DateTime _lastDailyCollect;
    DateTime _lastWeeklyCollect;
    DateTime _lastSeenTime;
};
