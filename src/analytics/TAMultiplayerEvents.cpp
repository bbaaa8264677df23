#include "analytics/TAMultiplayerEvents.h"

#include "data/LevelData.h"
#include "online/MultiplayerManager.h"

void TAMultiplayerEvents::TrackMultiplayerRace(bool exitedFromLevel) { TrackRace("race", exitedFromLevel); }

void TAMultiplayerEvents::TrackMultiplayerEvents(bool exitedFromLevel) {
    SetOutcome();
    if (!LevelLineupManager::data().SelectedRecord()) return;
    CupsEarnedInSession();
    RememberRace(GetLevelResult(exitedFromLevel));
}

std::optional<VersusTracker::Stakes> TAMultiplayerEvents::GetStakes() const {
    const auto& opponent = MultiplayerManager::CurrentOpponent;
    if (!opponent) return {};
    return Stakes{opponent->CupsTrackWin, opponent->CupsTrackLose};
}
