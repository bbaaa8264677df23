/*
 * Declares the component that starts the entrance by number and signals its end.
 */
#pragma once

#include "engine/animation/Animator.h"

// The home screen's entrance.
class SplashAnimation : public Component {
public:
    // These numbers reach the animator unchanged as "transitionId", so its transitions have to
    // agree with them.
    static constexpr int LongAnimation = 1;
    static constexpr int ShortAnimation = 2;
    static constexpr int ToEndAnimation = 3;
    Signal<> Finished;

    void SetAnimation(int transitionId);
    void SetAnimatorEnabled(bool state);

    void Describe(Fields& fields) override;
    void OnCreate() override;

private:
    void OnSplashAnimationFinished() { Finished(); }

    Ref<Animator> _animator;
    float _defaultScale = 1.28f;
};
