/*
 * Moves, scales and reveals interface elements in four ways. Some components work out a new scale,
 * size or angle in every frame; others build a Sequence when they are enabled or pressed, and kill
 * it before they build the next. A third group passes calls on to an Animator, or turns calls made
 * by name into signals. The last waits in a routine before it reports or shows something. Values
 * named in Describe replace the defaults from the header.
 */
#include "ui/ScreenAnimations.h"

#include "app/AudioController.h"
#include "core/StartupState.h"
#include "engine/base/Time.h"
#include "engine/scene/Fields.h"

// These objects do their work by being constructed, each with the name of its type; nothing else
// here reads them.
static const Registered<PopInBehaviour> popIn("PopInBehaviour");
static const Registered<PulseAnimation> pulse("PulseAnimation");
static const Registered<OutAndBackAnimation> outAndBack("OutAndBackAnimation");
static const Registered<ButtonPressAnimation> buttonPress("ButtonPressAnimation");
static const Registered<GrowShrinkBehaviour> growShrink("GrowShrinkBehaviour");
static const Registered<AnimationWave> wave("AnimationWave");
static const Registered<SplashAnimation> splash("SplashAnimation");
static const Registered<UnlockEffectBehaviour> unlockEffect("UnlockEffectBehaviour");
static const Registered<AnimatorEventHandler> animatorEvents("AnimatorEventHandler");
static const Registered<GenericAnimationEvents> genericEvents("GenericAnimationEvents");
static const Registered<CompletedLabelBehaviour> completedLabel("CompletedLabelBehaviour");
static const Registered<UIShowWhenISayGo> showWhenISayGo("UIShowWhenISayGo");

// --- By frames ---

void PopInBehaviour::Describe(Fields& fields) { fields("ScalingAmount", ScalingAmount); }

// Starts over on each enabling. ScalingAmount has to be above zero, or the object stays at scale
// 0.
void PopInBehaviour::OnEnable() {
    done = false;
    segment = 1;
    Object().SetLocalScale(vec3(0, 0, 1));
}

void PopInBehaviour::OnFrame() {
    if (done) return;
    vec3 scale = Object().LocalScale();
    float change = 0;
    // The segment keeps it from growing again once it has shrunk below 1.2. With a ScalingAmount
    // of 0.1 it grows by 0.25 a frame to 1.25, then shrinks by 0.05 a frame until it is no longer
    // above 1.
    if (scale.x < 1.2f && segment == 1) {
        change = 2.5f * ScalingAmount;
    } else if (scale.x > 1 && scale.x < 1.3f) {
        segment = 2;
        change = -0.5f * ScalingAmount;
    } else {
        // Also reached when a step jumps past 1.3: an amount of 0.2 goes 0.5, 1, 1.5 and ends
        // there. Either way the scale is then set to exactly 1.
        done = true;
    }
    Object().SetLocalScale(done ? vec3(1) : scale + vec3(change, change, 0));
}

void GrowShrinkBehaviour::Describe(Fields& fields) {
    fields("_scaleTime", _scaleTime);
    fields("_scaleTo", _scaleTo);
}

// Every later size is worked out from this one, so errors don't add up.
void GrowShrinkBehaviour::OnCreate() { _ogSize = Get<RectTransform>()->SizeDelta; }

void GrowShrinkBehaviour::OnFrame() {
    _state += Time::Delta / _scaleTime * static_cast<float>(_growDirection);
    // The direction is set, not flipped. After a slow frame _state may be out of range for several
    // frames, and flipping each time would keep it there.
    if (_state > 1) _growDirection = -1;
    if (_state < 0) _growDirection = 1;
    // With _scaleTo at 0.9, a _state of 0.5 gives 0.95 of the original size.
    Get<RectTransform>()->SizeDelta = _ogSize * Lerp(1, _scaleTo, _state);
}

void AnimationWave::Describe(Fields& fields) {
    fields("intensity", intensity);
    fields("rate", rate);
}

