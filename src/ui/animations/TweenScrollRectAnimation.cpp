/*
 * Drives a scroll view's content from a start to an end value. Play resets the clock, and each
 * frame Step asks the tween for a goal, lets the content follow it smoothly and checks how far the
 * end still is. Nearness to the end, not the clock, leads to Stop, which calls OnTweenDone. Step
 * needs the tween to be active as well as playing, and both Play and AddTweenData switch it on.
 */
#include "ui/animations/TweenScrollRectAnimation.h"

#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "engine/scene/Fields.h"

template struct Registered<qvt::core::ui::animations::TweenScrollRectAnimation>;

namespace qvt::core::ui::animations {

void ScrollRectValueTween::SetStartValue(float value) {
    _startValue = static_cast<float>(RoundEven(value, 4));
}

void ScrollRectValueTween::SetEndValue(float value) { _endValue = static_cast<float>(RoundEven(value, 4)); }

float ScrollRectValueTween::GetValue(float normalizedTime) {
    // Asking for a value also turns the tween off if its duration isn't above 0.
    Check();
    return _startValue + Curve.At(normalizedTime) * (_endValue - _startValue);
}

void ScrollRectValueTween::Describe(Fields& fields) {
    fields("Type", Type);
    fields("StartValue", _startValue);
    fields("EndValue", _endValue);
    fields("Active", Active);
    fields("Duration", Duration);
    fields("Curve", Curve);
}

// Without this call the duration stays at -1, and Check turns the tween off.
ScrollRectValueTweenBuilder& ScrollRectValueTweenBuilder::WithDuration(float duration) {
    _tween.Duration = duration;
    return *this;
}

ScrollRectValueTweenBuilder& ScrollRectValueTweenBuilder::From(float value) {
    _tween.SetStartValue(value);
    return *this;
}

ScrollRectValueTweenBuilder& ScrollRectValueTweenBuilder::To(float value) {
    _tween.SetEndValue(value);
    return *this;
}

ScrollRectValueTweenBuilder& ScrollRectValueTweenBuilder::WithCurve(Curve curve) {
    _tween.Curve = std::move(curve);
    return *this;
}

void TweenScrollRectAnimation::Describe(Fields& fields) {
    fields("Event", Event);
    fields("Target", Target);
    fields("Tweens", Tweens);
    fields("floatDifference", floatDifference);
    fields.Operation("Play", this, &TweenScrollRectAnimation::Play);
    fields.Operation("Stop", this, &TweenScrollRectAnimation::Stop);
    fields.Operation("Execute", this, &TweenScrollRectAnimation::Execute);
}

void TweenScrollRectAnimation::Play() {
    Tweens.Active = true;
    CurrentTime = 0;
    IsPlaying = true;
}

void TweenScrollRectAnimation::Stop() {
    Tweens.Active = false;
    IsPlaying = false;
    if (Target) Target->StopMovement();
    // Called on arrival and on an early stop alike, so a listener can't take it as proof that the
    // end was reached.
    OnTweenDone();
}

void TweenScrollRectAnimation::AddTweenData(ScrollRectValueTween tween) {
    // Replaces the tween that was there and leaves the clock as it is; Play is what starts from 0.
    Tweens = std::move(tween);
    Tweens.Active = true;
}

void TweenScrollRectAnimation::Execute(const std::string& eventType) {
    if (eventType == Event) {
        Play();
    } else {
        Stop();
    }
}

float TweenScrollRectAnimation::Place() const {
    bool isHorizontal = Tweens.Type == ScrollRectType::HorizontalNormalizedPosition;
    // Target is used without a check here and in SetPlace, so callers test it first, as Step does.
    return isHorizontal ? Target->Content->Position.x : Target->NormalisedPosition().y;
}

void TweenScrollRectAnimation::SetPlace(float place) const {
    if (Tweens.Type == ScrollRectType::HorizontalNormalizedPosition) {
        Target->Content->Position.x = place;
    } else {
        Target->SetNormalisedPosition({Target->NormalisedPosition().x, place});
    }
}

bool TweenScrollRectAnimation::Step() {
    float seconds = Time::Delta;
    if (!IsPlaying || !Target || !Tweens.Active || seconds <= 0) return false;
    float start = Tweens.StartValue(), end = Tweens.EndValue();
    float goal = Tweens.GetValue(CurrentTime / Tweens.Duration);
    float place = SmoothDamp(Place(), goal, yVelocity, seconds, seconds);
    // Across, places are units; upwards they are shares of the way.
    bool isShare = Tweens.Type == ScrollRectType::VerticalNormalizedPosition;
    // A vertical share is turned into units before the comparison: with room for 500, a share of
    // 0.002 is 1 unit. The minimum of 1 keeps a view without room from making the distance 0.
    float units = std::abs(end - place) * (isShare ? std::max(Target->Room().y, 1.0f) : 1);
    bool hasArrived = units < floatDifference;
    // Cuts off what went past the end but doesn't pull the content up to it: from 0 to -800,
    // -800.4 becomes -800 while -799.5 stays.
    if (hasArrived) place = end < start ? std::max(place, end) : std::min(place, end);
    // The place is written before Stop, so OnTweenDone finds the content where it comes to rest.
    SetPlace(place);
    CurrentTime += seconds;
    if (hasArrived) Stop();
    return true;
}

}  // namespace qvt::core::ui::animations
