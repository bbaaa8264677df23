#pragma once

#include <map>
#include <string>

#include "core/SingletonInstance.h"
#include "core/serialization/RecordKeys.h"

// The missions of the day and how far the player is.
class DailyMissionData : public SingletonInstance<DailyMissionData> {
public:
    void Init();
    bool IsRefreshMission() const;
    void RefreshNextTime();  // and saves the player's data
    void AddMissionProgress(const std::string& key);
    void ListKeys(RecordKeys& keys);

    std::map<std::string, int> taskProgress;
    std::map<std::string, bool> getReward;
    DateTime LastRefresh;
    DateTime NextRefresh;
    int FinishCount = 0;
    bool HasDailyReward = false;
    int BubbleCount = 0;
};
