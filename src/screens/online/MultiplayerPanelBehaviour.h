#pragma once

#include "engine/ui/Graphic.h"

class PointerUpHandler;
class UIButtonSimpleDelegate;

// The panel for races for cups: what has been won so far, and a button that races as soon as the player is
// logged in. No template has it yet: the home screen's footer leads to them.
class MultiplayerPanelBehaviour : public Component {
public:
    enum class MPStatus { LOCKED_W_MESSAGE, LOCKED, READY, CONNECTING };

    static bool CheckIfLocked();
    void SetRaceButton();  // as its state is
    void OnlineCheck();
    void CheckIfOnline();
    void EnableRaceButton(bool value);
    void OnRaceClick();
    void ToggleTabs(bool) {}
    MPStatus Status() const { return _mpStatus; }

    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnEnable() override;
    void OnFrame() override;
    void OnDisable() override;

private:
    Routine WaitForServer();
    void Connected();
    void ShowLocked() const;
    void ShowOpen() const;
    void Write(const char* text, int grey, int largest);

    MPStatus _mpStatus = MPStatus::LOCKED;
    bool _hasInternet = false;
    Ref<UIButtonSimpleDelegate> _raceButton;
    Ref<Image> _raceBtnImg;
    Ref<SceneObject> _mpText;           // why it is locked
    std::vector<Ref<Sprite>> btnImage;  // ready, and not ready
    Ref<SceneObject> _winBonusPanel;
    Ref<SceneObject> _newMessage;
    Ref<SceneObject> _cupDisplay;
    Ref<PointerUpHandler> _achievements;
    Ref<PointerUpHandler> _leaderboard;
    Ref<SceneObject> _glint;
    Ref<SceneObject> _cupsText;
    Ref<Label> _unlockAtText;
    Ref<Label> _btnText;
    Ref<SceneObject> _achievementNotification;
    int resizeSize = 24;  // up to which the button's text grows
};
