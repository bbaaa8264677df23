#include "screens/home/PushyInviteButtonBehaviour.h"

#include "app/ServerTime.h"
#include "core/Utils.h"
#include "engine/storage/Preferences.h"

static const Registered<PushyInviteButtonBehaviour> registered("PushyInviteButtonBehaviour");

void PushyInviteButtonBehaviour::OnCreate() {
    button = Get<Button>();
    image = Get<Image>();
    button->Clicked.Add(Action<>(this, &PushyInviteButtonBehaviour::OnClick));
}

void PushyInviteButtonBehaviour::OnClick() {
    if (Ref<SceneObject> pointer = Object().Find("Pointer")) pointer->SetActive(false);
}

void PushyInviteButtonBehaviour::SetVisibility(bool value) {
    visible = value;
    if (image) image->SetEnabled(value);
    if (button) button->SetEnabled(value);
    Utils::ShowChildrenGraphics(Object(), value);
}

void PushyInviteButtonBehaviour::OnFrame() {
    if (!updatePointerOnce) return;
    timestampIsOld = TimestampIsOldEnough();
    updatePointerOnce = !timestampIsOld;
}

bool PushyInviteButtonBehaviour::GetTimestamp(const std::string& key, DateTime& date) {
    auto stored = DateTime::Parse(Preferences::GetText(key));
    date = stored.value_or(DateTime());
    return stored.has_value();
}

bool PushyInviteButtonBehaviour::TimestampIsOldEnough() {
    DateTime last;
    if (!GetTimestamp("LastInviteTimestamp", last)) return true;
    return (ServerTime::Now() - last).TotalSeconds() >= MINUTES_TO_WAIT_TILL_NEXT_INVITE_OFFER * 60;
}
