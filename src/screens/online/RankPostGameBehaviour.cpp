/*
 * Closes a ranked race: shows the result, sets what it pays and reports, and picks the screen that
 * follows. The ways on confirm the race before they ask for a waiting chest, because its result
 * may have earned one; such a chest comes before the screen the player chose.
 */
#include "screens/online/RankPostGameBehaviour.h"

#include "analytics/ThinkingAnalyticsManager.h"
#include "data/DataManager.h"
#include "data/LevelData.h"
#include "engine/base/Text.h"
#include "garage/GarageBehaviour.h"
#include "objects/PickupManager.h"
#include "online/MultiplayerManager.h"
#include "online/RankManager.h"
#include "online/RankRewardManager.h"
#include "race/GameManager.h"
#include "rewards/DailyMissionData.h"
#include "ui/AudioController.h"

template struct Registered<RankPostGameBehaviour>;

static GameScreenType ChestOr(GameScreenType next) {
    return RankRewardManager::hasRewardNotGet() ? GameScreenType::RankReward : next;
}

void RankPostGameBehaviour::OnEnable() {
    bool isNew = ShowResult();
    ShowUpgrade(Outcome != Draw);
    // A result that was shown before gets no second sound and isn't tracked again.
    if (!isNew) return;
    AudioController::PlaySound(Outcome == Won ? "PostGameWon" : "PostGameLose", 0);
    ThinkingAnalyticsManager::Instance().rankModelEvents.TrackRankRace(false);
}

// --- What it brings ---

void RankPostGameBehaviour::Pay() {
    constexpr int forWin = MultiplayerManager::CoinsPerWin, forLoss = MultiplayerManager::CoinsPerLose;
    int found = PickupManager::CoinsCollected;
    // Coins found on the track are paid out themselves only after a win. Otherwise they just raise
    // the sum from which the bonus is reckoned.
    int coins = Outcome == Won ? forWin + found + VersusBonus(forWin + found)
                               : forLoss + VersusBonus(forLoss + found);
    DataManager::SetCoins(DataManager::Coins() + coins);
    RankManager::CountRace(Outcome);
}

// A draw changes nothing there.
void RankPostGameBehaviour::Report() {
    // Stands before the way out for a draw, so a draw counts for the mission, too.
    DailyMissionData::Instance().AddMissionProgress(DailyMissionType::Complete_10_Rank);
    if (Outcome == Draw) return;
    // A win is sent from here only if it was a ride for others; a loss always is, outside debug
    // mode.
    if (!MultiplayerManager::useDebug && (Outcome == Lost || IsRideForOthers()))
        RankManager::RankPostGame(ToText(TrackNumber("_RP")), Outcome, TimeForServer(), 0, 0);
    if (const auto& opponent = RankManager::currentOpponent)
        RankManager::RankUpdateIntegral(opponent->PK_id, Outcome == Won);
}

// --- The ways on ---

void RankPostGameBehaviour::GoHome() {
    // The lock is asked first, so a locked button doesn't begin the leaving.
    if (GameManager::LockButtons || !BeginLeaving()) return;
    ConfirmGame();
    PostGame();
    EndRace(ChestOr(GameScreenType::Levels));
}

void RankPostGameBehaviour::GoGarage() {
    if (!BeginLeaving()) return;
    ConfirmGame();
    PostGame();
    GoUpgrading(ChestOr(GameScreenType::Garage));
}

// The server picks the next opponent by how this race has ended, so it is counted first.
void RankPostGameBehaviour::SendButton() {
    if (GameManager::LockButtons || !LevelLineupManager::data().IsSelectedRanked()) return;
    ConfirmGame();
    PostGame();
    // Without a chest the player stays on this screen while an opponent is sought, so BeginLeaving
    // is called only on the other way.
    if (!RankRewardManager::hasRewardNotGet()) {
        ShowUpgrade(false);
        return FindOpponent();
    }
    if (BeginLeaving()) EndRace(GameScreenType::RankReward);
}

void RankPostGameBehaviour::RaceOpponent() {
    if (LevelLineupManager::data().IsSelectedRanked()) GarageBehaviour::SetRankOpponent();
}
