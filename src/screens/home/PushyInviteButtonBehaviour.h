#pragma once

#include "engine/base/DateTime.h"
#include "engine/ui/Button.h"

// Invites friends. Where they bring coins, its pointer reminds of it until it has been pressed.
class PushyInviteButtonBehaviour : public Component {
public:
    void SetVisibility(bool value);
    static bool TimestampIsOldEnough();  // has nobody been invited for 90 minutes?
    static bool GetTimestamp(const std::string& key, DateTime& date);

    void OnCreate() override;
    void OnEnable() override;

private:
    static constexpr int MINUTES_TO_WAIT_TILL_NEXT_INVITE_OFFER = 90;

    void OnClick();
    void ShowPointer(bool show);

    bool _wasPressed = false;
};
