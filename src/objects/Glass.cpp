/*
 * Breaks panes of glass in two steps, the shattering and the opening of the way. The two
 * behaviours decide which contacts count and call Explode, which shatters the pane at once or
 * leaves that to Remove, the delayed call that turns the collider off. Reset makes the pane whole
 * again, and OnCreate uses it to set up the first state.
 */
#include "objects/Glass.h"

#include "engine/physics/Contact.h"
#include "engine/physics/RigidBody.h"
#include "engine/scene/Fields.h"
#include "objects/BikeParts.h"
#include "ui/AudioController.h"

template struct Registered<GlassBehaviour>;
template struct Registered<GlassBehaviour2>;
template struct Registered<PSGlass>;
template struct Registered<PSGlass2>;

void GlassPane::Describe(Fields& fields) {
    fields("lifeAfterExplosion", lifeAfterExplosion);
    fields("animateOnCollision", animateOnCollision);
    fields("animator", animator);
    fields("animationName", animationName);
}

void GlassPane::Explode() {
    if (std::exchange(exploded, true)) return;
    if (animateOnCollision) Shatter();
    // With a life of 5 the pane stays solid for 5 seconds after the blow. If animateOnCollision is
    // off, it also looks whole until then.
    if (lifeAfterExplosion > 0) CallLater(Action<>(this, &GlassPane::Remove), lifeAfterExplosion);
}

void GlassPane::Shatter() {
    if (animator) animator->Speed = 1;
}

void GlassPane::Remove() {
    if (!animateOnCollision) Shatter();
    Get<Collider>()->SetEnabled(false);
}

void GlassPane::Reset() {
    // A Remove still pending from the last run would open the restored pane.
    CancelCalls();
    exploded = false;
    Get<Collider>()->SetEnabled(true);
    Object().SetLocalPosition(vec3(0));
    Object().SetLocalEuler(vec3(0));
    if (Ref<RigidBody> body = Get<RigidBody>()) body->Stop();
    if (!animator) return;
    animator->Play(animationName);
    // Speed 0 holds the animation where Play put it, until Shatter sets it running.
    animator->Speed = 0;
}

void GlassBehaviour::OnContactBegin(const Contact& contact) {
    Ref<SceneObject> other = contact.OtherObject;
    if (other && (IsBikePart(*other) || other->HasTag("GlassBreaker"))) Explode();
}

void GlassBehaviour::Shatter() {
    GlassPane::Shatter();
    AudioController::PlaySound("GlassBreaking", 0);
}

void PSGlass::Describe(Fields& fields) {
    ParameterSet::Describe(fields);
    fields("glassBehaviour", glassBehaviour);
}

void PSGlass::ListKeys(RecordKeys& keys) {
    keys("lifeAfterExplosion", glassBehaviour->lifeAfterExplosion);
    keys.IfPresent("animateOnCollision", glassBehaviour->animateOnCollision);
}

void PSGlass2::ListKeys(RecordKeys& keys) {
    PSGlass::ListKeys(keys);
    // Must come before the key is listed, so that the layer in use is what gets written.
    if (!keys.IsReading()) layer = Object().Layer();
    keys.IfPresent("layer", layer);
}

void PSGlass2::Configure() {
    if (layer != 0) glassBehaviour->Object().SetLayer(layer);
}
