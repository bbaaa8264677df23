#pragma once

#include <memory>

#include "engine/base/Action.h"
#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"
#include "ui/IGarageScreen.h"

class BikeCustomizePanelBehaviour;
class Label;
class UIButtonSwitchScreen;
class UnlockEffectBehaviour;

// The garage: here every race begins.
class GarageBehaviour : public Component, public IGarageScreen {
public:
    void OnSelectClick();  // races on the selected level
    void LoadRegularLevel();
    void LoadMPLevel();
    void ShowBike(const std::shared_ptr<BikeRecord>& bike, bool blastIt) override;

    // Finds an opponent for the selected track, and with `isAuto` races him at once.
    static void InitFriendGameEntries(Action<bool> done, bool isAuto);
    static void SetMpOpponent();
    static void SetRankOpponent();

    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnFrame() override;

private:
    void FindOpponent();
    void OnOpponent(bool found);
    void ShowWaiting(bool isWaiting);
    void StopTimer();

    Ref<BikeCustomizePanelBehaviour> _bikeCustomizePanelBehaviour;
    Ref<UnlockEffectBehaviour> _bikeUnlockedEffect;
    Ref<UIButtonSwitchScreen> _buttonSwitch;  // back
    Ref<SceneObject> _partPanel;              // lies over the facts
    Ref<SceneObject> _mpWaitButton;
    Ref<SceneObject> _raceButton;
    Ref<Label> timeText;
    bool startMatchTime = false;
    int matchTime = 0;  // whole seconds
    float offset = 0;   // when the last one was counted
};
