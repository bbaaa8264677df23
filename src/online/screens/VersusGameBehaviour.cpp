/*
 * Runs the display of a race against another rider: time, race meter, coins, tricks and buttons.
 * OnCreate looks up the panels and OnEnable shows them with the current count. From then on
 * OnFrame sits out a few frames, awards flips, keeps the coin count up to date and calls
 * FollowRace, where the kind of race decides what happens next. Flips arrive from the bike through
 * the setters and wait in fields until the next frame that awards them.
 */
#include "online/screens/VersusGameBehaviour.h"

#include "bike/BikeStateData.h"
#include "core/StartupState.h"
#include "core/extensions/EngineUiExtensions.h"
#include "data/DataManager.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Canvas.h"
#include "level/LevelState.h"
#include "objects/PickupManager.h"
#include "race/GameManager.h"
#include "rewards/AchievementData.h"
#include "screens/CoinDisplays.h"
#include "screens/GameBehaviour.h"
#include "screens/TrickAnimations.h"

using EngineUiExtensions::TrySetActive;

void VersusGameBehaviour::Describe(Fields& fields) {
    fields("TrickNotificationHolder", TrickNotificationHolder);
}

// --- Being shown ---

void VersusGameBehaviour::OnCreate() {
    TakePanels();
    coinCollectAnimator = Object().Find("CoinCollectAnimation")->Get<CoinCollectAnimationBehavior>();
    pauseButton = Object().Find("PauseButton");
    restartButton = Object().Find("RestartButton");
    skipButton = Object().Find("SkipButton");
    // Hidden from the start; bringing it up is left to the derived screens.
    skipButton->SetActive(false);
}

// The time stays where the canvas of moving parts has it; one that an earlier screen has left there goes.
void VersusGameBehaviour::TakePanels() {
    canvasDynamicTr = Scene::Find("CanvasDynamic");
    if (Ref<Canvas> canvas = canvasDynamicTr->Get<Canvas>()) canvas->SetEnabled(true);
    // Gathered first and destroyed afterwards, because destroying a child would shift the indices
    // of the loop.
    std::vector<Ref<SceneObject>> old;
    for (int i = 0; i < canvasDynamicTr->ChildCount(); ++i) {
        const std::string& name = canvasDynamicTr->Child(i).Name();
        if (name == "TimeDisplay_MP" || name == "LevelCoinPanel_MP") old.push_back(canvasDynamicTr->Child(i));
    }
    // Has to happen before this screen's own time display is renamed and moved to the canvas, or
    // it would be destroyed along with the old ones.
    for (const Ref<SceneObject>& panel : old) panel->DestroyNow();

    timeDisplayTr = Object().Find("TimeDisplay");
    racemeterTr = Object().Find("Racemeter");
    coinDisplayTr = Object().Find("LevelCoinPanel");
    for (const Ref<SceneObject>& panel : {timeDisplayTr, racemeterTr}) {
        panel->SetName(panel->Name() + "_MP");
        panel->SetActive(false);
    }
    // From here on it no longer lies beneath this object, so OnEnable and OnDisable must show and
    // hide it themselves.
    timeDisplayTr->SetParent(canvasDynamicTr.Get(), false);
    racemeterTr->MoveToFirst();  // coins fly over it
}

void VersusGameBehaviour::OnEnable() {
    if (!StartupState::Initialized) return;
    GameManager::RaceStarted = true;
    for (const Ref<SceneObject>& panel : {timeDisplayTr, racemeterTr, coinDisplayTr})
        TrySetActive(panel, true);
    // Taken over before the first frame, so that coins already collected don't set off the
    // animation.
    _coins = PickupManager::CoinsCollected;
    ShowCoins();
    ShowButtons();
}

// Whoever has finished can't get away from his result.
void VersusGameBehaviour::ShowButtons() const {
    // Without a player state the buttons show, as they do before the finish.
    bool shows = !GameManager::playerState || !GameManager::playerState->finished;
    TrySetActive(pauseButton, shows);
    TrySetActive(restartButton, shows);
}

void VersusGameBehaviour::OnDisable() {
    if (!StartupState::Initialized) return;
    for (const Ref<SceneObject>& panel : {timeDisplayTr, racemeterTr, coinDisplayTr})
        TrySetActive(panel, false);
    Reset();
}

void VersusGameBehaviour::Reset() {
    // Makes OnFrame sit out its first frames again, and HasWaited below count from zero.
    frame = 0;
    secondsSinceFinish = 0;
    TrySetActive(skipButton, false);
}

// --- While it runs ---

void VersusGameBehaviour::ShowLandingNotification(float angleDelta) {
    if (DataManager::ShowLanding()) TrickNotificationHolder->ShowLandingAward(angleDelta);
}

void VersusGameBehaviour::OnFrame() {
    ShowButtons();
    constexpr int IdleFrames = 3;
    // Three calls only count, 0 to 1 to 2 to 3, and the fourth goes on. The buttons are kept up to
    // date even then.
    if (frame < IdleFrames) {
        ++frame;
        return;
    }
    AwardFlips();
    // Between a restart and the screen that follows it, the race stays paused.
    if (GameManager::initialized && LevelState::loadedLevel && GameManager::AllReady &&
        GameManager::gamePaused)
        GameManager::ExecuteCommand(GameCommand::PauseOff);
    // Stores the new count while comparing the old one. Any change counts, and three coins within
    // one frame still make one call for a flying coin.
    if (std::exchange(_coins, PickupManager::CoinsCollected) != PickupManager::CoinsCollected) {
        ShowCoins();
        coinCollectAnimator->SpawnCoinRandomly(
            Action<>(this, [this] { coinDisplayTr->Get<LevelCoinPanelBehavior>()->Blink(); }));
    }
    // FollowRace may rely on there being a player state.
    if (!GameManager::playerState) return;
    FollowRace();
    GameManager::CheckBikeAgainstBounds();
}

void VersusGameBehaviour::ShowCoins() {
    coinDisplayTr->Find("CoinText")->Get<Label>()->SetText(ToText(_coins));
}

void VersusGameBehaviour::AwardFlips() {
    // Takes the flips by reference and sets them to zero at the end, so they are awarded once. Two
    // front flips show one notice, add 2 to the achievement and 2 to FlipCount.
    auto award = [&](int& flips, TrickType type, AchievementType achievement) {
        if (flips <= 0) return;
        TrickNotificationHolder->ShowManualTrickAward(type, flips);
        AchievementData::Instance().Increment(achievement, flips);
        GameManager::FlipCount += std::exchange(flips, 0);
    };
    award(_frontFlips, TrickType::FrontFlip, AchievementType::FrontflipsMade);
    award(_backFlips, TrickType::BackFlip, AchievementType::BackflipsMade);
    if (GameManager::playerState && GameManager::playerState->stunt && !GameManager::playerState->finished)
        TrickNotificationHolder->ShowIdleTrickAward();
}

bool VersusGameBehaviour::HasWaited(float seconds) {
    // Time is added only after the check: with frames of 0.5 seconds, a wait of 1 second is over
    // at the third call. The sum is shared, so asking twice in a frame would count that frame
    // twice.
    if (secondsSinceFinish >= seconds) return true;
    secondsSinceFinish += Time::Delta;
    return false;
}
