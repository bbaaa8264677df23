#pragma once

#include "engine/animation/Ease.h"
#include "engine/ui/Graphic.h"

// Elements that animate themselves when their screen shows them. Tweens are known by a word and the name of
// their object: those of one name stop each other.

class NamedTween : public Component {
public:
    void Play();

    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnFrame() override;

protected:
    explicit NamedTween(const char* prefix) : _prefix(prefix) {}

    virtual bool Begin() = 0;  // to where it starts; false if it shan't play
    virtual vec4 From() const { return vec4(0); }
    virtual vec4 To() const { return vec4(1); }
    virtual void OnTweenUpdate(vec4) {}
    virtual void OnTweenComplete() {}
    void StopEverywhere() const;
    void StopHere() const;

    bool playsWhenEnabled = true;
    float time = 0.5f;
    float delay = 0;
    bool ignoreTimescale = true;
    Ease easeType = Ease::Linear;
    bool waitsForTime = true;  // doesn't begin while time stands still

private:
    std::string TweenName() const { return _prefix + Object().Name(); }

    const char* _prefix;
    bool update = false;  // it begins in the next frame
};

// Grows to the size that it was made with.
class ScaleFromBehaviour : public NamedTween {
public:
    ScaleFromBehaviour() : NamedTween("slideIn_") {}
    vec3 fromScale{0};

    void Describe(Fields& fields) override;
    void OnCreate() override { toScale = Object().LocalScale(); }
    void OnDisable() override;

protected:
    bool Begin() override;
    vec4 From() const override { return vec4(fromScale, 0); }
    vec4 To() const override { return vec4(toScale, 0); }
    void OnTweenUpdate(vec4 value) override { Object().SetLocalScale(value); }

private:
    vec3 toScale{1};
};

// Slides along one direction, to the place that it was made at, or away from there.
class SlideBehaviour : public NamedTween {
public:
    vec2 fromAnchoredPosition{0};
    vec2 toAnchoredPosition{0};
    bool horizontal = true;
    bool vertical = false;
    Action<> onTweenComplete;

    void Describe(Fields& fields) override;
    void OnDisable() override;

protected:
    using NamedTween::NamedTween;
    vec4 From() const override { return vec4(fromAnchoredPosition, 0, 0); }
    vec4 To() const override { return vec4(toAnchoredPosition, 0, 0); }
    void OnTweenUpdate(vec4 value) override { Get<RectTransform>()->Position = value; }
    void OnTweenComplete() override { onTweenComplete(); }
};

class SlideInBehaviour : public SlideBehaviour {
public:
    SlideInBehaviour() : SlideBehaviour("slideIn_") {}
    void OnCreate() override { toAnchoredPosition = Get<RectTransform>()->Position; }

protected:
    bool Begin() override;
};

class SlideOutBehaviour : public SlideBehaviour {
public:
    SlideOutBehaviour() : SlideBehaviour("slideOut_") {}
    void OnCreate() override { fromAnchoredPosition = Get<RectTransform>()->Position; }

protected:
    bool Begin() override;
};

class FadeOutBehaviour : public NamedTween {
public:
    FadeOutBehaviour() : NamedTween("fade_") { easeType = Ease::QuadOut; }
    void Reset();

    void Describe(Fields& fields) override;

protected:
    bool Begin() override;
    vec4 From() const override { return vec4(fromAlpha); }
    vec4 To() const override { return vec4(toAlpha); }
    void OnTweenUpdate(vec4 value) override;

private:
    float fromAlpha = 1;
    float toAlpha = 0;
};

// Is seen for a while only.
class HideBehaviour : public NamedTween {
public:
    HideBehaviour() : NamedTween("hide_") { waitsForTime = false; }

protected:
    bool Begin() override;
    void OnTweenComplete() override;
};

// Shows a child after a while.
class DelayActivationBehaviour : public NamedTween {
public:
    DelayActivationBehaviour() : NamedTween("hide_") { waitsForTime = false; }

    void Describe(Fields& fields) override;
    void OnCreate() override;

protected:
    bool Begin() override;
    void OnTweenComplete() override { callout->SetActive(true); }

private:
    std::string childName = "FinishCallout";
    Ref<SceneObject> callout;
};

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

class PulseAndRepeatBehaviour : public RepeatBehaviour {
public:
    PulseAndRepeatBehaviour() : RepeatBehaviour("pulse_") {}
    void Describe(Fields& fields) override;

protected:
    vec3 Value() const override { return Object().LocalScale(); }
    void SetValue(vec3 value) override { Object().SetLocalScale(value); }
};

class BounceAndRepeatBehaviour : public RepeatBehaviour {
public:
    BounceAndRepeatBehaviour() : RepeatBehaviour("badge_") {}
    void Describe(Fields& fields) override;

protected:
    vec3 Value() const override { return vec3(Get<RectTransform>()->Position, 0); }
    void SetValue(vec3 value) override { Get<RectTransform>()->Position = value; }
};
