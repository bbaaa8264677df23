#pragma once

#include "rewards/wheel/SpinManager.h"
#include "screens/home/FooterButtons.h"

// The way from home to the prize wheel. It tells when the next spin is free.
class FooterDailyBonusBehaviour : public FooterButton {
public:
    void OnDailyBonusClicked();
    bool DailyBonusLocked() const;

    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnFrame() override;

protected:
    void OnClicked() override { OnDailyBonusClicked(); }

private:
    void ShowBubble() const;

    Ref<SceneObject> _infoBubble;
    Ref<Label> _infoText;
    int _starsToUnlock = SpinManager::StarsToUnlock;
    Ref<SceneObject> _available;
    Ref<SceneObject> _notAvailable;
    Ref<Label> _timeLeft;
    Ref<Label> _infoTitle;
};
