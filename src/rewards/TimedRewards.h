/*
 * Declares the classes that hold the state of rewards tied to time, some as static members and
 * some as singletons. The bodies written here are empty or give a fixed answer, so callers can ask
 * already and are told that nothing is due. The rest is defined apart: the key lists, the starting
 * values and the daily missions, which count progress and know when they are renewed.
 */
#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "core/CachedPlayerPref.h"
#include "core/SingletonInstance.h"
#include "core/serialization/RecordKeys.h"
#include "engine/base/Action.h"
#include "engine/base/DateTime.h"
#include "rewards/RewardType.h"

// The rewards that come by the clock. What they keep in the save file is kept already; the features
// themselves follow.

enum class RewardChestType { Star = 0, Level = 1 };

class RewardChestManager {
public:
    static void ListKeys(RecordKeys& keys);
    // Gives the same answer for both chests, whatever StarChest and LevelChest hold.
    static bool CanClaim(RewardChestType) { return false; }
    static void SetClaimPanel(RewardChestType type, Action<> callback);

    static inline int StarChest = 0;  // the next one's place in its row
    static inline int LevelChest = 0;
    static inline RewardChestType ClaimType = RewardChestType::Star;
    // Empty until SetClaimPanel stores one; it belongs with ClaimType, which is set in the same
    // call.
    static inline Action<> Claimed;
};

class DailyCheckInManager : public SingletonInstance<DailyCheckInManager> {
public:
    void Init() {}
    void ListKeys(RecordKeys& keys);
    bool CanCollectNext() const { return false; }

    int RewardDay = 0;
    DateTime LastCollect;
    DateTime NextCollect;
};

class SpecialOfferManager {
public:
    static void Init();
    static void ListKeys(RecordKeys& keys);

    // Init sets these same two values again, so the offer starts out alike whether or not it has
    // run.
    static inline int SpecialOfferId = 1;
    static inline long long SpecialOfferTime = 0;
};

class SubscriptionService : public SingletonInstance<SubscriptionService> {
public:
    void SetDefaults();
    void ListKeys(RecordKeys& keys);
    bool CanReceiveDailyReward() const { return false; }
    bool CanReceiveWeeklyReward() const { return false; }

    DateTime LastDaily;
    DateTime LastWeekly;
};

class BikeForStarsOfferManager {
public:
    static void Init() {}
};

class ReturningRewardService : public SingletonInstance<ReturningRewardService> {
public:
    void Check() {}
};

class EventManager : public SingletonInstance<EventManager> {
public:
    void Check() {}
};

class GiftBoxUsageRecord {
public:
    // Gives an empty list, so a loop over the records simply has nothing to do.
    static std::vector<std::shared_ptr<GiftBoxUsageRecord>> LoadAll() { return {}; }
    static void ClearCache() {}
};

class DailyMissionData : public SingletonInstance<DailyMissionData> {
public:
    void Init();
    bool IsRefreshMission() const;
    void RefreshNextTime();  // and saves the player's data
    void AddMissionProgress(const std::string& key);
    void ListKeys(RecordKeys& keys);

    // Keyed by mission; AddMissionProgress creates missing entries, so a key that isn't here means
    // no progress yet.
    std::map<std::string, int> taskProgress;
    // True once the reward of that mission is taken; Init sets the entries back to false.
    std::map<std::string, bool> getReward;
    DateTime LastRefresh;
    // RefreshNextTime sets this together with LastRefresh, and missions are due for renewal from
    // this very moment on.
    DateTime NextRefresh;
    int FinishCount = 0;
    bool HasDailyReward = false;
    int BubbleCount = 0;
};

class SpinManager : public SingletonInstance<SpinManager> {
public:
    int FreeTickesDaily = 1;
    bool firstDailySpin = false;
    bool firstPremiumSpin = false;
    // Tied to a stored preference under this key, while the members above are plain values that
    // start as written here.
    CachedBoolPref PurchasedPremium{"PurchasedPremium", false};
};
