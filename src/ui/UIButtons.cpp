/*
 * Buttons that switch or toggle screens, and a click sound. The shared base offers Click and Press
 * as operations and can also act on the back key; the derived classes supply Act, which calls the
 * screen manager. The plain switch and toggle do nothing while the race state locks buttons.
 */
#include "ui/UIButtons.h"

#include "data/RaceState.h"
#include "engine/scene/Fields.h"
#include "engine/ui/Button.h"
#include "ui/AudioController.h"
#include "ui/BackKey.h"
#include "ui/UIManager.h"

template struct Registered<UIButtonSwitchScreen>;
template struct Registered<UIButtonToggleScreen>;
template struct Registered<UIButtonSwitchScreenTab>;
template struct Registered<UIClickSound>;

void UIButtonAction::Describe(Fields& fields) {
    fields("trigger", trigger);
    fields("TriggerOnBackButton", TriggerOnBackButton);
    fields.Operation("Click", this, &UIButtonAction::Click);
    fields.Operation("Press", this, &UIButtonAction::Press);
}

void UIButtonAction::OnFrame() {
    // The back key goes straight to Act, so the trigger setting is not consulted here.
    if (TriggerOnBackButton && BackKey::WasPressedOn(Object())) Act();
}

// Does nothing on an object without a button.
void UIButtonAction::BindToOwnButton() {
    if (Ref<Button> button = Get<Button>()) button->Clicked.Add(Action<>(this, &UIButtonAction::Click));
}

void UIButtonSwitchScreen::Describe(Fields& fields) {
    // The base fields and operations must be described too, or the trigger settings would be lost.
    UIButtonAction::Describe(fields);
    fields("screen", screen);
}

void UIButtonSwitchScreen::Act() {
    if (!RaceState::LockButtons) UIManager::SwitchScreen(screen);
}

void UIButtonToggleScreen::Describe(Fields& fields) {
    UIButtonAction::Describe(fields);
    fields("screen", screen);
}

void UIButtonToggleScreen::Act() {
    if (!RaceState::LockButtons) UIManager::ToggleScreen(screen);
}

void UIButtonSwitchScreenTab::Describe(Fields& fields) {
    UIButtonAction::Describe(fields);
    fields("screen", screen);
    fields("tab", tab);
    fields("subTab", subTab);
}

void UIButtonSwitchScreenTab::Act() {
    // The screen is switched first, then the tab within it is chosen.
    UIManager::SwitchScreen(screen);
    UIManager::SwitchScreenTab(screen, tab, subTab);
}

void UIClickSound::Describe(Fields& fields) {
    fields("soundName", soundName);
    fields("Trigger", Trigger);
}

void UIClickSound::PlayOn(UITrigger event) const {
    // Events other than the configured one stay silent.
    if (event == Trigger) AudioController::PlaySound(soundName, 0);
}
