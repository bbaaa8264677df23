#include "screens/GameBehaviour.h"

#include "bike/BikeStateData.h"
#include "core/extensions/EngineUiExtensions.h"
#include "data/DataManager.h"
#include "data/LevelData.h"
#include "data/Localization.h"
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
#include "screens/LeavingGate.h"
#include "screens/TrickAnimations.h"
#include "ui/UIButtons.h"
#include "ui/UIManager.h"

using EngineUiExtensions::TrySetActive;
using EngineUiExtensions::TrySetSceneObjectActive;

static const Registered<GameBehaviour> game("GameBehaviour");
static const Registered<GameAnnouncmentNotificationsBehaviour> announcer(
    "GameAnnouncmentNotificationsBehaviour");
static const Registered<LevelCoinPanelBehavior> coinPanel("LevelCoinPanelBehavior");

void GameBehaviour::Describe(Fields& fields) { fields("TrickNotificationHolder", TrickNotificationHolder); }

// --- Being shown ---

void GameBehaviour::OnCreate() {
    TakePanels();
    pauseButton = Object().Find("PauseButton");
    restartButton = Object().Find("RestartButton");
    if (pauseButton && LevelLineupManager::data().IsSelectedMultiplayer())
        pauseButton->Get<UIButtonSwitchScreen>()->screen = GameScreenType::MultiplayerPause;
    ShowCoins();
}

// Coins and time stay in view when another race screen comes: they move to a canvas of their own.
void GameBehaviour::TakePanels() {
    SceneObject& canvas = *Scene::Find("CanvasDynamic");
    if (Ref<Canvas> own = canvas.Get<Canvas>()) own->SetEnabled(true);
    std::vector<Ref<SceneObject>> old;
    for (int i = 0; i < canvas.ChildCount(); ++i) {
        const std::string& name = canvas.Child(i).Name();
        if (name == "LevelCoinPanel_SP" || name == "TimeDisplay_SP") old.push_back(canvas.Child(i));
    }
    for (const Ref<SceneObject>& panel : old) panel->DestroyNow();

    coinDisplayPanel = Object().Find("LevelCoinPanel");
    timeDisplayPanel = Object().Find("TimeDisplay");
    coinCollectAnimator = Object().Find("CoinCollectAnimation")->Get<CoinCollectAnimationBehavior>();
    coinText = coinDisplayPanel->Find("CoinText")->Get<Label>();
    for (const Ref<SceneObject>& panel : {coinDisplayPanel, timeDisplayPanel}) {
        panel->SetName(panel->Name() + "_SP");
        panel->SetActive(false);
        panel->SetParent(&canvas, false);
    }
}

void GameBehaviour::ShowPanels(bool shows) const {
    TrySetActive(timeDisplayPanel, shows);
    TrySetActive(coinDisplayPanel, shows);
    TrySetSceneObjectActive(coinCollectAnimator, shows);
}

// Whoever has finished can't get away from his result.
void GameBehaviour::ShowButtons() const {
    bool shows = !GameManager::playerState || !GameManager::playerState->finished;
    TrySetActive(pauseButton, shows);
    TrySetActive(restartButton, shows);
}

void GameBehaviour::ShowCoins() {
    coins = PickupManager::CoinsCollected;
    coinText->SetText(ToText(coins));
}

void GameBehaviour::OnEnable() {
    ShowPanels(true);
    ShowButtons();
    ShowCoins();
}

void GameBehaviour::OnFocus(bool focused) {
    if (!focused) LeavingGate::CreditCoins();
}

void GameBehaviour::OnDisable() {
    ShowPanels(false);
    secondsSinceFinish = 0;
    frame = 0;
}

// --- While it runs ---

void GameBehaviour::ShowLandingNotification(float angleDelta) {
    if (DataManager::ShowLanding()) TrickNotificationHolder->ShowLandingAward(angleDelta);
}

void GameBehaviour::OnFrame() {
    ShowButtons();
    constexpr int IdleFrames = 3;
    if (frame < IdleFrames) {
        ++frame;
        return;
    }
    AwardFlips();
    // Between a restart and the screen that follows it, the race stays paused.
    if (GameManager::initialized && LevelState::loadedLevel && GameManager::AllReady &&
        GameManager::gamePaused)
        GameManager::ExecuteCommand(GameCommand::PauseOff);
    if (GameManager::playerState) FollowRace();
    if (coins == PickupManager::CoinsCollected) return;
    ShowCoins();
    if (coins != 0)
        coinCollectAnimator->SpawnCoinRandomly(Action<>(this, [this] {
            if (coinDisplayPanel) coinDisplayPanel->Get<LevelCoinPanelBehavior>()->Blink();
        }));
}

void GameBehaviour::AwardFlips() {
    auto award = [&](int& flips, TrickType type, AchievementType achievement) {
        if (flips <= 0) return;
        TrickNotificationHolder->ShowManualTrickAward(type, flips);
        AchievementData::Instance().Increment(achievement, std::exchange(flips, 0));
    };
    award(_frontFlips, TrickType::FrontFlip, AchievementType::FrontflipsMade);
    award(_backFlips, TrickType::BackFlip, AchievementType::BackflipsMade);
    if (GameManager::playerState && GameManager::playerState->stunt && !GameManager::playerState->finished)
        TrickNotificationHolder->ShowIdleTrickAward();
}

void GameBehaviour::FollowRace() {
    const BikeStateData& state = *GameManager::playerState;
    if (state.finished) {
        static constexpr float waits[] = {1.6f, 1.2f, 2, 2};  // by stars
        if (secondsSinceFinish >= waits[std::clamp(state.starsEarned, 0, 3)]) return ShowResult();
        secondsSinceFinish += Time::Delta;
    } else if (state.dead) {
        UIManager::SwitchScreen(GameScreenType::Crash);
    }
    GameManager::CheckBikeAgainstBounds();
}

void GameBehaviour::ShowResult() {
    const auto& level = LevelLineupManager::data().SelectedRecord();
    UIManager::SwitchScreen(level && level->IsMultiplayer()  ? GameScreenType::MultiplayerPostGame
                            : level && level->IsRankPlayer() ? GameScreenType::RankPostGame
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

void GameAnnouncmentNotificationsBehaviour::Announce(const Ref<Label>& text, const Ref<Label>& other,
                                                     const std::string& line, const std::string& trigger) {
    TrySetSceneObjectActive(other, false);
    TrySetSceneObjectActive(text, true);
    text->SetText(line);
    TrySetActive(_container, true);
    _animator->SetTrigger(trigger);
}

void GameAnnouncmentNotificationsBehaviour::CheckpointReached(int current, int total) {
    std::string line = Fill(Localization::Instance().Get("Checkpoint"), {ToText(current), ToText(total)});
    Announce(_checkPoint, _finish, line, "ShowCheckpoint");
}

void GameAnnouncmentNotificationsBehaviour::JustFinished() {
    Announce(_finish, _checkPoint, Localization::Instance().Get("Finished"), "ShowFinish");
}

// --- The coin counter ---

void LevelCoinPanelBehavior::Describe(Fields& fields) {
    fields.Operation("CoinBlinkFinished", this, &LevelCoinPanelBehavior::CoinBlinkFinished);
}

void LevelCoinPanelBehavior::SetBlinking(bool isBlinking) {
    if (Ref<Animator> animator = Get<Animator>()) animator->SetBool("CoinJustAdded", isBlinking);
}
