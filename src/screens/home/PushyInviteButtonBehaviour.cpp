/*
 * Decides whether an invite button draws attention to itself with a pointer. The choice is made at
 * each enabling and not updated in between, so a waiting time that runs out while the button is on
 * screen shows at the next enabling. A press hides the pointer at once, and _wasPressed is never
 * cleared, so it stays hidden for the life of this component.
 */
#include "screens/home/PushyInviteButtonBehaviour.h"

#include "core/ServerTime.h"
#include "core/Utils.h"
#include "data/PlayerState.h"
#include "engine/storage/Preferences.h"
#include "native/SocialNetwork.h"

template struct Registered<PushyInviteButtonBehaviour>;

void PushyInviteButtonBehaviour::OnCreate() {
    Get<Button>()->Clicked.Add(Action<>(this, &PushyInviteButtonBehaviour::OnClick));
}

void PushyInviteButtonBehaviour::OnEnable() {
    bool pays = SocialNetwork::Current().NeedsLogInToShare();
    ShowPointer(pays && !_wasPressed && PlayerState::RaceCount > 0 && TimestampIsOldEnough());
}

void PushyInviteButtonBehaviour::OnClick() {
    _wasPressed = true;
    ShowPointer(false);
}

void PushyInviteButtonBehaviour::ShowPointer(bool show) {
    if (Ref<SceneObject> pointer = Object().Find("Pointer")) pointer->SetActive(show);
}

void PushyInviteButtonBehaviour::SetVisibility(bool value) {
    Get<Button>()->SetEnabled(value);
    Utils::ShowChildrenGraphics(Object(), value);
}

// `date` is written in both cases; after false it holds a default DateTime and must not be used.
bool PushyInviteButtonBehaviour::GetTimestamp(const std::string& key, DateTime& date) {
    auto stored = DateTime::Parse(Preferences::GetText(key));
    date = stored.value_or(DateTime());
    return stored.has_value();
}

bool PushyInviteButtonBehaviour::TimestampIsOldEnough() {
    DateTime last;
    if (!GetTimestamp("LastInviteTimestamp", last)) return true;
    // 90 minutes are 5400 seconds: at 5399 it is still too early, at 5400 the wait is over.
    return (ServerTime::Now() - last).TotalSeconds() >= MINUTES_TO_WAIT_TILL_NEXT_INVITE_OFFER * 60;
}
