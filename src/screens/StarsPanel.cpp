/*
 * Shows up to three stars and answers the events of their animations. StarsPanelBehaviour finds
 * its stars by name and turns them at once in SetStars or one by one in animStars. The two event
 * components play the landing sound; the toggable one also watches its Animator and, once after
 * each enabling, puts it to rest.
 */
#include "screens/StarsPanel.h"

#include "core/extensions/EngineUiExtensions.h"
#include "data/DataManager.h"
#include "engine/base/Text.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Scene.h"
#include "ui/AudioController.h"
#include "ui/UIManager.h"

using EngineUiExtensions::TrySetActive;

template struct Registered<StarObjectBehaviour>;
template struct Registered<StarsPanelBehaviour>;
template struct Registered<StarAnimationEvents>;
template struct Registered<StarAnimationEventToggable>;

void StarObjectBehaviour::Turn(bool on, bool willAnim) {
    Ref<SceneObject> coloured = Object().Find("Star");
    // Under a star that is animated the grey one stays visible; without animation it gives way to
    // the coloured one.
    TrySetActive(Object().Find("GreyStar"), !on || willAnim);
    TrySetActive(coloured, on);
    if (on && willAnim) Sequence(*coloured).PunchScale(*coloured, 1.4f, 0.6f, 5, 0.5f).Start();
}

Ref<StarObjectBehaviour> StarsPanelBehaviour::Star(int number) const {
    return Object().Find("StarObject" + ToText(number))->Get<StarObjectBehaviour>();
}

void StarsPanelBehaviour::SetStars(int stars, bool willAnimate) {
    // With animation asked for, the stars are left as they are.
    if (willAnimate) return;
    for (int i = 1; i <= 3; ++i) Star(i)->Turn(i <= stars, false);
}

// With 2 stars the first two pop up coloured, the third stays grey, and StarsToAnimate rises by 2.
// The pause follows each place, the grey one too, so the whole takes 1.5 seconds.
Routine StarsPanelBehaviour::animStars(int stars) {
    SetStars(0, false);
    for (int i = 1; i <= 3; ++i) {
        Star(i)->Turn(i <= stars, true);
        if (i <= stars) DataManager::SetStarsToAnimate(DataManager::StarsToAnimate() + 1);
        co_await Seconds(0.5);
    }
}

// --- What its animation tells ---

void StarAnimationEvents::Describe(Fields& fields) {
    fields("_shaken", _shaken);
    fields.Operation("PlaySound", this, &StarAnimationEvents::PlaySound);
    fields.Operation("OnFinish", this, &StarAnimationEvents::OnFinish);
}

void StarAnimationEvents::PlaySound() {
    if (UIManager::currentScreenType == GameScreenType::Levels) return;
    AudioController::PlaySound("FinishStarPop", 0);
    if (!_shaken) return;
    // Ends a shake that is still running, so that two don't move the object at once.
    Sequence::Kill(*_shaken, "shake");
    Sequence(*_shaken)
        .Named("shake")
        .MoveBy(*_shaken, {0, -4, 0}, 0.03f)
        .MoveBy(*_shaken, {0, 4, 0}, 0.1f)
        .Start();
}

void StarAnimationEvents::OnFinish() {
    if (UIManager::currentScreenType != GameScreenType::Levels) finishDelegate();
}

void StarAnimationEventToggable::Describe(Fields& fields) {
    fields.Operation("PlaySound", this, &StarAnimationEventToggable::PlaySound);
    fields.Operation("OnFinish", this, &StarAnimationEventToggable::OnFinish);
}

void StarAnimationEventToggable::OnCreate() { anim = Get<Animator>(); }

void StarAnimationEventToggable::OnEnable() {
    toggleOnce = true;
    // Once the sound has been played, a later enabling no longer waits for the blast and goes to
    // rest in the next frame.
    toggleAnim = toggleAnim && toggleSound;
}

void StarAnimationEventToggable::HideParticles() const {
    for (const char* name : {"BlastSparks", "BlastSmoke"}) TrySetActive(Scene::Find(name), false);
}

void StarAnimationEventToggable::OnFrame() {
    if (toggleAnim) {
        // Holds everything back until the blast is more than nine tenths through; any other state
        // of the Animator counts as not there yet.
        if (anim->State() != "Blast" || anim->NormalisedTime() <= 0.9f) return;
        toggleAnim = false;
    }
    if (!std::exchange(toggleOnce, false)) return;
    HideParticles();
    StartRoutine(Rest());
}

Routine StarAnimationEventToggable::Rest() {
    // The flag is up for a tenth of a second only, as a signal to the Animator and not as a
    // lasting state.
    anim->SetBool("playIdle", true);
    co_await Seconds(0.1);
    anim->SetBool("playIdle", false);
}

void StarAnimationEventToggable::PlaySound() {
    if (std::exchange(toggleSound, false)) AudioController::PlaySound("FinishStarPop", 0);
}
