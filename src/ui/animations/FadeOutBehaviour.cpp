/*
 * Writes the tween's value into the tint's alpha, after Begin() has put it back to fromAlpha.
 */
#include "ui/animations/FadeOutBehaviour.h"

#include "engine/base/Time.h"
#include "engine/scene/Fields.h"

template struct Registered<FadeOutBehaviour>;

void FadeOutBehaviour::Describe(Fields& fields) {
    NamedTween::Describe(fields);
    fields("fromAlpha", fromAlpha);
    fields("toAlpha", toAlpha);
    fields.Operation("Reset", this, &FadeOutBehaviour::Reset);
}

void FadeOutBehaviour::Reset() {
    // A fade asked for while time stands still keeps its present alpha until the tween runs.
    if (Time::Scale <= 0) return;
    StopEverywhere();
    OnTweenUpdate(vec4(fromAlpha));
}

bool FadeOutBehaviour::Begin() {
    Reset();
    return true;
}

void FadeOutBehaviour::OnTweenUpdate(vec4 value) {
    if (Ref<Graphic> graphic = TextOrImage()) graphic->Tint.a = value.x;
}
