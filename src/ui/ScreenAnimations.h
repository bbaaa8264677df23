#pragma once

#include <optional>

#include "engine/animation/Animator.h"
#include "engine/animation/Tween.h"
#include "engine/ui/RectTransform.h"
#include "screens/PostGameCoinBehaviour.h"

// More elements that animate themselves, by steps and by sequences of their own.

// Pops up, a little larger at first. It counts frames.
class PopInBehaviour : public Component {
public:
    float ScalingAmount = 0;

    void Describe(Fields& fields) override;
    void OnCreate() override { Object().SetLocalScale(vec3(0)); }
    void OnEnable() override;
    void OnFrame() override;

private:
    int segment = 1;
    bool done = false;
};

class PulseAnimation : public Component {
public:
    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnDisable() override;

private:
    vec3 SmallScale() const;

    float speed = 0.5f;  // seconds for each half
    float scaleFactorX = 1.05f;
    float scaleFactorY = 1.05f;
    float scaleFactorSmallX = 1;
    float scaleFactorSmallY = 1;
    float scaleFactorRegular = 1;
    float delay = 0;
    bool Loop = false;
    std::optional<Sequence> sequence;
};

// Grows and settles: itself, or its children named "HUDPanel".
class OutAndBackAnimation : public Component {
public:
    enum class ObjectThatAnimatesTypes { self, child };

    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void Start(SceneObject& object);

    float speed = 0.1f;  // seconds for each half
    float scaleFactorStart = 1;
    float scaleFactorLarge = 1.05f;
    float scaleFactorEnd = 1;
    float scaleFactorRegular = 1;
    float delay = 0;
    bool Loop = false;
    ObjectThatAnimatesTypes ObjectThatAnimatesType = ObjectThatAnimatesTypes::self;
    std::vector<Sequence> sequences;
};

// Shrinks while it is pressed.
class ButtonPressAnimation : public Component {
public:
    void SetTarget(Ref<SceneObject> object) { target = object; }

    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnDisable() override;
    void OnPointerDown(PointerEvent&) override;
    void OnPointerUp(PointerEvent&) override;

private:
    SceneObject& Target() const { return target ? *target : Object(); }
    void ScaleTo(vec3 scale);

    Ref<SceneObject> target;  // none: its own
    float speed = 0.025f;     // seconds
    float scaleFactorSmall = 0.92f;
    float scaleFactorRegular = 1;
    bool ignoreDefaultScale = false;
    std::optional<Sequence> sequence;
};

// Breathes, in its size.
class GrowShrinkBehaviour : public Component {
public:
    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnFrame() override;

private:
    float _scaleTime = 1;
    float _scaleTo = 0.9f;
    int _growDirection = 1;
    float _state = 0;
    vec2 _ogSize{0};
};

// Rocks to and fro.
class AnimationWave : public Component {
public:
    float intensity = 0;  // degrees
    float rate = 0;       // radians per second

    void Describe(Fields& fields) override;
    void OnFrame() override;
};

// --- By animators ---

// The home screen's entrance.
class SplashAnimation : public Component {
public:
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

class UnlockEffectBehaviour : public Component {
public:
    void Unlock() { Play("Purchase"); }
    void Upgrade() { Play("Upgrade"); }

private:
    void Play(const std::string& trigger);
};

// Hand on what clips call.
class AnimatorEventHandler : public Component {
public:
    Signal<> Finished;
    Signal<const std::string&> FinishedWithStateName;

    void Describe(Fields& fields) override;

private:
    void AnimationFinished() { Finished(); }
    void AnimationWithStateFinished(const std::string& state) { FinishedWithStateName(state); }
};

class GenericAnimationEvents : public Component {
public:
    Action<> finishDelegate;

    void Describe(Fields& fields) override;

private:
    void PlaySound(const std::string& soundName);
    void OnFinish() { finishDelegate(); }
};

// --- Waiting ---

// Stands in for the counting of coins where there are none.
class CompletedLabelBehaviour : public PostGameCoinBehaviour {
public:
    void OnEnable() override;

private:
    Routine GoOn();
};

// Shows its first child once the game has started up.
class UIShowWhenISayGo : public Component {
public:
    void OnCreate() override;
    void OnEnable() override;

private:
    Routine WaitForStart();

    Ref<SceneObject> Rider;
};
