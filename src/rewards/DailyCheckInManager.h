#pragma once

#include <vector>

#include "core/SingletonInstance.h"
#include "core/serialization/RecordKeys.h"
#include "data/GameSettings.h"

enum class DailyCheckInRewardType { Coins, Revive, Shield, Nitro, Parts, Tickets };

// A prize for each day in a row on which the game is opened. Days begin at midnight where the player is.
class DailyCheckInManager : public SingletonInstance<DailyCheckInManager> {
public:
    static constexpr const char* KeyRewardDay = "RewardDay";
    static constexpr const char* KeyLastCollect = "LastCollect";
    static constexpr const char* KeyNextCollect = "NextCollect";
    // Preferences: 1 once today's prize has been taken, and once the video for another one has been watched.
    static constexpr const char* hasGetCurrentDayReward = "HasGotCurrentDayReward";
    static constexpr const char* hasLookCurrentDayAd = "HasLookCurrentDayAd";

    void Init() { _rewards = GameSettings::Instance().DailyCheckInRewards.RewardList; }

    bool CanCollectNext() const;
    void CollectNext(vec3 position, int day);  // only the next one of the run; its prize flies from there
    int GetRewardDay() const { return _rewardDay; }  // the last one collected in this run
    const std::vector<DailyCheckInReward>& GetRewards() const { return _rewards; }
    TimeSpan TimeTillNextCollect() const;
    bool MaxRewardsRecieved() const;
    bool RewardTimeExpired() const;  // a whole day went by without a visit
    void ResetDays() { _rewardDay = 0; }

    void ListKeys(RecordKeys& keys);

private:
    int _rewardDay = 0;
    DateTime _lastCollectedTime;
    DateTime _nextCollectTime;
    std::vector<DailyCheckInReward> _rewards;
};