void AnimationWave::OnFrame() {
    // Taken from the clock and not added up, so waves with the same rate swing together. An
    // intensity of 10 swings between -10 and 10 degrees.
    auto angle = static_cast<float>(std::sin(Time::Now * rate)) * intensity;
    Object().SetLocalEuler({0, 0, angle});
}

// --- By sequences ---

void PulseAnimation::Describe(Fields& fields) {
    fields("speed", speed);
    fields("scaleFactorX", scaleFactorX);
    fields("scaleFactorY", scaleFactorY);
    fields("scaleFactorSmallX", scaleFactorSmallX);
    fields("scaleFactorSmallY", scaleFactorSmallY);
    fields("scaleFactorRegular", scaleFactorRegular);
    fields("delay", delay);
    fields("Loop", Loop);
}

// Mirrored ones stay mirrored.
vec3 PulseAnimation::SmallScale() const {
    // Only the sign comes from the large factors: -1.05 with a small factor of 1 gives -1, so the
    // pulse doesn't turn the picture over on its way.
    return {std::copysign(1.0f, scaleFactorX) * scaleFactorSmallX,
            std::copysign(1.0f, scaleFactorY) * scaleFactorSmallY, scaleFactorRegular};
}

void PulseAnimation::OnEnable() {
    // A sequence from an earlier enabling would pull at the same scale as the new one.
    if (sequence) sequence->Kill();
    sequence.emplace(Object());
    sequence->Wait(delay)
        .Scale(Object(), vec3(scaleFactorX, scaleFactorY, scaleFactorRegular), speed)
        .Scale(Object(), SmallScale(), speed)
        .Loops(Loop ? -1 : 1)
        .Start();
}

// Relies on OnEnable having filled the sequence. Setting the small scale means that a pulse cut
// short doesn't leave an odd size behind.
void PulseAnimation::OnDisable() {
    sequence->Kill();
    Object().SetLocalScale(SmallScale());
}

void OutAndBackAnimation::Describe(Fields& fields) {
    fields("speed", speed);
    fields("scaleFactorStart", scaleFactorStart);
    fields("scaleFactorLarge", scaleFactorLarge);
    fields("scaleFactorEnd", scaleFactorEnd);
    fields("scaleFactorRegular", scaleFactorRegular);
    fields("delay", delay);
    fields("Loop", Loop);
    fields("ObjectThatAnimatesType", ObjectThatAnimatesType);
}

void OutAndBackAnimation::OnEnable() {
    // Ends what an earlier enabling started, and empties the list so that it holds just the
    // sequences of this one.
    OnDisable();
    // Applies to the object itself even when its children are the ones that animate; they begin at
    // the scale they have.
    Object().SetLocalScale(vec3(scaleFactorStart));
    if (ObjectThatAnimatesType == ObjectThatAnimatesTypes::self) return Start(Object());
    for (int i = 0; i < Object().ChildCount(); ++i)
        if (Object().Child(i).Name() == "HUDPanel") Start(Object().Child(i));
}

void OutAndBackAnimation::Start(SceneObject& object) {
    vec3 large(scaleFactorLarge, scaleFactorLarge, scaleFactorRegular);
    // BackOut runs a little past the large scale before it settles there, and the second step then
    // goes to the end scale.
    sequences.emplace_back(object)
        .Wait(delay)
        .Scale(object, large, speed, Ease::BackOut)
        .Scale(object, scaleFactorEnd, speed)
        .Loops(Loop ? -1 : 1)
        .Start();
}

void OutAndBackAnimation::OnDisable() {
    for (Sequence& sequence : sequences) sequence.Kill();
    sequences.clear();
}

void ButtonPressAnimation::Describe(Fields& fields) {
    fields("target", target);
    fields("speed", speed);
    fields("scaleFactorSmall", scaleFactorSmall);
    fields("scaleFactorRegular", scaleFactorRegular);
    fields("ignoreDefaultScale", ignoreDefaultScale);
}

