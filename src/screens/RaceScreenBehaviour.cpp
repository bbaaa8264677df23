/*
 * Keeps what a race screen displays in step with the race. Panels are taken over, if need be moved
 * to a common canvas, and then shown and hidden together with the screen. After a few idle frames,
 * OnFrame hands out awards for flips, lifts a leftover pause, follows the player's race and
 * compares the coins collected with those last shown. The counters for idle frames and for the
 * time since the finish start again whenever the screen is disabled.
 */
#include "screens/RaceScreenBehaviour.h"

#include "bike/BikeStateData.h"
#include "core/StartupState.h"
#include "core/extensions/EngineUiExtensions.h"
#include "data/AchievementData.h"
#include "data/DataManager.h"
#include "data/LevelState.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Canvas.h"
#include "objects/PickupManager.h"
#include "race/GameManager.h"
#include "screens/CoinDisplays.h"
#include "screens/GameBehaviour.h"
#include "screens/TrickAnimations.h"

using EngineUiExtensions::TrySetActive;
using EngineUiExtensions::TrySetSceneObjectActive;

void RaceScreenBehaviour::Describe(Fields& fields) {
    fields("TrickNotificationHolder", TrickNotificationHolder);
}

// --- Being shown ---

void RaceScreenBehaviour::OnCreate() {
    timeDisplay = Object().Find("TimeDisplay");
    coinDisplay = Object().Find("LevelCoinPanel");
    pauseButton = Object().Find("PauseButton");
    restartButton = Object().Find("RestartButton");
    // This object must exist, because its component is fetched at once.
    coinCollectAnimator = Object().Find("CoinCollectAnimation")->Get<CoinCollectAnimationBehavior>();
}

void RaceScreenBehaviour::TakePanel(const Ref<SceneObject>& panel, const std::string& ending) {
    panel->SetName(panel->Name() + ending);
    // Stays hidden until ShowPanels turns on everything in _panels.
    panel->SetActive(false);
    _panels.push_back(panel);
}

void RaceScreenBehaviour::TakeToCanvas(const std::vector<Ref<SceneObject>>& panels,
                                       const std::string& ending) {
    SceneObject& canvas = *Scene::Find("CanvasDynamic");
    if (Ref<Canvas> own = canvas.Get<Canvas>()) own->SetEnabled(true);
    // Panels of the same name may be left on the canvas from before. They must go before the new
    // ones are attached, or the search would find and destroy those too. DestroyNow matters here:
    // if the old panel stayed until later, the loop would keep finding it.
    for (const char* name : {"TimeDisplay", "LevelCoinPanel"})
        while (Ref<SceneObject> old = canvas.Find(name + ending)) old->DestroyNow();
    for (const Ref<SceneObject>& panel : panels) {
        TakePanel(panel, ending);
        panel->SetParent(&canvas, false);
    }
}

void RaceScreenBehaviour::ShowPanels(bool shows) const {
    for (const Ref<SceneObject>& panel : _panels) TrySetActive(panel, shows);
    TrySetSceneObjectActive(coinCollectAnimator, shows);
}

// Whoever has finished can't get away from his result.
void RaceScreenBehaviour::ShowButtons() const {
    // Without a player state nobody has finished yet, so the buttons are there.
    bool shows = !GameManager::playerState || !GameManager::playerState->finished;
    TrySetActive(pauseButton, shows);
    TrySetActive(restartButton, shows);
}

void RaceScreenBehaviour::ShowCoins() {
    // Remembers the number on display, which OnFrame compares with the present one.
    coins = PickupManager::CoinsCollected;
    coinDisplay->Find("CoinText")->Get<Label>()->SetText(ToText(coins));
}

void RaceScreenBehaviour::OnEnable() {
    if (!StartupState::Initialized) return;
    ShowPanels(true);
    ShowButtons();
    ShowCoins();
}

void RaceScreenBehaviour::OnDisable() {
    if (!StartupState::Initialized) return;
    ShowPanels(false);
    Reset();
}

void RaceScreenBehaviour::Reset() {
    frame = 0;
    secondsSinceFinish = 0;
}

// --- While it runs ---

void RaceScreenBehaviour::ShowLandingNotification(float angleDelta) {
    if (DataManager::ShowLanding()) TrickNotificationHolder->ShowLandingAward(angleDelta);
}

void RaceScreenBehaviour::OnFrame() {
    ShowButtons();
    constexpr int IdleFrames = 3;
    // For the first three frames after a reset only the buttons are kept up to date; awards, race
    // and coins wait for the fourth.
    if (frame < IdleFrames) {
        ++frame;
        return;
    }
    AwardFlips();
    // Between a restart and the screen that follows it, the race stays paused.
    if (GameManager::initialized && LevelState::loadedLevel && GameManager::AllReady &&
        GameManager::gamePaused)
        GameManager::ExecuteCommand(GameCommand::PauseOff);
    if (GameManager::playerState) {
        FollowRace();
        GameManager::CheckBikeAgainstBounds();
    }
    // One coin flies for each change, not for each coin: going from 5 to 7 in a frame sends one. A
    // fall to zero corrects the number without any.
    if (coins == PickupManager::CoinsCollected) return;
    ShowCoins();
    if (coins != 0)
        coinCollectAnimator->SpawnCoinRandomly(Action<>(this, [this] {
            // Runs when the animation calls back, and the panel may be gone by then.
            if (coinDisplay) coinDisplay->Get<LevelCoinPanelBehavior>()->Blink();
        }));
}

void RaceScreenBehaviour::AwardFlips() {
    // Takes the counter by reference and empties it, so that the same flips aren't awarded again
    // in the next frame. Two front flips give one notice for 2, raise the achievement by 2 and
    // call CountFlips with 2.
    auto award = [&](int& flips, TrickType type, AchievementType achievement) {
        if (flips <= 0) return;
        TrickNotificationHolder->ShowManualTrickAward(type, flips);
        AchievementData::Instance().Increment(achievement, flips);
        CountFlips(std::exchange(flips, 0));
    };
    award(_frontFlips, TrickType::FrontFlip, AchievementType::FrontflipsMade);
    award(_backFlips, TrickType::BackFlip, AchievementType::BackflipsMade);
    if (GameManager::playerState && GameManager::playerState->stunt && !GameManager::playerState->finished)
        TrickNotificationHolder->ShowIdleTrickAward();
}

// Each call that returns false adds the time of one frame, so call it once per frame. Waiting for
// 1 second at 0.25 per frame gives false four times and true on the fifth call. All callers share
// one clock, which runs until Reset.
bool RaceScreenBehaviour::HasWaited(float seconds) {
    if (secondsSinceFinish >= seconds) return true;
    secondsSinceFinish += Time::Delta;
    return false;
}
