#include "screens/popups/PopupAreYouSureBehaviour.h"

#include "bike/BikeStateData.h"
#include "engine/base/Text.h"
#include "engine/scene/Fields.h"
#include "race/GameManager.h"
#include "screens/LeavingGate.h"
#include "screens/online/OpenRace.h"
#include "ui/UIManager.h"

template struct Registered<PopupAreYouSureBehaviour>;

void PopupAreYouSureBehaviour::Describe(Fields& fields) {
    fields("_cups", _cups);
    fields("_quit", _quit);
}

void PopupAreYouSureBehaviour::OnCreate() {
    _quit->Clicked.Add(Action<>(this, &PopupAreYouSureBehaviour::Quit));
}

void PopupAreYouSureBehaviour::OnEnable() {
    if (std::optional<int> stake = OpenRace::Stake()) _cups->SetText("-" + ToText(*stake));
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

// Also without an opponent, the question goes: it would hold back every popup that waits.
void PopupAreYouSureBehaviour::Quit() {
    OpenRace::GiveUp();
    Close();
    LeavingGate::EndRace(GameScreenType::Levels);
}
