/*
 * Runs the screen of a race, with its announcements and its coin counter. The screen reads the
 * shared GameManager::playerState and switches to the result or the crash once the rider has
 * finished or died; losing focus brings the result and the payment of the coins forward. The
 * announcer listens to GameManager only while it is enabled. The counter keeps no state but a flag
 * in its Animator.
 */
#include "screens/GameBehaviour.h"

#include "bike/BikeStateData.h"
#include "core/extensions/EngineUiExtensions.h"
#include "data/LevelData.h"
#include "data/Localization.h"
#include "engine/base/Text.h"
#include "engine/scene/Fields.h"
#include "engine/ui/UiEvents.h"
#include "race/GameManager.h"
#include "screens/LeavingGate.h"
#include "screens/TrickAnimations.h"
#include "ui/BackKey.h"
#include "ui/UIButtons.h"
#include "ui/UIManager.h"

using EngineUiExtensions::TrySetActive;
using EngineUiExtensions::TrySetSceneObjectActive;

template struct Registered<GameBehaviour>;
template struct Registered<GameAnnouncmentNotificationsBehaviour>;
template struct Registered<LevelCoinPanelBehavior>;

// --- The race ---

void GameBehaviour::OnCreate() {
    RaceScreenBehaviour::OnCreate();
    TakeToCanvas({coinDisplay, timeDisplay}, "_SP");
    // In multiplayer the pause button leads to another screen. OnFocus clicks this same button, so
    // it follows the change.
    if (pauseButton && LevelLineupManager::data().IsSelectedMultiplayer())
        pauseButton->Get<UIButtonSwitchScreen>()->screen = GameScreenType::MultiplayerPause;
}

void GameBehaviour::OnFocus(bool focused) {
    // Whoever has just finished may not come back, and it is the result that keeps his time.
    if (!focused && GameManager::playerState && GameManager::playerState->finished) ShowResult();
    // CreditCoins pays once for each race, so a second loss of focus adds nothing.
    if (!focused) return LeavingGate::CreditCoins();
    // Whoever comes back in mid-air hasn't his fingers on the keys yet.
    if (pauseButton && BackKey::IsOnTop(*pauseButton)) UiEvents::Click(*pauseButton);
}

// Needs playerState to be set, since it is read unchecked. The finish is tested before death, so a
// rider with both flags still gets his result.
void GameBehaviour::FollowRace() {
    const BikeStateData& state = *GameManager::playerState;
    static constexpr float waits[] = {1.6f, 1.2f, 2, 2};  // by stars
    if (state.finished) {
        // The clamp keeps the index inside the table: no stars wait 1.6, one star 1.2, two or
        // three stars 2.
        if (HasWaited(waits[std::clamp(state.starsEarned, 0, 3)])) ShowResult();
    } else if (state.dead) {
        UIManager::SwitchScreen(GameScreenType::Crash);
    }
}

void GameBehaviour::ShowResult() {
    const LevelData& levels = LevelLineupManager::data();
    UIManager::SwitchScreen(levels.IsSelectedMultiplayer() ? GameScreenType::MultiplayerPostGame
                            : levels.IsSelectedRanked()    ? GameScreenType::RankPostGame
                                                           : GameScreenType::PostGame);
}

// --- Announcements ---

void GameAnnouncmentNotificationsBehaviour::Describe(Fields& fields) {
    fields("_checkPoint", _checkPoint);
    fields("_finish", _finish);
    fields("_container", _container);
    fields("_particles", _particles);
    fields("_animator", _animator);
}

void GameAnnouncmentNotificationsBehaviour::OnEnable() {
    GameManager::AddListener(this);
    TrySetActive(_particles, false);
    TrySetActive(_container, false);
}

void GameAnnouncmentNotificationsBehaviour::OnDisable() { GameManager::RemoveListener(this); }

// Both texts share one container and one animator, so the other text is hidden first. OnEnable has
// switched the container off; it is switched on again here before the trigger is set.
void GameAnnouncmentNotificationsBehaviour::Announce(const Ref<Label>& text, const Ref<Label>& other,
                                                     const std::string& line, const std::string& trigger) {
    TrySetSceneObjectActive(other, false);
    TrySetSceneObjectActive(text, true);
    text->SetText(line);
    TrySetActive(_container, true);
    _animator->SetTrigger(trigger);
}

void GameAnnouncmentNotificationsBehaviour::CheckpointReached(int current, int total) {
    std::string line = Fill(Translated("Checkpoint"), {ToText(current), ToText(total)});
    Announce(_checkPoint, _finish, line, "ShowCheckpoint");
}

void GameAnnouncmentNotificationsBehaviour::JustFinished() {
    Get<TrickAnimationManager>()->Hide();  // the finish is shouted in their place
    Announce(_finish, _checkPoint, Translated("Finished"), "ShowFinish");
}

// --- The coin counter ---

void LevelCoinPanelBehavior::Describe(Fields& fields) {
    fields.Operation("CoinBlinkFinished", this, &LevelCoinPanelBehavior::CoinBlinkFinished);
}

// Blink sets the flag, and CoinBlinkFinished, registered by name in Describe, clears it. Without
// an Animator nothing happens.
void LevelCoinPanelBehavior::SetBlinking(bool isBlinking) {
    if (Ref<Animator> animator = Get<Animator>()) animator->SetBool("CoinJustAdded", isBlinking);
}
