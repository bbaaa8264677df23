/*
 * Describes tweens of single coordinates and the component that plays them together. Each tween
 * names one coordinate and has its own ends and curve, while the component owns the clock and
 * TweenTime.
 */
#pragma once

#include "engine/animation/Ease.h"
#include "engine/ui/RectTransform.h"
#include "ui/animations/BaseUIAnimation.h"

namespace qvt::core::ui::animations {

// Write splits these numbers by division, so the order and the groups of three have to stay.
enum class TransformComponent {
    PositionX,
    PositionY,
    PositionZ,
    RotationX,
    RotationY,
    RotationZ,
    ScaleX,
    ScaleY,
    ScaleZ
};

struct ValueTween {
    TransformComponent Component = TransformComponent::PositionX;
    float StartValue = 0;
    float EndValue = 0;
    ::Curve Curve;
    bool Active = false;

    // The curve's result isn't clamped: from 10 to 20, a curve value of 1.1 gives 21.
    float GetValue(float normalizedTime) const {
        return StartValue + Curve.At(normalizedTime) * (EndValue - StartValue);
    }
    void Describe(Fields& fields);
};

// Moves, turns and scales an element along curves that are set on its screen. No template has it yet.
class TweenTransformAnimation : public BaseUIAnimation {
public:
    void Play();
    void Stop() { IsPlaying = false; }
    void Execute(const std::string& eventType) override;

    void Describe(Fields& fields) override;
    void OnFrame() override { Step(); }

    bool IsPlaying = false;
    float CurrentTime = 0;
    std::string Event;
    Ref<RectTransform> Target;
    std::vector<ValueTween> Tweens;
    float TweenTime = 0;

private:
    void Step();
    void Write(TransformComponent component, float value) const;
};

}  // namespace qvt::core::ui::animations
