/*
 * Splits playing in two: Play() prepares the element and sets a flag, and OnFrame() starts the
 * tween from it. Derived classes supply the ends and react to steps and completion.
 */
#include "ui/animations/NamedTween.h"

#include "engine/animation/Tween.h"
#include "engine/base/Time.h"
#include "engine/scene/Fields.h"

void NamedTween::Describe(Fields& fields) {
    fields("auto", playsWhenEnabled);
    fields("time", time);
    fields("delay", delay);
    fields("ignoreTimescale", ignoreTimescale);
    fields("easeType", easeType);
    fields.Operation("Play", this, &NamedTween::Play);
}

void NamedTween::OnEnable() {
    if (playsWhenEnabled) Play();
}

void NamedTween::Play() {
    // Asked first, so that a refusal leaves running tweens alone.
    if (!Begin()) return;
    StopEverywhere();
    update = true;
}

void NamedTween::OnFrame() {
    if (!update || (waitsForTime && Time::Scale <= 0)) return;
    // Cleared so that one request starts one tween; several Play() calls before this frame make
    // one too.
    update = false;
    Tween::Run(Object(), TweenName(),
               {.From = From(),
                .To = To(),
                .Seconds = time,
                .Delay = delay,
                .Ease = easeType,
                .IsUnscaled = ignoreTimescale,
                .OnStep = [this](vec4 value) { OnTweenUpdate(value); },
                .OnEnd = [this] { OnTweenComplete(); }});
}

Ref<Graphic> NamedTween::TextOrImage() const {
    Ref<Label> label = Get<Label>();
    // A label wins over an image.
    return label ? Ref<Graphic>(label) : Ref<Graphic>(Get<Image>());
}

void NamedTween::StopEverywhere() const { Tween::Stop(TweenName()); }

// Spares other objects of the same name, and does nothing while time stands still.
void NamedTween::StopHere() const {
    if (Time::Scale > 0) Tween::Stop(Object(), TweenName());
}
