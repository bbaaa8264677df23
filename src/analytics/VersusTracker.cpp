/*
 * Decides who won against a recorded ride and makes a report of it. TrackRace leads the way:
 * SetOutcome stores the outcome, DescribeRace draws result, coins and cups from it, and
 * RememberRace writes the race into the shared cache before the event is sent. Derived classes
 * give the event's name and, through GetStakes, the cups at stake. Whatever reads _outCome needs
 * SetOutcome to have run for this race.
 */
#include "analytics/VersusTracker.h"

#include <cmath>

#include "analytics/EventLibrary.h"
#include "bike/BikeStateData.h"
#include "bike/GameReplay.h"
#include "data/BikeData.h"
#include "data/BikeRecord.h"
#include "data/BoostLevelTracker.h"
#include "data/LevelData.h"
#include "data/LevelRecord.h"
#include "data/OnlineProfile.h"
#include "data/RaceState.h"
#include "race/Timer.h"

static float PlayerTime() { return RaceState::timer ? RaceState::timer->PlayerTimeElapsed() : 0; }

static std::string SelectedLevelId() {
    const auto& level = LevelLineupManager::data().SelectedRecord();
    return level ? level->ButtonID() : "";
}

// Times count to the hundredth of a second, as they are shown.
void VersusTracker::SetOutcome() {
    if (!RaceState::playerState) {
        _outCome = Draw;
        return;
    }
    // Both times are rounded before they are compared: 61.234 and 61.231 seconds both become 6123,
    // a draw.
    double player = std::nearbyint(PlayerTime() * 100.0);
    const auto& ride = OnlineProfile::EnemyReplayData;
    double opponentTime = ride ? ride->AdjustedTime : -1;  // negative: he never arrived
    // A player who didn't finish, or has no time, loses to a ride that arrived and draws with one
    // that didn't.
    if (!RaceState::playerState->finished || player <= 0) {
        _outCome = opponentTime >= 0 ? Lost : Draw;
    } else if (opponentTime < 0) {
        _outCome = Won;
    } else {
        double opponent = std::nearbyint(opponentTime * 100);
        _outCome = opponent < player ? Lost : opponent > player ? Won : Draw;
    }
}

int VersusTracker::GetLevelResult(bool exitedFromLevel) const {
    // A draw is reported as 2, just like a loss.
    return exitedFromLevel ? 3 : _outCome == Won ? 1 : 2;
}

int VersusTracker::CoinsEarned() const {
    auto bike = BikeLineupManager::data().GetSelected();
    if (!bike) return 0;
    // A draw is paid like a loss. The bike's bonus is then cut to a whole number: 50 coins at 0.15
    // give 7 more, so 57.
    int coins = _outCome == Won ? OnlineProfile::CoinsPerWin : OnlineProfile::CoinsPerLose;
    return coins + (bike->Features ? static_cast<int>(bike->Features->GetExtraMpCoins() * coins) : 0);
}

int VersusTracker::GetRaceTime() const {
    if (!RaceState::playerState || !RaceState::playerState->finished) return 0;
    // Whole seconds; in the default rounding mode a half goes to the even one, so 62.5 becomes 62.
    return static_cast<int>(std::nearbyint(PlayerTime()));
}

// Adds to the session at each call, so it may run just once for a race. The stake for losing,
// which a draw takes too, is added with the sign it has.
int VersusTracker::CupsEarnedInSession() {
    if (auto stakes = GetStakes()) _cupsInSession += _outCome == Won ? stakes->Win : stakes->Lose;
    return _cupsInSession;
}

bool VersusTracker::FirstWinRace(bool exitedFromLevel) const {
    return !exitedFromLevel && _outCome == Won &&
           BoostLevelTracker::Instance().LevelEventCache.HasMpEntered(SelectedLevelId());
}

void VersusTracker::RememberRace(int result) const {
    BoostLevelTracker& boosters = BoostLevelTracker::Instance();
    LevelEventData& races = boosters.LevelEventCache;
    races.CheckResultStreak(result);
    races.SetLastMpResult(result);
    races.MpBoostersUsed(boosters.HasUsedAnyBoost());
    races.AddMpLevel(SelectedLevelId());
}

// Not a plain reading: its last entry books the cups, so describing a race twice would count them
// twice.
PropertySet VersusTracker::DescribeRace(const std::string& levelId, bool exitedFromLevel) {
    const BoostLevelTracker& boosters = BoostLevelTracker::Instance();
    const LevelEventData& races = boosters.LevelEventCache;
    auto bike = BikeLineupManager::data().GetSelected();
    // Gives how many of a booster the player has left, not how many were used.
    auto owned = [](BoostState::BoostType type) { return BoostState::GetBoost(type).Count; };
    return {{"1st_try", races.HasMpEntered(levelId)},
            {"1s_twin", FirstWinRace(exitedFromLevel)},
            {"1st_day", InFirstDayPass()},
            {"7th_day", InWeekPass()},
            {"result", GetLevelResult(exitedFromLevel)},
            {"time", GetRaceTime()},
            {"bike", bike ? bike->ID() : 0},
            {"retry", RaceState::TotalTimesRestarted},
            {"crash", RaceState::TotalTimesCrashedOrDrowned},
            {"coin", CoinsEarned()},
            {"prop_revive", owned(BoostState::BoostType::Revive)},
            {"prop_shield", owned(BoostState::BoostType::Invincibility)},
            {"prop_nitro", owned(BoostState::BoostType::Nitro)},
            {"prop_1st_multi", boosters.HasUsedAnyBoost() && races.IsFirstTimeUsingMpBooster()},
            {"trophy", _outCome == Won ? 1 : 2},
            {"trophy_num", CupsEarnedInSession()}};
}

void VersusTracker::TrackRace(const std::string& eventName, bool exitedFromLevel, const PropertySet& points) {
    SetOutcome();
    std::string id = SelectedLevelId();
    // Without a selected level it stops here, before cups are booked or the race is remembered.
    if (id.empty()) return;

    PropertySet race = {{"id", id}};
    race.Merge(points);
    race.Merge(DescribeRace(id, exitedFromLevel));
    // The prefix comes after the merging, so that the caller's points get it too: point becomes
    // rank_point.
    for (auto& property : race) property.first = eventName + "_" + property.first;

    EventLibrary& library = EventLibrary::Current();
    library.UserSet({{"trophy", OnlineProfile::Cups()}});
    library.SetSuperProperties({{"trophy_h", OnlineProfile::Cups()}});
    // Has to follow DescribeRace, which reads the same cache: the other way round, the race would
    // be described as if it had already been entered.
    RememberRace(GetLevelResult(exitedFromLevel));
    Send(eventName.c_str(), race);
}