void ButtonPressAnimation::ScaleTo(vec3 scale) {
    // A quick release comes while the press is still shrinking the target. Without this, both
    // sequences would set its scale.
    if (sequence) sequence->Kill();
    sequence.emplace(Object());
    sequence->Scale(Target(), scale, speed).Start();
}

void ButtonPressAnimation::OnEnable() {
    // With ignoreDefaultScale the target keeps its own scale until the first press, but a release
    // still brings it to scaleFactorRegular.
    if (!ignoreDefaultScale) Target().SetLocalScale(vec3(scaleFactorRegular));
}

void ButtonPressAnimation::OnPointerDown(PointerEvent&) {
    ScaleTo({scaleFactorSmall, scaleFactorSmall, scaleFactorRegular});
}

void ButtonPressAnimation::OnPointerUp(PointerEvent&) { ScaleTo(vec3(scaleFactorRegular)); }

void ButtonPressAnimation::OnDisable() {
    if (sequence) sequence->Kill();
}

// --- By animators ---

void SplashAnimation::Describe(Fields& fields) {
    fields("_animator", _animator);
    // Registered by name, so that it can be called from outside although the method is private. It
    // raises Finished.
    fields.Operation("OnSplashAnimationFinished", this, &SplashAnimation::OnSplashAnimationFinished);
}

void SplashAnimation::OnCreate() { Object().SetLocalScale({_defaultScale, _defaultScale, 1}); }

void SplashAnimation::SetAnimation(int transitionId) {
    // Without an animator the call does nothing, and Finished isn't raised in its place.
    if (_animator) _animator->SetInteger("transitionId", transitionId);
}

void SplashAnimation::SetAnimatorEnabled(bool state) {
    if (_animator) _animator->SetEnabled(state);
}

// Unlock and Upgrade differ only in the trigger they pass. The Animator has to be on the same
// object.
void UnlockEffectBehaviour::Play(const std::string& trigger) {
    Ref<Animator> animator = Get<Animator>();
    animator->ResetTrigger(trigger);
    animator->SetTrigger(trigger);
}

void AnimatorEventHandler::Describe(Fields& fields) {
    fields.Operation("AnimationFinished", this, &AnimatorEventHandler::AnimationFinished);
    fields.Operation("AnimationWithStateFinished", this, &AnimatorEventHandler::AnimationWithStateFinished);
}

void GenericAnimationEvents::Describe(Fields& fields) {
    fields.Operation("PlaySound", this, &GenericAnimationEvents::PlaySound);
    fields.Operation("OnFinish", this, &GenericAnimationEvents::OnFinish);
}

void GenericAnimationEvents::PlaySound(const std::string& soundName) {
    AudioController::PlaySound(soundName, 0);
}

// --- Waiting ---

void CompletedLabelBehaviour::OnEnable() { StartRoutine(GoOn()); }

Routine CompletedLabelBehaviour::GoOn() {
    // CountingDone thus comes after OnEnable has returned, not from within it.
    co_await Seconds(0.3);
    CountingDone();
}

void UIShowWhenISayGo::OnCreate() {
    // Without a child, Rider stays empty and OnEnable has nothing to do.
    if (Object().ChildCount() > 0) Rider = Object().Child(0);
    if (Rider) Rider->SetActive(false);
}

void UIShowWhenISayGo::OnEnable() {
    if (!Rider) return;
    // Hidden again on each enabling, since an earlier one may have shown it.
    Rider->SetActive(false);
    StartRoutine(WaitForStart());
}

Routine UIShowWhenISayGo::WaitForStart() {
    while (!StartupState::Initialized) co_await Seconds(0.3);
    // The loop checks before it waits, so there is no delay if the game has already started up;
    // otherwise the child may appear up to about 0.3 seconds late.
    Rider->SetActive(true);
}
