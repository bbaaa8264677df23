/*
 * Writes the race time with two decimals and, on the result screen, settles what the finished race
 * changes. TimeDisplayBehaviour either rewrites its label each frame or, with _countDuration above
 * 0, leaves it to a tween started on enabling. TimePostDisplayBehaviour then counts the missions,
 * tries to keep a faster ride, and shows either the new record or the best time.
 */
#include "screens/TimeDisplays.h"

#include "bike/BikeStateData.h"
#include "core/extensions/EngineUiExtensions.h"
#include "data/BikeRecord.h"
#include "data/DataManager.h"
#include "data/LevelData.h"
#include "engine/animation/Tween.h"
#include "engine/base/Text.h"
#include "engine/scene/Fields.h"
#include "race/GameManager.h"
#include "rewards/DailyMissionData.h"

using EngineUiExtensions::TrySetActive;

template struct Registered<TimeDisplayBehaviour>;
template struct Registered<TimePostDisplayBehaviour>;

void TimeDisplayBehaviour::Describe(Fields& fields) {
    fields("_timeText", _timeText);
    fields("_countDuration", _countDuration);
}

void TimeDisplayBehaviour::OnEnable() {
    ShowTime();
    if (_countDuration <= 0) return;
    // ShowTime writes nothing in this mode, so the tween has the label to itself. Its goal is the
    // time at this moment.
    Tween::Run(Object(), "time",
               {.To = vec4(GameManager::TimeFakeElapsed()),
                .Seconds = _countDuration,
                .OnStep = [this](vec4 time) { _timeText->SetText(ToFixed(time.x, 2)); }});
}

void TimeDisplayBehaviour::ShowTime() {
    if (_countDuration <= 0) _timeText->SetText(ToFixed(GameManager::TimeFakeElapsed(), 2));
}

// --- After the race ---

void TimePostDisplayBehaviour::Describe(Fields& fields) {
    TimeDisplayBehaviour::Describe(fields);
    fields("_bestcontent", _bestcontent);
    fields("_bestTime", _bestTime);
    fields("_newRecord", _newRecord);
}

void TimePostDisplayBehaviour::OnEnable() {
    TimeDisplayBehaviour::OnEnable();
    std::shared_ptr<LevelRecord> level = LevelLineupManager::data().SelectedRecord();
    if (!level || !GameManager::playerState) return;
    // This has to come before KeepNewRecord: it compares the race with the old best time, which a
    // kept record replaces.
    CountMissions();
    bool isFaster = level->GetIfNewRecord(GameManager::TimeElapsed());
    // Saving is tried only for a faster ride. One that is faster but can't be saved is treated
    // below like one that isn't.
    bool isKept = isFaster && KeepNewRecord();
    TrySetActive(_newRecord, isKept);
    TrySetActive(_bestTime, !isKept);
    float best = level->LevelCollected.BestTime;
    if (!isKept && best > 0) _bestcontent->SetText(ToFixed(best, 2));
    // A best time of 0 means there is none yet. A first ride that couldn't be kept thus shows
    // dashes, while a best time of 31.5 shows as "31.50".
    if (!isKept && isFaster && best == 0) _bestcontent->SetText("--:--");
}

void TimePostDisplayBehaviour::CountMissions() const {
    const std::shared_ptr<LevelRecord>& level = LevelLineupManager::data().SelectedRecord();
    DailyMissionData& missions = DailyMissionData::Instance();
    bool hasAllStars = GameManager::playerState->starsEarned == 3;
    // A new level counts for both missions about new levels, and with three stars for a third. A
    // level passed before counts only if all three stars come with a better time.
    if (level->IfPassNewLevel()) {
        // A ride with a second life leaves no time, so that the level seems new again.
        if (!level->LevelCollected.FirstTimeFinished) return;
        missions.AddMissionProgress(DailyMissionType::Complete_5_NewSingle);
        missions.AddMissionProgress(DailyMissionType::Complete_10_NewSingle);
        if (hasAllStars) missions.AddMissionProgress(DailyMissionType::Complete_2_ThreeStar);
    } else if (hasAllStars && level->GetIfNewRecord(GameManager::TimeElapsed())) {
        missions.AddMissionProgress(DailyMissionType::Refresh_ThreeStar_Record);
    }
}

// A ride with a second life can't be kept.
bool TimePostDisplayBehaviour::KeepNewRecord() const {
    std::string ride;
    // The ride is saved first, and a failure leaves before the best time is touched, so no time is
    // set for which there is no ride.
    if (!GameManager::SaveGameSingle(ride)) return false;
    const std::shared_ptr<LevelRecord>& level = LevelLineupManager::data().SelectedRecord();
    level->SetNewBestTime(GameManager::TimeElapsed());
    // The bike is noted as text under the level's name. Without a RaceBike an earlier entry stays.
    if (GameManager::RaceBike)
        DataManager::_singleSelectedBike[level->Name] = ToText(GameManager::RaceBike->ID());
    DataManager::Flush();
    return true;
}
