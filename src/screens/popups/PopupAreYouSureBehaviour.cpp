#include "screens/popups/PopupAreYouSureBehaviour.h"

#include <algorithm>

#include "bike/BikeStateData.h"
#include "data/BikeData.h"
#include "data/DataManager.h"
#include "data/LevelData.h"
#include "engine/base/Text.h"
#include "engine/scene/Fields.h"
#include "objects/PickupManager.h"
#include "online/MultiplayerManager.h"
#include "online/RankManager.h"
#include "race/GameManager.h"
#include "screens/LeavingGate.h"
#include "ui/UIManager.h"

template struct Registered<PopupAreYouSureBehaviour>;

static bool IsMultiplayerRace() {
    const auto& level = LevelLineupManager::data().SelectedRecord();
    return level && level->IsMultiplayer() && MultiplayerManager::CurrentOpponent;
}

static bool IsRankedRace() {
    const auto& level = LevelLineupManager::data().SelectedRecord();
    return level && level->IsRankPlayer() && RankManager::currentOpponent;
}

void PopupAreYouSureBehaviour::Describe(Fields& fields) {
    fields("_cups", _cups);
    fields("_quit", _quit);
}

void PopupAreYouSureBehaviour::OnCreate() {
    _quit->Clicked.Add(Action<>(this, &PopupAreYouSureBehaviour::Quit));
}

void PopupAreYouSureBehaviour::OnEnable() {
    if (IsMultiplayerRace()) {
        _cups->SetText("-" + ToText(MultiplayerManager::CurrentOpponent->CupsTrackLose));
    } else if (IsRankedRace()) {
        _cups->SetText("-" + ToText(RankManager::currentOpponent->IntegralLose));
    }
}

// The race goes on behind the question. Once it is over, there is nothing left to give up.
void PopupAreYouSureBehaviour::OnFrame() {
    bool hasResult = UIManager::currentScreenType == GameScreenType::MultiplayerPostGame ||
                     UIManager::currentScreenType == GameScreenType::RankPostGame;
    if (hasResult || (GameManager::playerState && GameManager::playerState->finished)) Close();
}

void PopupAreYouSureBehaviour::Close() {
    UIManager::ToggleScreen(GameScreenType::PopupAreYouSure, false);
    UIManager::ToggleScreen(GameScreenType::PopupAreYouSureRank, false);
}

void PopupAreYouSureBehaviour::LoseRace() {
    const MPOpponent& opponent = *MultiplayerManager::CurrentOpponent;
    int loss = std::min(opponent.CupsTrackLose, MultiplayerManager::Cups());
    if (loss == 0) return;
    MultiplayerManager::SetCups(MultiplayerManager::Cups() - loss);
    MultiplayerManager::MPUpdateCups(opponent.PK_id, false);
}

// The coins of the ride stay his.
void PopupAreYouSureBehaviour::LoseRankedRace() {
    int coins = PickupManager::CoinsCollected;
    auto bike = BikeLineupManager::data().GetSelected();
    int bonus = bike && bike->Features ? static_cast<int>(bike->Features->GetExtraSpCoins() * coins) : 0;
    DataManager::SetCoins(DataManager::Coins() + coins + bonus);
    RankManager::lastGameWin = false;
    ++RankManager::raceCount;
    RankManager::RankUpdateIntegral(RankManager::currentOpponent->PK_id, false);
    RankManager::Save();
}

// Also without an opponent, the question goes: it would hold back every popup that waits.
void PopupAreYouSureBehaviour::Quit() {
    if (IsMultiplayerRace()) LoseRace();
    if (IsRankedRace()) LoseRankedRace();
    Close();
    LeavingGate::EndRace(GameScreenType::Levels);
}
