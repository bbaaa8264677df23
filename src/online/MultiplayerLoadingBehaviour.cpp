/*
 * Watches how long a race has been loading and replaces the progress text by an error panel when
 * the timeout has passed. OnEnable starts the clock and clears the shared message, so what OnFrame
 * shows later was set during this wait; without one it shows a general text. The panel's Home
 * button ends the level and leads back to the level screen.
 */
#include "online/MultiplayerLoadingBehaviour.h"

#include "core/StartupState.h"
#include "core/extensions/EngineUiExtensions.h"
#include "data/Localization.h"
#include "engine/base/Time.h"
#include "engine/scene/Fields.h"
#include "engine/ui/Button.h"
#include "race/GameManager.h"
#include "ui/UIManager.h"

using EngineUiExtensions::TrySetActive;

template struct Registered<MultiplayerLoadingBehaviour>;

void MultiplayerLoadingBehaviour::Describe(Fields& fields) { fields("timeout", timeout); }

void MultiplayerLoadingBehaviour::OnCreate() {
    errorPanel = Object().Find("ErrorPanel");
    progressTextBottom = Object().Find("ProgressTextBottom");
    errorPanel->Find("Home")->Get<Button>()->Clicked.Add(&MultiplayerLoadingBehaviour::Leave);
}

void MultiplayerLoadingBehaviour::OnEnable() {
    if (!StartupState::Initialized) return;
    start = Time::RealNow;
    timeouted = false;
    ErrorMessage.clear();  // an earlier failure doesn't explain this wait
    TrySetActive(errorPanel, false);
    TrySetActive(progressTextBottom, true);
}

void MultiplayerLoadingBehaviour::OnDisable() { TrySetActive(errorPanel, false); }

void MultiplayerLoadingBehaviour::OnFrame() {
    // The flag lets the panel appear once for each wait. At a timeout of 1, exactly one second is
    // still in time.
    if (timeouted || timeout < 0 || Time::RealNow - start <= timeout) return;
    timeouted = true;
    TrySetActive(progressTextBottom, false);
    TrySetActive(errorPanel, true);
    errorPanel->Find("InfoText")
        ->Get<Label>()
        ->SetText(ErrorMessage.empty() ? Translated("UI:MultiplayerPopupLoading:Fail") : ErrorMessage);
}

void MultiplayerLoadingBehaviour::Leave() {
    GameManager::ExecuteCommand(GameCommand::KillLevel);
    UIManager::ToggleScreen(GameScreenType::PopupPreGameLoading, false);
    UIManager::SwitchScreen(GameScreenType::Levels);
}
