/*
 * Animates a target's scale on press and release, both through ScaleTo(), which keeps one sequence
 * at a time.
 */
#include "ui/animations/ButtonPressAnimation.h"

#include "engine/scene/Fields.h"

template struct Registered<ButtonPressAnimation>;

void ButtonPressAnimation::Describe(Fields& fields) {
    fields("target", target);
    fields("speed", speed);
    fields("scaleFactorSmall", scaleFactorSmall);
    fields("scaleFactorRegular", scaleFactorRegular);
    fields("ignoreDefaultScale", ignoreDefaultScale);
}

void ButtonPressAnimation::ScaleTo(vec3 scale) {
    // A quick release comes while the press still runs; two sequences would pull at the same
    // scale.
    if (sequence) sequence->Kill();
    sequence.emplace(Object());
    sequence->Scale(Target(), scale, speed).Start();
}

void ButtonPressAnimation::OnEnable() {
    if (!ignoreDefaultScale) Target().SetLocalScale(vec3(scaleFactorRegular));
}

void ButtonPressAnimation::OnPointerDown(PointerEvent&) {
    // Depth keeps the regular factor: by default the press goes to (0.92, 0.92, 1).
    ScaleTo({scaleFactorSmall, scaleFactorSmall, scaleFactorRegular});
}

void ButtonPressAnimation::OnPointerUp(PointerEvent&) { ScaleTo(vec3(scaleFactorRegular)); }

void ButtonPressAnimation::OnDisable() {
    if (sequence) sequence->Kill();
}
