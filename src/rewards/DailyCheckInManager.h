#pragma once

#include <vector>

#include "core/SingletonInstance.h"
#include "core/serialization/RecordKeys.h"
#include "data/GameSettings.h"

// A prize for each day in a row on which the game is opened.
class DailyCheckInManager : public SingletonInstance<DailyCheckInManager> {
public:
    // Preferences: 1 once today's prize has been taken, and once the video for another one has been watched.
    static constexpr const char* hasGetCurrentDayReward = "HasGotCurrentDayReward";
    static constexpr const char* hasLookCurrentDayAd = "HasLookCurrentDayAd";

    void Init() {}
    void ListKeys(RecordKeys& keys);
    bool CanCollectNext() const { return false; }
    int GetRewardDay() const { return RewardDay; }  // the last one collected in this run
    const std::vector<DailyCheckInReward>& GetRewards() const {
        return GameSettings::Instance().DailyCheckInRewards.RewardList;
    }

    int RewardDay = 0;
    DateTime LastCollect;
    DateTime NextCollect;
};
