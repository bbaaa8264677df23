/*
 * Reports races against another player through VersusTracker, or, on the quiet path, books the
 * same outcome, cups and memory without sending.
 */
#include "analytics/TAMultiplayerEvents.h"

#include "data/LevelData.h"
#include "data/MPOpponent.h"
#include "data/OnlineProfile.h"

void TAMultiplayerEvents::TrackMultiplayerRace(bool exitedFromLevel) { TrackRace("race", exitedFromLevel); }

void TAMultiplayerEvents::TrackMultiplayerEvents(bool exitedFromLevel) {
    // Comes first, as the cups and the result below both depend on the outcome.
    SetOutcome();
    if (!LevelLineupManager::data().SelectedRecord()) return;
    CupsEarnedInSession();
    RememberRace(GetLevelResult(exitedFromLevel));
}

std::optional<VersusTracker::Stakes> TAMultiplayerEvents::GetStakes() const {
    const auto& opponent = OnlineProfile::CurrentOpponent;
    if (!opponent) return {};
    return Stakes{opponent->CupsTrackWin, opponent->CupsTrackLose};
}
