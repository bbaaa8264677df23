#pragma once

#include "engine/animation/Ease.h"
#include "engine/ui/RectTransform.h"

// Goes to and fro a few times, rests, and begins again.
class RepeatBehaviour : public Component {
public:
    void Play();

    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnEnable() override;
    void OnFrame() override;
    void OnDisable() override;

protected:
    explicit RepeatBehaviour(const char* prefix) : _prefix(prefix) {}
    virtual vec3 Value() const = 0;
    virtual void SetValue(vec3 value) = 0;

    vec3 to{0};
    vec3 by{0};  // unless it is 0, `to` lies so far from the beginning

private:
    void OnTweenReverse();
    std::string TweenName() const { return _prefix + Object().Name(); }

    const char* _prefix;
    vec3 from{0};
    bool playsWhenEnabled = true;
    float time = 1;
    float delay = 1;
    float startDelay = 1;
    float startOffset = 1;
    Ease easeType = Ease::Linear;
    Ease easeType2 = Ease::Linear;  // on the way back
    bool ignoreTimescale = true;
    int bounces = 6;
    int bounce = 0;
    bool firstUpdate = true;
    bool update = false;
};

// No template has it yet.
class PulseAndRepeatBehaviour : public RepeatBehaviour {
public:
    PulseAndRepeatBehaviour() : RepeatBehaviour("pulse_") {}
    void Describe(Fields& fields) override;

protected:
    vec3 Value() const override { return Object().LocalScale(); }
    void SetValue(vec3 value) override { Object().SetLocalScale(value); }
};

// No template has it yet.
class BounceAndRepeatBehaviour : public RepeatBehaviour {
public:
    BounceAndRepeatBehaviour() : RepeatBehaviour("badge_") {}
    void Describe(Fields& fields) override;

protected:
    vec3 Value() const override { return vec3(Get<RectTransform>()->Position, 0); }
    void SetValue(vec3 value) override { Get<RectTransform>()->Position = value; }
};
