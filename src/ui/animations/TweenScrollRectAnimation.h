#pragma once

#include "engine/animation/Ease.h"
#include "engine/ui/ScrollView.h"
#include "ui/animations/BaseUIAnimation.h"

namespace qvt::core::ui::animations {

enum class ScrollRectType { HorizontalNormalizedPosition, VerticalNormalizedPosition };

class ScrollRectValueTween {
public:
    ScrollRectType Type = ScrollRectType::HorizontalNormalizedPosition;
    bool Active = false;
    float Duration = -1;  // it needs one above 0 to move
    ::Curve Curve{{{0, 0}, {1, 1, Ease::Linear}}};

    // Kept to four decimals.
    float StartValue() const { return _startValue; }
    void SetStartValue(float value);
    float EndValue() const { return _endValue; }
    void SetEndValue(float value);

    float GetValue(float normalizedTime);
    void Check() { Active = Active && Duration > 0; }
    void Describe(Fields& fields);

private:
    float _startValue = -1;
    float _endValue = -1;
};

//   ScrollRectValueTween tween = ScrollRectValueTweenBuilder(type).WithDuration(0.3f).From(0).To(-800);
class ScrollRectValueTweenBuilder {
public:
    explicit ScrollRectValueTweenBuilder(ScrollRectType type) { _tween.Type = type; }
    ScrollRectValueTweenBuilder& WithDuration(float duration);
    ScrollRectValueTweenBuilder& From(float value);
    ScrollRectValueTweenBuilder& To(float value);
    ScrollRectValueTweenBuilder& WithCurve(Curve curve);
    operator ScrollRectValueTween() const { return _tween; }

private:
    ScrollRectValueTween _tween;
};

// Glides the content of a scroll view. It has arrived when it is near enough, however long that takes.
// No template has it yet.
class TweenScrollRectAnimation : public BaseUIAnimation {
public:
    void Play();
    void Stop();
    void AddTweenData(ScrollRectValueTween tween);
    void Execute(const std::string& eventType) override;

    void Describe(Fields& fields) override;
    void OnFrame() override { Step(); }

    Action<> OnTweenDone;
    bool IsPlaying = false;
    float CurrentTime = 0;
    std::string Event;
    Ref<ScrollView> Target;
    ScrollRectValueTween Tweens;
    float floatDifference = 1;

protected:
    bool Step();  // false if it stood still

private:
    float Place() const;
    void SetPlace(float place) const;

    float yVelocity = 0;
};

}  // namespace qvt::core::ui::animations
