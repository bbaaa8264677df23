#pragma once

#include "engine/animation/Animator.h"
#include "engine/animation/Tween.h"

// A star of a row: a grey one, and the coloured one over it. No template has it yet.
class StarObjectBehaviour : public Component {
public:
    void Init(bool on) { Turn(on, false); }
    void Turn(bool on, bool willAnim);
};

// No template has it yet.
class StarsPanelBehaviour : public Component {
public:
    void SetStars(int stars, bool willAnimate);
    Routine animStars(int stars);  // one after another

private:
    Ref<StarObjectBehaviour> Star(int number) const;  // from 1
};

// Hears the star's animation: a sound as it lands, and its end. The home screen has stars that only look so.
class StarAnimationEvents : public Component {
public:
    Action<> finishDelegate;

    void Describe(Fields& fields) override;

private:
    void PlaySound();
    void OnFinish();

    Ref<SceneObject> _shaken;  // by its weight
};

// A star that blasts in once, and rests from then on. No template has it yet.
class StarAnimationEventToggable : public Component {
public:
    Action<> finishDelegate;

    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnEnable() override;
    void OnFrame() override;

private:
    void PlaySound();
    void OnFinish() { finishDelegate(); }
    void HideParticles() const;
    Routine Rest();

    Ref<Animator> anim;
    bool toggleAnim = true;   // the blast is still to end
    bool toggleOnce = true;   // it is still to be put to rest
    bool toggleSound = true;  // the sound is still to be played
};
