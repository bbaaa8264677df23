#pragma once

#include <vector>

#include "engine/animation/Ease.h"
#include "engine/ui/Button.h"

// A prize wheel. It gathers speed, runs for a moment, and slows down so that it rests on the prize that has
// been drawn. Where it stands follows from the time alone, whatever the frame rate.
class WheelOfFortuneBehaviour : public Component {
public:
    enum class WheelState { Locked, PreStart, Starting, PreparingToStop, Stopping, PostStop };

    WheelState State = WheelState::PreStart;
    bool AllowSpin = false;  // begin as soon as the wheel is the chosen one
    Action<> onSpinningComplete;

    void StartSpinning();
    void SetLocked(bool locked);
    static float GetPrizeAngle(int prizeIndex);
    float GetSlowdownStartAngle() const;

    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnEnable() override;
    void OnFrame() override;
    void OnDisable() override;

private:
    void Turn();
    void FinishStopping();
    float AngleAfter(float seconds) const;     // turned since the spin began, without slowing down
    float SlowdownAngle(float seconds) const;  // turned since it began to slow down
    void TurnTo(float angle);

    Ref<SceneObject> _rect;        // what turns
    Curve _slowdownCurve;          // degrees per second
    float _idleSpeed = 360;        // degrees per second
    float _minRotationTime = 2;    // seconds before it slows down
    std::vector<float> _slowdown;  // degrees turned, in steps of `SlowdownStep`
    float _slowdownAngles = 0;     // all of them

    double _startedRotatingTime = 0;
    double _stoppingStartedTime = 0;  // 0: not known yet
    float _startAngle = 0;
    float _stopAngle = 0;  // where it begins to slow down
    float _angle = 0;      // not wrapped, so that pegs can be counted
    bool isOn = false;
    Ref<Toggle> toggle;
};

// What one sector holds.
class WheelOfFortuneEntryBehaviour : public Component {
public:
    int Index = 0;
    bool Premium = false;

    void Describe(Fields& fields) override;
    void OnCreate() override;

private:
    Ref<Label> _prizeIcon;
    Ref<Label> _prizeText;
};
