/*
 * Settles a race against another player that is left before it has a result. The kind of race is
 * found from the selected level and its opponent, and decides whether cups or ranking points are
 * lost. Close serves a closing game: a rider still on the track gives up, while one who has
 * finished gets his result screen and is paid through it.
 */
#include "screens/online/OpenRace.h"

#include <algorithm>

#include "bike/BikeStateData.h"
#include "data/BikeData.h"
#include "data/DataManager.h"
#include "data/LevelData.h"
#include "engine/storage/Files.h"
#include "objects/PickupManager.h"
#include "online/MultiplayerManager.h"
#include "online/RankManager.h"
#include "race/GameManager.h"
#include "race/Timer.h"
#include "screens/online/VersusPostGame.h"
#include "ui/UIManager.h"

static bool IsForCups() {
    return LevelLineupManager::data().IsSelectedMultiplayer() && MultiplayerManager::CurrentOpponent;
}

static bool IsRanked() {
    return LevelLineupManager::data().IsSelectedRanked() && RankManager::currentOpponent;
}

// Gives the full stake, even if the player holds fewer cups than that.
std::optional<int> OpenRace::Stake() {
    if (IsForCups()) return MultiplayerManager::CurrentOpponent->CupsTrackLose;
    if (IsRanked()) return RankManager::currentOpponent->IntegralLose;
    return {};
}

static void LoseCups() {
    const MPOpponent& opponent = *MultiplayerManager::CurrentOpponent;
    // Cups can't fall below zero here: with a stake of 12 and 5 cups held, 5 are lost. With none
    // held, nothing is changed or reported.
    int loss = std::min(opponent.CupsTrackLose, MultiplayerManager::Cups());
    if (loss == 0) return;
    MultiplayerManager::SetCups(MultiplayerManager::Cups() - loss);
    MultiplayerManager::MPUpdateCups(opponent.PK_id, false);
}

// The coins of the ride stay his.
static void LosePoints() {
    int coins = PickupManager::CoinsCollected;
    auto bike = BikeLineupManager::data().GetSelected();
    // The cast drops the fraction: 33 coins at a rate of 0.15 give 4.95, so 4 are added. No bike
    // or no features means no bonus.
    int bonus = bike && bike->Features ? static_cast<int>(bike->Features->GetExtraSpCoins() * coins) : 0;
    DataManager::SetCoins(DataManager::Coins() + coins + bonus);
    RankManager::lastGameWin = false;
    ++RankManager::raceCount;
    RankManager::RankUpdateIntegral(RankManager::currentOpponent->PK_id, false);
    RankManager::Save();
}

void OpenRace::GiveUp() {
    if (IsForCups()) LoseCups();
    if (IsRanked()) LosePoints();
}

void OpenRace::Close() {
    bool isRidden = GameManager::initialized && GameManager::LevelRecord->IsAgainstOthers() &&
                    GameManager::playerState && GameManager::timer && GameManager::timer->Enabled();
    if (!isRidden) return;  // a result has stopped its clock for good
    // Lives until Close returns, so both the surrender and the result below fall within its scope.
    Files::Together save;
    if (!GameManager::playerState->finished) return GiveUp();
    UIManager::SwitchScreen(GameManager::LevelRecord->IsRankPlayer() ? GameScreenType::RankPostGame
                                                                     : GameScreenType::MultiplayerPostGame);
    // The result component is taken from the current screen, so the switch above has to come
    // first.
    Ref<VersusPostGame> result = UIManager::GetCurrentScreen()->Get<VersusPostGame>();
    result->ConfirmGame();
    result->PostGame();
}
