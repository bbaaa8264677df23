/*
 * Plays the entrance once, at creation: the popup's own image fades in while each direct child
 * grows to its full size and place. Meanwhile the animators underneath stand at speed 0, until a
 * routine gives them back the speeds that HoldAnimators has noted.
 */
#include "screens/popups/PopupPopinBehaviour.h"

#include "core/StartupState.h"
#include "engine/animation/Tween.h"
#include "engine/ui/Graphic.h"

template struct Registered<PopupPopinBehaviour>;

static float BackOut(float t, float overshoot) {
    t -= 1;
    return t * t * ((overshoot + 1) * t + overshoot) + 1;
}

void PopupPopinBehaviour::OnCreate() {
    if (Ref<Image> image = Get<Image>()) {
        Tween::Run(Object(), "popin",
                   {.To = vec4(image->Tint.a),
                    .Seconds = Duration,
                    .Delay = Delay,
                    .Ease = Ease::ExpoOut,
                    .OnStep = [image](vec4 value) { image->Tint.a = value.x; }});
        // Cleared only now, since the tween above takes the present alpha as its target.
        image->Tint.a = 0;
    }
    for (int i = 0; i < Object().ChildCount(); ++i) {
        Ref<SceneObject> child = &Object().Child(i);
        // Noted before the scale is set to 0 below: each step multiplies these resting values.
        vec3 scale = child->LocalScale(), place = child->LocalPosition();
        Tween::Run(*child, "popin",
                   {.To = vec4(1),
                    .Seconds = Duration,
                    .Delay = Delay,
                    .Ease = Ease::Linear,
                    .OnStep = [child, scale, place](vec4 value) {
                        float share = BackOut(value.x, BounceOvershoot);
                        child->SetLocalScale(scale * share);
                        child->SetLocalPosition(place * share);
                    }});
        child->SetLocalScale(vec3(0));
    }
    HoldAnimators();
    if (StartupState::MB) StartupState::MB->StartRoutine(ReleaseLater());
}

void PopupPopinBehaviour::HoldAnimators() {
    for (const Ref<Animator>& animator : Object().GetAllInChildren<Animator>(true))
        _speeds[animator.Get()] = std::exchange(animator->Speed, 0);
}

// On the game's own object: the popup may be hidden meanwhile.
Routine PopupPopinBehaviour::ReleaseLater() {
    Ref<PopupPopinBehaviour> self = this;
    // 0.05 + 0.25 * 0.65 = 0.2125 seconds, so the animators go on shortly before the tweens end at
    // 0.3.
    co_await RealSeconds(Delay + Duration * AnimatorDelay);
    // The popup may have been destroyed during the wait.
    if (!self) co_return;
    for (const Ref<Animator>& animator : Object().GetAllInChildren<Animator>(true)) {
        auto known = _speeds.find(animator.Get());
        if (known != _speeds.end()) {
            animator->Speed = known->second;
        } else {
            _speeds[animator.Get()] = std::exchange(animator->Speed, 0);
        }
    }
}
