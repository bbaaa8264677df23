/*
 * Keeps the missions of one day: progress and taken prizes by task key, and the box for finishing
 * enough of them. AddMissionProgress counts towards a goal, CollectReward pays a finished mission
 * once, and OpenBox pays when enough prizes have been taken. IsRefreshMission tells when a new day
 * is due; the caller then needs both Init, which clears the state, and RefreshNextTime, which sets
 * the next midnight, as neither calls the other.
 */
#include "rewards/DailyMissionData.h"

#include <algorithm>

#include "core/ServerTime.h"
#include "data/DataManager.h"
#include "data/LevelData.h"
#include "data/Localization.h"
#include "data/OnlineProfile.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "rewards/Prizes.h"
#include "rewards/wheel/SpinManager.h"

static const std::vector<Record_Task>& Tasks() {
    // Static, so that a missing table still yields a reference that stays valid.
    static const std::vector<Record_Task> none;
    auto table = TableManager::Instance().GetTable<Table_Task>();
    return table ? table->GetAllTask() : none;
}

template <class T>
static T ValueOf(const std::map<std::string, T>& values, const std::string& key) {
    // Unlike operator[], find adds no entry: an unknown key simply reads as 0 or false.
    auto found = values.find(key);
    return found == values.end() ? T() : found->second;
}

// --- The day ---

void DailyMissionData::Init() {
    // Also drops keys that the table no longer lists. Prizes that were earned but not taken are
    // lost here.
    taskProgress.clear();
    getReward.clear();
    for (const Record_Task& task : Tasks()) {
        taskProgress[task.Task_Key] = 0;
        getReward[task.Task_Key] = false;
    }
    getDailyReward = false;
    currentFinishCount = missionBubbleCount = 0;
}

bool DailyMissionData::IsRefreshMission() const {
    return ServerTime::IsDue(_nextRefreshTime, _lastRefreshTime);
}

void DailyMissionData::RefreshNextTime() {
    _lastRefreshTime = ServerTime::Now();
    // Monday 18:00 plus 24 hours, cut to its date, is Tuesday 0:00. This is ServerTime::Now, not
    // the local time of the daily check-in.
    _nextRefreshTime = (_lastRefreshTime + TimeSpan::Hours(24)).Date();
    DataManager::Flush();
}

// --- The missions ---

void DailyMissionData::AddMissionProgress(const std::string& missionType) {
    int progress = ++taskProgress[missionType];
    auto task = GetRecordTask(missionType);
    if (!task) Log::Error("there is no mission " + missionType);
    // Equality, so that a mission enters the badge count once: with a goal of 5 the fifth step
    // adds one and the sixth nothing.
    if (task && progress == task->Task_Value) ++missionBubbleCount;
    DataManager::Flush();
}

std::shared_ptr<Record_Task> DailyMissionData::GetRecordTask(const std::string& missionType) const {
    auto task = std::ranges::find(Tasks(), missionType, &Record_Task::Task_Key);
    return task == Tasks().end() ? nullptr : std::make_shared<Record_Task>(*task);
}

int DailyMissionData::MissionCount() const { return static_cast<int>(Tasks().size()); }

bool DailyMissionData::IsTaken(const std::string& missionType) const {
    return ValueOf(getReward, missionType);
}

DailyMissionViewData DailyMissionData::GetView(int index) const {
    auto task = TableManager::Instance().GetRecord<Record_Task>(ToText(index));
    // The index is a record's ID, not a place in the list. An unknown one gives an empty view,
    // which CollectReward refuses by its empty key.
    if (!task) return {};
    return {index,
            Translated(task->Title),
            ValueOf(taskProgress, task->Task_Key),
            task->Task_Value,
            AwardItem(task->Award),
            AwardItemCount(task->Count),
            task->Type,
            task->Task_Key};
}

std::vector<std::string> DailyMissionData::AwardItem(const std::string& text) { return Split(text, ","); }

std::vector<int> DailyMissionData::AwardItemCount(const std::string& text) {
    std::vector<int> counts;
    // A part that is no number becomes 0 instead of being left out, so each count keeps the place
    // of its award: "10,x,3" gives 10, 0, 3.
    for (const std::string& count : Split(text, ",")) counts.push_back(ParseInt(count).value_or(0));
    return counts;
}

