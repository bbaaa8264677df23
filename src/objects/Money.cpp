/*
 * Adds coins to the shared count in PickupManager when something touches them. OnTriggerEnter
 * filters the touch and Explode pays out, plays the animation and turns the collider off; Reset
 * makes the coins ready again, also at creation.
 */
#include "objects/Money.h"

#include "engine/scene/Fields.h"
#include "objects/PickupManager.h"
#include "ui/AudioController.h"

template struct Registered<MoneyBehaviour>;
template struct Registered<PSMoney>;

void MoneyBehaviour::Describe(Fields& fields) {
    fields("Amount", Amount);
    fields("animators", animators);
    fields("animationName", animationName);
    fields("triggerName", triggerName);
}

void MoneyBehaviour::OnCreate() { Reset(); }

void MoneyBehaviour::SetCollider(bool isOn) {
    if (Ref<Collider> own = Get<Collider>()) own->SetEnabled(isOn);
}

void MoneyBehaviour::Reset() {
    SetCollider(true);
    for (const Ref<Animator>& animator : animators) animator->Play(animationName);
    exploded = false;
}

void MoneyBehaviour::OnTriggerEnter(Collider& other) {
    // Two wheels may touch the coins in the same step, before the collider is off; the flag keeps
    // the second from paying again.
    if (!exploded && !other.Object().HasTag("Barrel")) Explode();
}

void MoneyBehaviour::Explode() {
    exploded = true;
    for (const Ref<Animator>& animator : animators) animator->SetTrigger(triggerName);
    PickupManager::CoinsCollected += Amount;
    AudioController::PlaySound("PickupCoin2x", 0);
    SetCollider(false);
}

void PSMoney::Describe(Fields& fields) {
    ParameterSet::Describe(fields);
    fields("moneyBehaviour", moneyBehaviour);
}

void PSMoney::ListKeys(RecordKeys& keys) {
    // Comes before the keys so that a record being written gets the layer in use, not the 0 that
    // means no change.
    if (!keys.IsReading()) layer = Object().Layer();
    keys.IfPresent("amount", moneyBehaviour->Amount);
    keys.IfPresent("layer", layer);
}

void PSMoney::Configure() {
    if (layer != 0) moneyBehaviour->Object().SetLayer(layer);
}
