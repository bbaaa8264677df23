/*
 * Plays a set of tweens on one element, all with the same clock. Play or a matching event starts
 * them, any other event stops them, and each step writes the values for the current time before
 * moving the clock on.
 */
#include "ui/animations/TweenTransformAnimation.h"

#include "engine/base/Time.h"
#include "engine/scene/Fields.h"

template struct Registered<qvt::core::ui::animations::TweenTransformAnimation>;

namespace qvt::core::ui::animations {

void ValueTween::Describe(Fields& fields) {
    fields("Component", Component);
    fields("StartValue", StartValue);
    fields("EndValue", EndValue);
    fields("Curve", Curve);
    fields("Active", Active);
}

void TweenTransformAnimation::Describe(Fields& fields) {
    fields("Event", Event);
    fields("Target", Target);
    fields("Tweens", Tweens);
    fields("TweenTime", TweenTime);
    fields.Operation("Play", this, &TweenTransformAnimation::Play);
    fields.Operation("Stop", this, &TweenTransformAnimation::Stop);
    fields.Operation("Execute", this, &TweenTransformAnimation::Execute);
}

void TweenTransformAnimation::Play() {
    CurrentTime = 0;
    IsPlaying = true;
    // Shows the first values at once, without waiting for the next frame.
    Step();
}

void TweenTransformAnimation::Execute(const std::string& eventType) {
    if (eventType == Event) {
        Play();
    } else {
        Stop();
    }
}

void TweenTransformAnimation::Step() {
    if (!IsPlaying || !Target || Tweens.empty()) return;
    bool isFinished = false;
    for (const ValueTween& tween : Tweens) {
        if (!tween.Active) continue;
        float value = tween.GetValue(CurrentTime / TweenTime);
        Write(tween.Component, value);
        // A rising tween counts as finished when its value gets there; with an end of 0 or less
        // the clock alone decides. One finished tween is enough for the whole set.
        isFinished = isFinished || tween.EndValue <= 0 || value >= tween.EndValue;
    }
    CurrentTime += Time::Delta;
    if (isFinished && CurrentTime >= TweenTime) IsPlaying = false;
}

void TweenTransformAnimation::Write(TransformComponent component, float value) const {
    // The enum's order is used here: ScaleY is 7, so 7 / 3 = 2 picks scale and 7 % 3 = 1 picks y.
    int number = static_cast<int>(component), axis = number % 3;
    SceneObject& object = Target->Object();
    // Read anew on each call, so tweens on different axes don't undo one another.
    vec3 euler = object.LocalEuler(), scale = object.LocalScale();
    switch (number / 3) {
        case 0: (axis == 2 ? Target->Depth : Target->Position[axis]) = value; break;
        case 1:
            euler[axis] = value;
            object.SetLocalEuler(euler);
            break;
        default: scale[axis] = value; object.SetLocalScale(scale);
    }
}

}  // namespace qvt::core::ui::animations