bool DailyMissionData::CollectReward(int taskID, vec3 position) {
    static const std::map<std::string, UIAnimationType> kinds = {
        {DailyMissionRewardType::Coins, UIAnimationType::Coins},
        {DailyMissionRewardType::Revive, UIAnimationType::Revive},
        {DailyMissionRewardType::Shield, UIAnimationType::Shield},
        {DailyMissionRewardType::Nitro, UIAnimationType::Nitro},
        {DailyMissionRewardType::Ticket, UIAnimationType::FreeTickets}};
    DailyMissionViewData mission = GetView(taskID);
    // Refuses an unknown mission, an unfinished one and one already paid; nothing has changed at
    // this point.
    if (mission.TaskKey.empty() || mission.Collected < mission.NeedToCollect || IsTaken(mission.TaskKey))
        return false;
    std::vector<Prize> prizes;
    // Stops at the shorter list: two awards with one count pay only the first. Awards of a kind
    // not in the map are skipped.
    for (std::size_t i = 0; i < std::min(mission.AwardType.size(), mission.AwardCount.size()); ++i) {
        auto kind = kinds.find(mission.AwardType[i]);
        if (kind == kinds.end()) continue;
        Prize prize{kind->second, mission.AwardCount[i]};
        Prizes::Give(prize.Kind, prize.Amount, true);
        prizes.push_back(prize);
    }
    Prizes::Show(vec2(position), std::move(prizes));
    getReward[mission.TaskKey] = true;
    // The cap keeps the comparison with allFinishCount in DailyRewardUnLocked exact.
    currentFinishCount = std::min(currentFinishCount + 1, allFinishCount);
    // Undoes the step that AddMissionProgress made when the goal was reached.
    --missionBubbleCount;
    return true;
}

// --- Which are shown ---

// Missions for new levels and stars end with these.
bool DailyMissionData::IsShown(const Record_Task& task) const {
    int progress = ValueOf(taskProgress, task.Task_Key);
    // A finished mission stays listed whatever levels are left, so that its prize can still be
    // taken.
    if (progress >= task.Task_Value) return true;
    const LevelData& levels = LevelLineupManager::data();
    int left = levels.GetLevelCount() - levels.CompletedLevelCount();
    // With 20 levels and 14 completed, 6 are left: this mission is shown, the one for ten isn't.
    if (task.Task_Key == DailyMissionType::Complete_5_NewSingle) return left > 5;
    if (task.Task_Key == DailyMissionType::Complete_10_NewSingle) return left > 10;
    // Needs stars still to be won and enough uncompleted levels for the rest of the goal: at 1 of
    // 2, one level must be left.
    if (task.Task_Key == DailyMissionType::Complete_2_ThreeStar)
        return DataManager::Stars() < 3 * levels.GetLevelCount() && left >= task.Task_Value - progress;
    return true;
}

bool DailyMissionData::IsOpen(const std::string& type) {
    if (type == MissionSpriteType::MultiPlayer) return !OnlineProfile::IsLocked();
    if (type == MissionSpriteType::RankPlayer) return !OnlineProfile::IsRankLocked();
    // Free spins open at a number of stars; types not named here are open from the start.
    return type != MissionSpriteType::FreeSpin || DataManager::Stars() >= SpinManager::StarsToUnlock;
}

std::vector<int> DailyMissionData::ShownMissions() const {
    std::vector<int> shown;
    for (const Record_Task& task : Tasks())
        if (IsShown(task)) shown.push_back(ParseInt(task.ID).value_or(0));
    return shown;
}

// --- The box ---

int DailyMissionData::NeededCount() const {
    // A mission behind a lock doesn't count towards the box, unless it was finished anyway.
    auto canBeDone = [this](const Record_Task& task) {
        return IsShown(task) &&
               (IsOpen(task.Type) || ValueOf(taskProgress, task.Task_Key) >= task.Task_Value);
    };
    // If only 3 missions can be done and allFinishCount is 5, then 3 are enough.
    return std::min(static_cast<int>(std::ranges::count_if(Tasks(), canBeDone)), allFinishCount);
}

bool DailyMissionData::DailyRewardUnLocked() {
    // Asking changes the count: once enough prizes are taken it is raised to the full number, so
    // the box stays unlocked that day even if NeededCount grows later.
    if (currentFinishCount >= NeededCount()) currentFinishCount = allFinishCount;
    return currentFinishCount == allFinishCount;
}

bool DailyMissionData::OpenBox() {
    if (!DailyRewardUnLocked() || getDailyReward) return false;
    // Set along with the payment, so a second call returns false until Init clears it.
    getDailyReward = true;
    Prizes::Give(UIAnimationType::FreeTickets, TicketsInBox, true);
    return true;
}

void DailyMissionData::ListKeys(RecordKeys& keys) {
    // The flag passes through text both ways: reading replaces the string, and the line after the
    // keys turns it back into a bool.
    std::string hasReward = getDailyReward ? "True" : "False";  // only this one is written so
    keys.Date(KeyLastRefresh, _lastRefreshTime, {}, ServerTime::Now());
    keys.Date(KeyNextRefresh, _nextRefreshTime, {}, ServerTime::Now());
    keys(KeyCurFinishCount, currentFinishCount);
    keys(KeyGetDailyReward, hasReward);
    keys(KeyMissionBubbleCount, missionBubbleCount);
    getDailyReward = JsonNode(hasReward).AsBool();
    // A negative saved count would spoil the badge, so it starts again from 0.
    missionBubbleCount = std::max(missionBubbleCount, 0);
}
