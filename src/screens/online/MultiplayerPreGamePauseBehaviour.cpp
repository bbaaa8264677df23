/*
 * Points the pause menu's buttons at the screens of the selected kind of race each time it opens,
 * and lets them send their game commands only once the race has started.
 */
#include "screens/online/MultiplayerPreGamePauseBehaviour.h"

#include "data/LevelData.h"
#include "data/RaceState.h"
#include "screens/GameButtons.h"
#include "ui/UIButtons.h"

template struct Registered<MultiplayerPreGamePauseBehaviour>;

void MultiplayerPreGamePauseBehaviour::OnEnable() {
    bool isRanked = LevelLineupManager::data().IsSelectedRanked();
    Ref<SceneObject> resume = Object().Find("Resume"), home = Object().Find("Home");
    // Resume and home must both follow the kind of race, or the player would return to the wrong
    // screen.
    resume->Get<UIButtonSwitchScreen>()->screen =
        isRanked ? GameScreenType::RankPreGame : GameScreenType::MultiplayerPreGame;
    home->Get<UIButtonToggleScreen>()->screen =
        isRanked ? GameScreenType::PopupAreYouSureRank : GameScreenType::PopupAreYouSure;
    // Who waits before the start hasn't paused the race.
    for (const Ref<SceneObject>& button : {resume, home, Object().Find("Settings")})
        button->Get<UIButtonGameCommand>()->SetEnabled(RaceState::RaceStarted);
}
