/*
 * Plays simple animations on the objects that carry them. In NamedTween, Play lets Begin set the
 * starting state and only marks the tween; the next OnFrame that may do so runs it, and its steps
 * and end come back through virtual methods. RepeatBehaviour instead chains delayed calls and
 * tweens: Play, a rest, then OnTweenReverse once for each way until the round is over. Much of
 * this holds still while Time::Scale is 0, so that a pause doesn't disturb what is under way.
 */
#include "ui/NamedTweens.h"

#include "engine/animation/Tween.h"
#include "engine/base/Time.h"
#include "engine/scene/Fields.h"

static const Registered<ScaleFromBehaviour> scaleFrom("ScaleFromBehaviour");
static const Registered<SlideInBehaviour> slideIn("SlideInBehaviour");
static const Registered<SlideOutBehaviour> slideOut("SlideOutBehaviour");
static const Registered<FadeOutBehaviour> fadeOut("FadeOutBehaviour");
static const Registered<HideBehaviour> hide("HideBehaviour");
static const Registered<DelayActivationBehaviour> delayActivation("DelayActivationBehaviour");
static const Registered<PulseAndRepeatBehaviour> pulse("PulseAndRepeatBehaviour");
static const Registered<BounceAndRepeatBehaviour> bounce("BounceAndRepeatBehaviour");

// --- What they share ---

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
    // If Begin declines, a tween that already runs under this name goes on.
    if (!Begin()) return;
    StopEverywhere();
    update = true;
}

void NamedTween::OnFrame() {
    // The mark stays set while time stands still, so the tween starts in the first frame in which
    // time runs again.
    if (!update || (waitsForTime && Time::Scale <= 0)) return;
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

// Goes by name alone, so it also stops tweens of other objects with the same name. Prefixes are
// shared, too: "slideIn_" by scaling and sliding in, "hide_" by hiding and delayed activation.
void NamedTween::StopEverywhere() const { Tween::Stop(TweenName()); }
void NamedTween::StopHere() const {
    if (Time::Scale > 0) Tween::Stop(Object(), TweenName());
}

// --- Scales and places ---

void ScaleFromBehaviour::Describe(Fields& fields) {
    NamedTween::Describe(fields);
    fields("fromScale", fromScale);
}

bool ScaleFromBehaviour::Begin() {
    // During a pause the size stays as it is, but the tween is still marked and will start from
    // fromScale later.
    if (Time::Scale > 0) Object().SetLocalScale(fromScale);
    return true;
}

void ScaleFromBehaviour::OnDisable() { StopHere(); }

void SlideBehaviour::Describe(Fields& fields) {
    NamedTween::Describe(fields);
    fields("fromAnchoredPosition", fromAnchoredPosition);
    fields("toAnchoredPosition", toAnchoredPosition);
    fields("horizontal", horizontal);
    fields("vertical", vertical);
}

void SlideBehaviour::OnDisable() { StopHere(); }

bool SlideInBehaviour::Begin() {
    vec2& place = Get<RectTransform>()->Position;
    // While time stands still there is no slide: the element is put at its goal at once.
    if (Time::Scale <= 0) place = toAnchoredPosition;
    if (Time::Scale <= 0 || !Enabled()) return false;
    // Both ends take the present place on the other axis, so the slide keeps to its line. Only one
    // of the two flags may be set; with both, start and end would be the same point.
    if (horizontal) fromAnchoredPosition.y = toAnchoredPosition.y = place.y;
    if (vertical) fromAnchoredPosition.x = toAnchoredPosition.x = place.x;
    place = fromAnchoredPosition;
    return true;
}

bool SlideOutBehaviour::Begin() {
    if (!Enabled()) return false;
    if (horizontal) toAnchoredPosition.y = fromAnchoredPosition.y;
    if (vertical) toAnchoredPosition.x = fromAnchoredPosition.x;
    Get<RectTransform>()->Position = fromAnchoredPosition;
    return true;
}

// --- What is seen for a while ---

// The object's text, or else its picture.
static Ref<Graphic> GraphicOf(const Component& component) {
    // A label wins over an image if the object has both.
    Ref<Label> label = component.Get<Label>();
    return label ? Ref<Graphic>(label) : Ref<Graphic>(component.Get<Image>());
}

void FadeOutBehaviour::Describe(Fields& fields) {
    NamedTween::Describe(fields);
    fields("fromAlpha", fromAlpha);
    fields("toAlpha", toAlpha);
    fields.Operation("Reset", this, &FadeOutBehaviour::Reset);
}

void FadeOutBehaviour::Reset() {
    if (Time::Scale <= 0) return;
    // Stopped first, or the running tween would write its own alpha over the reset one.
    StopEverywhere();
    OnTweenUpdate(vec4(fromAlpha));
}

bool FadeOutBehaviour::Begin() {
    Reset();
    return true;
}

void FadeOutBehaviour::OnTweenUpdate(vec4 value) {
    if (Ref<Graphic> graphic = GraphicOf(*this)) graphic->Tint.a = value.x;
}

// The tween's values go unused here; it serves as a timer of delay plus time. Without a graphic it
// doesn't start, so OnTweenComplete can rely on there being one when it begins.
bool HideBehaviour::Begin() {
    Ref<Graphic> graphic = GraphicOf(*this);
    if (graphic) graphic->SetEnabled(true);
    return static_cast<bool>(graphic);
}

void HideBehaviour::OnTweenComplete() { GraphicOf(*this)->SetEnabled(false); }

void DelayActivationBehaviour::Describe(Fields& fields) {
    NamedTween::Describe(fields);
    fields("childName", childName);
}

void DelayActivationBehaviour::OnCreate() {
    callout = Object().Find(childName);
    // Hidden from the beginning, so that the child isn't seen before the first Play.
    if (callout) callout->SetActive(false);
}

bool DelayActivationBehaviour::Begin() {
    if (callout) callout->SetActive(false);
    // Without the child no tween is started, which is why OnTweenComplete uses it unchecked.
    return static_cast<bool>(callout);
}

// --- To and fro ---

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
    // An offset wins over a given goal: a scale of 1 with an offset of 0.2 goes to 1.2.
    if (by != vec3(0)) to = from + by;
}

void RepeatBehaviour::OnEnable() {
    update = false;
    if (Time::Scale <= 0) return;
    Tween::Stop(Object(), TweenName());
    // Disabling can leave the value halfway, so each showing starts from the value found in
    // OnCreate.
    SetValue(from);
    CancelCalls();
    if (!playsWhenEnabled) return;
    firstUpdate = true;
    // The first round waits twice, for startOffset here and for startDelay in OnFrame; later
    // rounds wait only for delay.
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
    // Even counts go to the goal and odd ones back, so 6 bounces make three trips and end at the
    // start. An odd number would end at the goal, and the next round's first way would lead
    // nowhere.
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
    // The base class keeps these two and leaves it to each derived class to name them for its
    // templates.
    fields("toLocalScale", to);
    fields("scaleBy", by);
}

void BounceAndRepeatBehaviour::Describe(Fields& fields) {
    RepeatBehaviour::Describe(fields);
    fields("toAnchoredPosition", to);
    fields("moveBy", by);
}
