#include "analytics/TARankModelEvents.h"

#include "online/MultiplayerManager.h"
#include "online/RankManager.h"

void TARankModelEvents::TrackRankRace(bool exitedFromLevel) {
    TrackRace("rank", exitedFromLevel, {{"point", MultiplayerManager::RankScore()}});
}

std::optional<VersusTracker::Stakes> TARankModelEvents::GetStakes() const {
    const auto& opponent = RankManager::currentOpponent;
    if (!opponent) return {};
    return Stakes{opponent->IntegralWin, opponent->IntegralLose};
}
