#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "core/SingletonInstance.h"
#include "core/TableManager.h"
#include "core/serialization/RecordKeys.h"
#include "engine/base/Math.h"

// What missions are counted by.
struct DailyMissionType {
    static constexpr const char* Complete_10_Single = "Complete_10_Single";
    static constexpr const char* Complete_5_NewSingle = "Complete_5_NewSingle";
    static constexpr const char* Complete_10_NewSingle = "Complete_10_NewSingle";
    static constexpr const char* Complete_2_ThreeStar = "Complete_2_ThreeStar";
    static constexpr const char* Refresh_ThreeStar_Record = "Refresh_ThreeStar_Record";
    static constexpr const char* Complete_10_Rank = "Complete_10_Rank";
    static constexpr const char* Complete_10_Multiplayer = "Complete_10_Multiplayer";
    static constexpr const char* Get_2_MultiReward = "Get_2_MultiReward";
    static constexpr const char* Free_Spin = "Free_Spin";
};

// What they pay, in the table's words.
struct DailyMissionRewardType {
    static constexpr const char* Coins = "Coins";
    static constexpr const char* Revive = "Revive";
    static constexpr const char* Shield = "Shield";
    static constexpr const char* Nitro = "Nitro";
    static constexpr const char* Ticket = "Ticket";
};

// What has an icon: the places where missions are played, and their prizes.
struct MissionSpriteType : DailyMissionRewardType {
    static constexpr const char* SinglePlayer = "SinglePlayer";
    static constexpr const char* RankPlayer = "RankPlayer";
    static constexpr const char* MultiPlayer = "MultiPlayer";
    static constexpr const char* FreeSpin = "FreeSpin";
};

// A mission as the player sees it.
struct DailyMissionViewData {
    int TaskID = 0;
    std::string Title;
    long long Collected = 0;
    long long NeedToCollect = 0;
    std::vector<std::string> AwardType;
    std::vector<int> AwardCount;
    std::string Type;  // where it is played
    std::string TaskKey;
};

// The missions of the day and how far the player is. A day ends at midnight of the server's clock.
class DailyMissionData : public SingletonInstance<DailyMissionData> {
public:
    static constexpr const char* KeyLastRefresh = "LastRefresh";
    static constexpr const char* KeyNextRefresh = "NextRefresh";
    static constexpr const char* KeyCurFinishCount = "KeyCurFinishCount";
    static constexpr const char* KeyGetDailyReward = "KeyGetDailyReward";
    static constexpr const char* KeyMissionBubbleCount = "KeyMissionBubbleCount";
    static constexpr int TicketsInBox = 3;

    // --- The day ---
    void Init();  // a new one begins
    bool IsRefreshMission() const;
    void RefreshNextTime();  // and saves the player's data

    // --- The missions ---
    void AddMissionProgress(const std::string& missionType);
    std::shared_ptr<Record_Task> GetRecordTask(const std::string& missionType) const;
    int MissionCount() const;
    DailyMissionViewData GetView(int index) const;
    bool CollectReward(int taskID, vec3 position);  // the prizes fly from there; false if there is none
    bool IsTaken(const std::string& missionType) const;
    // Those that can still be done, or were done today.
    std::vector<int> ShownMissions() const;
    static bool IsOpen(const std::string& type);  // can one play there yet?
    static std::vector<std::string> AwardItem(const std::string& text);
    static std::vector<int> AwardItemCount(const std::string& text);

    // --- The box for all of them ---
    // Seven, or fewer where fewer are open to the player.
    int NeededCount() const;
    // Once reached, it stays so for the day, even when more missions open, as they do with a connection.
    bool DailyRewardUnLocked();
    bool OpenBox();  // once a day

    void ListKeys(RecordKeys& keys);

    DateTime _lastRefreshTime;
    DateTime _nextRefreshTime;  // the end of the day
    std::map<std::string, int> taskProgress;
    std::map<std::string, bool> getReward;
    int currentFinishCount = 0;  // collected today
    int missionBubbleCount = 0;  // done and not yet collected
    static constexpr int allFinishCount = 7;
    bool getDailyReward = false;  // the box is open

private:
    bool IsShown(const Record_Task& task) const;
};
