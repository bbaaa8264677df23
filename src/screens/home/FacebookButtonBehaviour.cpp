/*
 * Two buttons that log the player in to Facebook through the multiplayer manager. Neither keeps
 * the state of the log-in: both read HasFB and listen to the manager's delegate while they are
 * enabled, since the answer comes later than the press. The one in the settings switches between
 * logging in and out, the one beside the name question hides once it isn't needed and tells its
 * owner.
 */
#include "screens/home/FacebookButtonBehaviour.h"

#include "core/extensions/EngineUiExtensions.h"
#include "data/Localization.h"
#include "engine/scene/Fields.h"
#include "online/MultiplayerManager.h"

using EngineUiExtensions::TrySetText;

template struct Registered<FacebookButtonBehaviour>;
template struct Registered<FacebookNameInputButtonBehaviour>;

// --- In the settings ---

void FacebookButtonBehaviour::Describe(Fields& fields) {
    fields("_button", _button);
    fields("_text", _text);
}

void FacebookButtonBehaviour::OnCreate() {
    _button->Object().SetActive(false);
    // Added at creation and not in OnEnable, so showing the button again doesn't add the handler a
    // second time.
    _button->Clicked.Add(Action<>(this, &FacebookButtonBehaviour::PressedFB));
}

void FacebookButtonBehaviour::OnEnable() {
    ShowState();
    MultiplayerManager::callbackHasFBDelegate.AddOnce(Action<>(this, &FacebookButtonBehaviour::ShowState));
}

void FacebookButtonBehaviour::OnDisable() {
    // The Action is built anew, so object and method must be the same as in OnEnable for it to be
    // found.
    MultiplayerManager::callbackHasFBDelegate.Remove(Action<>(this, &FacebookButtonBehaviour::ShowState));
}

void FacebookButtonBehaviour::ShowState() {
    // The text names what a press will do, not the present state: whoever is logged in reads the
    // text for logging out.
    TrySetText(_text, Translated(MultiplayerManager::HasFB ? "UI:Settings:LogOut" : "UI:Settings:LogIn"));
}

void FacebookButtonBehaviour::PressedFB() {
    // After a log-in the text is left to the delegate. A log-out changes it right away.
    if (!MultiplayerManager::HasFB) return MultiplayerManager::FBConnect();
    MultiplayerManager::FBLogOut();
    ShowState();
}

// --- Beside the question for a name ---

void FacebookNameInputButtonBehaviour::Describe(Fields& fields) {
    fields("_button", _button);
    fields("_text", _text);
}

void FacebookNameInputButtonBehaviour::OnCreate() {
    _button->Object().SetActive(false);
    _button->Clicked.Add(Action<>(this, &FacebookNameInputButtonBehaviour::PressedFB));
}

void FacebookNameInputButtonBehaviour::OnEnable() {
    // Whoever is logged in already never sees the button, and LoggedInCallback isn't called for
    // them.
    if (MultiplayerManager::HasFB) return Object().SetActive(false);
    TrySetText(_text, Translated("UI:Settings:LogIn"));
    MultiplayerManager::callbackHasFBDelegate.AddOnce(
        Action<>(this, &FacebookNameInputButtonBehaviour::LoggedIn));
}

void FacebookNameInputButtonBehaviour::OnDisable() {
    MultiplayerManager::callbackHasFBDelegate.Remove(
        Action<>(this, &FacebookNameInputButtonBehaviour::LoggedIn));
}

void FacebookNameInputButtonBehaviour::PressedFB() { MultiplayerManager::FBConnect(); }

void FacebookNameInputButtonBehaviour::LoggedIn() {
    // The delegate may also report that there is no log-in. Then the button stays for another try,
    // and the owner hears nothing.
    Object().SetActive(!MultiplayerManager::HasFB);
    if (MultiplayerManager::HasFB) LoggedInCallback();
}
