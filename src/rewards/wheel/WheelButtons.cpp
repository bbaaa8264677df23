/*
 * Drives the buttons that lead to the prize wheel or tell about it. The menu button swaps between
 * two texts while a spin is to be had and counts down otherwise; Actualize picks which of the two
 * routines runs. The video button starts hidden and hides again after use. The last one opens the
 * wheel's screen, provided that the matching mission is open.
 */
#include "rewards/wheel/WheelButtons.h"

#include "ads/SDKManager.h"
#include "core/TelemetryManager.h"
#include "core/Utils.h"
#include "core/extensions/DateTimeExtensions.h"
#include "core/extensions/EngineUiExtensions.h"
#include "data/Localization.h"
#include "engine/base/Log.h"
#include "engine/scene/Fields.h"
#include "rewards/DailyMissionData.h"
#include "rewards/wheel/SpinManager.h"
#include "ui/AlertManager.h"
#include "ui/UIManager.h"

using namespace EngineUiExtensions;

template struct Registered<WheelButtonBehaviour>;
template struct Registered<SpinForVideoButtonBehaviour>;
template struct Registered<UIButtonToWheel>;

// --- The wheel in a menu ---

void WheelButtonBehaviour::Describe(Fields& fields) {
    fields("slideTween", slideTween);
    fields("bounceTween", bounceTween);
    fields("_text", _text);
    fields("_color", _color);
}

void WheelButtonBehaviour::OnCreate() {
    Get<Button>()->Clicked.Add(Action<>(this, &WheelButtonBehaviour::OnClick));
    // Both children must exist under these names, as they are used without a check.
    winText = Object().Find("WinText")->Get<Label>();
    waitText = Object().Find("WaitText")->Get<Label>();
    if (bounceTween) bounceTween->SetEnabled(false);
}

void WheelButtonBehaviour::OnEnable() {
    // A button hidden by SetVisibility starts no routine here. Showing it again doesn't start one
    // either; that takes a call of Actualize.
    if (visible) Actualize();
}

void WheelButtonBehaviour::OnDisable() {
    if (slideTween) slideTween->SetEnabled(true);
    StopRoutines();
}

void WheelButtonBehaviour::SetVisibility(bool value) {
    visible = value;
    Get<Button>()->SetEnabled(value);
    Utils::ShowChildrenGraphics(Object(), value);
}

void WheelButtonBehaviour::Actualize() {
    // Stops the routine that ran before, so that repeated clicks don't leave several timers
    // writing to the same labels.
    StopRoutines();
    bool canSpin = SpinManager::Instance().CanSpinAnything();
    TrySetSceneObjectActive(winText, canSpin);
    TrySetSceneObjectActive(waitText, !canSpin);
    StartRoutine(canSpin ? ChangeTextTimer() : UpdateWaitTimer());
}

// textIndex starts as false, so the first call shows entry 1 and the next one entry 0. _text and
// _color therefore need two entries each.
void WheelButtonBehaviour::ChangeText() {
    std::size_t next = textIndex ? 0 : 1;
    winText->Style.Colour = _color[next];
    winText->SetText(Translated(_text[next]));
    textIndex = !textIndex;
}

// Looks for spins again every 2 seconds and simply ends when none is left. The wait text then
// comes with the next Actualize.
Routine WheelButtonBehaviour::ChangeTextTimer() {
    while (SpinManager::Instance().CanSpinAnything()) {
        ChangeText();
        co_await Seconds(2);
    }
}

Routine WheelButtonBehaviour::UpdateWaitTimer() {
    using qvt::core::extensions::DateTimeExtensions::ToShortTimeString;
    while (!SpinManager::Instance().CanSpinAnything()) {
        waitText->SetText(ToShortTimeString(SpinManager::Instance().GetTimeTillSpin()));
        co_await Seconds(1);
    }
    // Has to stay the last step: Actualize stops the running routines, this one among them, and
    // starts the one that swaps the texts.
    Actualize();
}

// --- A spin for a video ---

void SpinForVideoButtonBehaviour::OnCreate() {
    Get<Button>()->Clicked.Add(Action<>(this, &SpinForVideoButtonBehaviour::OnClick));
}

// Hidden anew at each enabling, so whoever wants to offer the video must call SetVisibility(true)
// afterwards.
void SpinForVideoButtonBehaviour::OnEnable() { SetVisibility(false); }

void SpinForVideoButtonBehaviour::SetVisibility(bool value) {
    Get<Button>()->SetEnabled(value);
    Utils::ShowChildrenGraphics(Object(), value);
}

void SpinForVideoButtonBehaviour::OnClick() {
    Log::Info("a video was asked for at the prize wheel");
    SDKManager::Instance().ShowRewardedVideoAd(RewardAdSource::DoubleSpinReward, 0, {});
    TelemetryManager::EventAdShown("rewarded_spin");
    // Hides as soon as the video was asked for, so one offer can't be clicked twice.
    SetVisibility(false);
}

// --- The way to the wheel ---

void UIButtonToWheel::Act() {
    // While the mission is locked the base's Act isn't reached, so the current screen stays open
    // behind the alert.
    if (!DailyMissionData::IsOpen(MissionSpriteType::FreeSpin))
        return AlertManager::Instance().Call(Translated("UI:DailyMissionLocked"), AlertType::Normal);
    UIManager::ToggleScreen(GameScreenType::PopupNewSpinWheel, true);
    UIButtonToggleScreen::Act();
}
