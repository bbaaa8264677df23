#pragma once

#include "engine/ui/Button.h"
#include "ui/UIButtonSimpleDelegate.h"

// A tip that a button opens and closes. It closes by itself after a while, also while time stands still.
class InfoTip : public Component {
public:
    void PressedInfo();
    bool IsOpen() const { return !_closed; }

    void Describe(Fields& fields) override;
    void OnEnable() override;

private:
    void ScaleTo(float scale);
    Routine CloseAfterTime();

    Ref<SceneObject> _info;
    float _secondsUntilClose = 3;
    bool _closed = true;
};

// Before the race: two buttons do it.
class PreGameInfoBehaviour : public InfoTip {
public:
    void Describe(Fields& fields) override;
    void OnCreate() override;

private:
    Ref<UIButtonSimpleDelegate> _button;
    Ref<UIButtonSimpleDelegate> _infoButton;
};

// How to restart. It opens by itself in the first races in which that helps.
class RestartInfoBehaviour : public InfoTip {
public:
    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnEnable() override;

private:
    Ref<Button> _button;
};
