/*
 * Keeps the two ends of a slide and hands them to the tween. Each derived class takes one end from
 * the element's place in OnCreate, the other is left to be set, and Begin evens out the coordinate
 * that has to stay fixed.
 */
#pragma once

#include "engine/ui/RectTransform.h"
#include "ui/animations/NamedTween.h"

// Slides along one direction, to the place that it was made at, or away from there.
class SlideBehaviour : public NamedTween {
public:
    vec2 fromAnchoredPosition{0};
    vec2 toAnchoredPosition{0};
    // With both flags on, x and y are both fixed and the element stays put, so a vertical slide
    // needs this one off.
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

// No template has it yet.
class SlideOutBehaviour : public SlideBehaviour {
public:
    SlideOutBehaviour() : SlideBehaviour("slideOut_") {}
    void OnCreate() override { fromAnchoredPosition = Get<RectTransform>()->Position; }

protected:
    bool Begin() override;
};
