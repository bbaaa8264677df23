/*
 * Leads a multiplayer race from a crash to the next screen, and fills the small panels that go
 * with it. GameManager::multiPlayerRestarts ties the parts together: with at least 1 left a crash
 * leads to the crash screen, whose start button then goes back to the pre-game screen, and with
 * none the race ends at the post-game screen.
 */
#include "screens/online/MultiplayerGameBehaviour.h"

#include "bike/BikeStateData.h"
#include "core/StartupState.h"
#include "core/extensions/EngineUiExtensions.h"
#include "data/LevelData.h"
#include "engine/base/Text.h"
#include "engine/scene/Fields.h"
#include "race/GameManager.h"
#include "screens/GameButtons.h"
#include "ui/UIButtons.h"
#include "ui/UIManager.h"

template struct Registered<MultiplayerGameBehaviour>;
template struct Registered<MultiplayerCrashBehaviour>;
template struct Registered<FallenRiderBehaviour>;
template struct Registered<MultiplayerLivesPanelBehaviour>;
template struct Registered<MultiplayerDifficultyInfoPanelBehaviour>;
template struct Registered<MultiplayerInfoPanelBubblesBehaviour>;

// --- The race ---

GameScreenType MultiplayerGameBehaviour::GetCorrectFinishScreen() {
    return GameScreenType::MultiplayerPostGame;
}

void MultiplayerGameBehaviour::SwitchToCorrectMPPostGameScreen() {
    UIManager::SwitchScreen(GetCorrectFinishScreen());
}

void MultiplayerGameBehaviour::FollowRace() {
    constexpr float waitAfterFinish = 1.6f;
    // Whoever crashes after the finish is left alone here, like those still riding.
    if (!GameManager::playerState->dead || GameManager::playerState->finished) return;
    // With a restart left the screen changes at once; without one the crash stays in view for
    // waitAfterFinish first.
    if (GameManager::multiPlayerRestarts >= 1) {
        UIManager::SwitchScreen(GameScreenType::MultiplayerCrash);
    } else if (HasWaited(waitAfterFinish)) {
        Reset();
        SwitchToCorrectMPPostGameScreen();
    }
}

// --- After a crash ---

void MultiplayerCrashBehaviour::OnCreate() {
    Ref<SceneObject> start = Object().Find("StartButton");
    switchScreenComponent = start->Get<UIButtonSwitchScreen>();
    gameCommandComponent = start->Get<UIButtonGameCommand>();
}

void MultiplayerCrashBehaviour::OnEnable() {
    if (!StartupState::Initialized) return;
    bool hasRestarts = GameManager::multiPlayerRestarts != 0;
    switchScreenComponent->screen =
        hasRestarts ? GameScreenType::MultiplayerPreGame : GameScreenType::MultiplayerPostGame;
    // Without a restart the same button only switches to the post-game screen, so its game command
    // is turned off.
    gameCommandComponent->SetEnabled(hasRestarts);
}

void FallenRiderBehaviour::OnFrame() { GameManager::CheckBikeAgainstBounds(); }

// --- What is left, and what it is about ---

void MultiplayerLivesPanelBehaviour::Describe(Fields& fields) { fields("liveVisuals", liveVisuals); }

// Mark 0 stands for the ride itself, hence the <=: with 2 restarts left, marks 0, 1 and 2 are lit.
// The index is compared as a signed number, so a count of -1 lights none.
void MultiplayerLivesPanelBehaviour::ShowLives() const {
    bool isMultiplayer = GameManager::LevelRecord && GameManager::LevelRecord->IsMultiplayer();
    for (std::size_t i = 0; i < liveVisuals.size(); ++i)
        EngineUiExtensions::TrySetActive(
            liveVisuals[i], isMultiplayer && static_cast<int>(i) <= GameManager::multiPlayerRestarts);
}

void MultiplayerDifficultyInfoPanelBehaviour::OnCreate() {
    cupText = Object().Find("CupText")->Get<Label>();
    coinText = Object().Find("CoinText")->Get<Label>();
    // Must come before the two calls below, as Show does nothing until it is set.
    initialized = true;
    SetCups(0);
    SetCoins(0);
}

// Only gains get a sign of their own: 5 gives "+5", 0 gives "0" and -3 gives "-3".
void MultiplayerDifficultyInfoPanelBehaviour::Show(const Ref<Label>& text, int value) const {
    if (initialized) text->SetText((value < 1 ? "" : "+") + ToText(value));
}
