/*
 * Builds and sends the report of a race alone. TrackStage leads the way: CountTries updates what
 * the preferences hold and sets the two flags, DescribeStage reads both into a set of properties,
 * and then the user's level and stars are renewed before the event goes out. A maintainer has to
 * keep the counting ahead of the describing.
 */
#include "analytics/TALevelEvents.h"

#include "analytics/EventLibrary.h"
#include "bike/BikeStateData.h"
#include "data/BikeRecord.h"
#include "data/BoostLevelTracker.h"
#include "data/DataManager.h"
#include "data/LevelData.h"
#include "data/LevelRecord.h"
#include "data/PickupState.h"
#include "data/RaceState.h"
#include "engine/storage/Preferences.h"
#include "race/Timer.h"

int TALevelEvents::GetLevelResult(bool levelPassed, bool exitedFromLevel) {
    // Leaving comes before passing: a level that was passed and then left is still Exited.
    return exitedFromLevel ? Exited : levelPassed ? Success : Fail;
}

// What was never passed or tried before, each level remembers in the preferences.
void TALevelEvents::CountTries(const LevelRecord& level) {
    // Answers yes once for a key and writes the mark in doing so, so a second question about the
    // same key gets no.
    auto isFirst = [](const std::string& key) {
        if (Preferences::GetInt(key) == 1) return false;
        Preferences::SetInt(key, 1);
        return true;
    };
    // The bare id marks a pass, and the endings keep retries and first tries apart from it.
    const std::string& id = level.ButtonID();
    if (level.CompletionRequirementsMet()) {
        firstPass = isFirst(id);
    } else {
        // A pass leaves this count alone: two failures and then a pass raise it by 2.
        Preferences::SetInt(id + "Retry", Preferences::GetInt(id + "Retry") + 1);
    }
    if (level.FirstTry) firstTryLevel = isFirst(id + "FirstTry");
}

PropertySet TALevelEvents::DescribeStage(const LevelRecord& level, bool exitedFromLevel) const {
    const BoostLevelTracker& boosters = BoostLevelTracker::Instance();
    const auto& bike = RaceState::RaceBike;
    int coins = PickupState::CoinsCollected;
    // The bike's bonus is a share of the coins picked up, cut to a whole number: 33 coins at 0.25
    // give 8 more, so 41.
    if (bike && bike->Features) coins += static_cast<int>(bike->Features->GetExtraSpCoins() * coins);
    return {{"stage_id", level.ButtonID()},
            {"stage_1st_try", firstTryLevel},
            {"stage_1st_pass", firstPass},
            {"stage_1st_day", InFirstDayPass()},
            {"stage_7th_day", InWeekPass()},
            {"stage_result", GetLevelResult(level.CompletionRequirementsMet(), exitedFromLevel)},
            {"stage_rate", RaceState::playerState ? RaceState::playerState->starsEarned : 0},
            {"stage_time", RaceState::timer ? RaceState::timer->PlayerTimeElapsed() : 0.0f},
            {"stage_retry", Preferences::GetInt(level.ButtonID() + "Retry")},
            {"stage_crash", RaceState::TotalTimesRestarted},
            {"stage_bike", bike ? bike->ID() : 0},
            {"stage_coin", coins},
            {"stage_prop_revive", boosters.UsedBoosterOnceCount(BoostState::BoostType::Revive)},
            {"stage_prop_shield", boosters.UsedBoosterOnceCount(BoostState::BoostType::Invincibility)},
            {"stage_prop_nitro", boosters.UsedBoosterOnceCount(BoostState::BoostType::Nitro)},
            {"stage_prop_1st_single", BoostState::IsFirstUseOfItem()}};
}

void TALevelEvents::TrackStage(bool exitedFromLevel) {
    const auto& level = LevelLineupManager::data().SelectedRecord();
    // With no level selected, nothing is counted or sent.
    if (!level) return;
    CountTries(*level);
    PropertySet stage = DescribeStage(*level, exitedFromLevel);

    EventLibrary& library = EventLibrary::Current();
    int topLevel = TopLevel();
    library.UserSet({{"userlevel", topLevel}, {"star", DataManager::Stars()}});
    // Set before the event is sent, so that it already carries the new level and stars.
    library.SetSuperProperties({{"userlevel_h", topLevel}, {"star_h", DataManager::Stars()}});
    TrackLevelEvents(exitedFromLevel);
    Send("stage", stage);
}

void TALevelEvents::TrackLevelEvents(bool /*exitedFromLevel*/) {
    BoostLevelTracker& boosters = BoostLevelTracker::Instance();
    boosters.LevelEventCache.SpBoostersUsed(boosters.HasUsedAnyBoost());
}
