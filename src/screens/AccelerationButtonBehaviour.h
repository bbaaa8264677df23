#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/ui/Graphic.h"

// The throttle on the screen before a race: pressing it starts the ride, and a finger that stays on it gives
// gas at once. The first levels tell what it is.
class AccelerationButtonBehaviour : public Component {
public:
    void OnCreate() override;
    void OnEnable() override;
    void OnFrame() override;
    void OnPointerDown(PointerEvent&) override;
    void OnPointerUp(PointerEvent&) override;

private:
    void ShowHints() const;

    Ref<SceneObject> highlightGas;  // while it is pressed
    bool woundUp = false;           // pressed: the next frame starts the ride
};

// The brake beside it does the same.
class BrakeButtonBehaviour : public Component {
public:
    void OnEnable() override { switchToGame = false; }
    void OnFrame() override;
    void OnPointerDown(PointerEvent&) override { switchToGame = true; }

private:
    bool switchToGame = false;
};

// Turns with the device, to see what its sensor says. No template has it yet.
class AccelerometerInputTest : public Component {
public:
    void Describe(Fields& fields) override;
    void OnStart() override;
    void OnFrame() override;

private:
    float AccelerometerUpdateInterval = 1 / 60.0f;
    float LowPassKernelWidthInSeconds = 1;
    float LowPassFilterFactor = 0;
    float lowPassValueX = 0;
    bool useLerp = true;
};
