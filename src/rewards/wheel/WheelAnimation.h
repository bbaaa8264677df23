#pragma once

#include "engine/animation/Animator.h"
#include "ui/animations/ReelValueTween.h"

// Turns a wheel to a given place as a reel turns: it starts up, runs, and slows down for long.
// No template has it yet.
class WheelAnimation : public Component {
public:
    Signal<> Done;

    void SetAndPlay(int position, float duration, float delay, int cycles);  // nothing while it plays
    void Play();
    void Stop();

    void Describe(Fields& fields) override;
    void OnEnable() override { _tweens.RefreshDealerData(); }
    void OnFrame() override;

private:
    Ref<SceneObject> _wheel;
    ReelValueTween _tweens;
    bool _reverse = false;
    bool _isPlaying = false;
    float CurrentTime = 0;
    float _delay = 0;
    bool _delayDone = false;
};

enum class WheelSpinState { Idle, Ready, Spinning, Done, Show, Collect, Finish };

// Tells when the animator beside it has shown a prize, or put it away. No template has it yet.
class WheelAnimationState : public Component {
public:
    Action<WheelSpinState> OnAnimationDone;

    void OnCreate() override;

private:
    void Left(const std::string& state);
};
