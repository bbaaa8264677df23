/*
 * Sends ranked races through VersusTracker, with the rank score added as rank_point.
 */
#include "analytics/TARankModelEvents.h"

#include "data/OnlineProfile.h"
#include "data/RankOpponent.h"
#include "data/RankState.h"

void TARankModelEvents::TrackRankRace(bool exitedFromLevel) {
    TrackRace("rank", exitedFromLevel, {{"point", OnlineProfile::RankScore()}});
}

std::optional<VersusTracker::Stakes> TARankModelEvents::GetStakes() const {
    const auto& opponent = RankState::currentOpponent;
    // No opponent means no stakes, and the session's cups stay as they were.
    if (!opponent) return {};
    return Stakes{opponent->IntegralWin, opponent->IntegralLose};
}
