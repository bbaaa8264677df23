/*
 * Moves a value between two ends in a chain that keeps itself going. Play raises a flag, the next
 * OnFrame turns it into a delayed call, and OnTweenReverse runs one leg after another until the
 * count is full, then calls Play again. The derived classes decide whether the value is a scale or
 * a position.
 */
#include "ui/animations/RepeatBehaviour.h"

#include "engine/animation/Tween.h"
#include "engine/base/Time.h"
#include "engine/scene/Fields.h"

template struct Registered<PulseAndRepeatBehaviour>;
template struct Registered<BounceAndRepeatBehaviour>;

void RepeatBehaviour::Describe(Fields& fields) {
    fields("auto", playsWhenEnabled);
    fields("time", time);
    fields("delay", delay);
    fields("startDelay", startDelay);
    fields("startOffset", startOffset);
    fields("easeType", easeType);
    fields("easeType2", easeType2);
    fields("ignoreTimescale", ignoreTimescale);
    fields("bounces", bounces);
    fields.Operation("Play", this, &RepeatBehaviour::Play);
}

void RepeatBehaviour::OnCreate() {
    from = Value();
    if (by != vec3(0)) to = from + by;
}

void RepeatBehaviour::OnEnable() {
    update = false;
    if (Time::Scale <= 0) return;
    // Whatever an earlier round left goes first, tween and waiting calls alike, or a second chain
    // would join the first.
    Tween::Stop(Object(), TweenName());
    SetValue(from);
    CancelCalls();
    if (!playsWhenEnabled) return;
    firstUpdate = true;
    // With the defaults the first leg begins after startOffset 1 plus startDelay 1, about two
    // seconds; later rounds wait for delay alone.
    CallLater(Action<>(this, &RepeatBehaviour::Play), startOffset);
}

void RepeatBehaviour::Play() {
    bounce = 0;
    update = true;
}

void RepeatBehaviour::OnFrame() {
    if (!update || Time::Scale <= 0) return;
    update = false;
    CallLater(Action<>(this, &RepeatBehaviour::OnTweenReverse), firstUpdate ? startDelay : delay);
    firstUpdate = false;
}

void RepeatBehaviour::OnTweenReverse() {
    if (Time::Scale <= 0) return;
    // Six bounces are three trips there and back; the seventh call lands here and starts the rest.
    if (bounce >= bounces) return Play();
    bool isOnItsWay = bounce % 2 == 0;
    Tween::Run(Object(), TweenName(),
               {.From = vec4(Value(), 0),
                .To = vec4(isOnItsWay ? to : from, 0),
                .Seconds = time,
                .Ease = isOnItsWay ? easeType : easeType2,
                .IsUnscaled = ignoreTimescale,
                .OnStep = [this](vec4 value) { SetValue(value); },
                .OnEnd = [this] { OnTweenReverse(); }});
    ++bounce;
}

void RepeatBehaviour::OnDisable() {
    if (Time::Scale <= 0) return;
    CancelCalls();
    Tween::Stop(Object(), TweenName());
}

void PulseAndRepeatBehaviour::Describe(Fields& fields) {
    RepeatBehaviour::Describe(fields);
    fields("toLocalScale", to);
    fields("scaleBy", by);
}

void BounceAndRepeatBehaviour::Describe(Fields& fields) {
    RepeatBehaviour::Describe(fields);
    fields("toAnchoredPosition", to);
    fields("moveBy", by);
}
