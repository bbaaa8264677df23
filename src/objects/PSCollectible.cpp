/*
 * Plays the taking of a coin and switches small ones off afterwards. A player's sensor or an
 * outside call says who takes it, and that picks the animator. The relays on the animators call
 * Deactivate when an animation ends. OnCreate has to fill the list of animators before OnEnable
 * subscribes to them.
 */
#include "objects/PSCollectible.h"

#include "objects/BikeParts.h"
#include "ui/animations/AnimatorEventHandler.h"

template struct Registered<PSCollectible>;

static void Fire(const Ref<Animator>& animator, const char* trigger, const char* unlessIn) {
    if (animator && animator->State() != unlessIn) animator->SetTrigger(trigger);
}

void PSCollectible::ListKeys(RecordKeys& keys) { keys("CollectibleType", collectibleType); }

void PSCollectible::OnCreate() {
    for (int i = 0; i < Object().ChildCount(); ++i) animators.push_back(Object().Child(i).Get<Animator>());
}

void PSCollectible::OnEnable() {
    collected = false;
    for (const Ref<Animator>& animator : animators)
        if (auto relay = animator->Get<AnimatorEventHandler>())
            relay->Finished.AddOnce(Action<>(this, &PSCollectible::Deactivate));
}

void PSCollectible::OnDisable() {
    for (const Ref<Animator>& animator : animators)
        if (auto relay = animator->Get<AnimatorEventHandler>())
            relay->Finished.Remove(Action<>(this, &PSCollectible::Deactivate));
}

void PSCollectible::OnTriggerEnter(Collider& other) {
    if (!collected && IsPlayerSensor(other)) AnimateAndDeactivate(-1);
}

void PSCollectible::AnimateAndDeactivate(int aiIndex) {
    // Picture 0 is the player's, so -1 becomes 0 and racer 2 becomes 3.
    std::size_t taker = aiIndex + 1;
    if (collectibleType == CollectibleType::MoneyLarge) {
        for (std::size_t i = 0; i < animators.size(); ++i) {
            if (i == taker) {
                Fire(animators[i], "Collect", "Collectible_CollectedCheck");
            } else {
                Fire(animators[i], "Dismiss", "Collectible_BurntCheck");
            }
        }
        // Set whoever takes it: once a rival has the large one, OnTriggerEnter lets the player's
        // sensor pass.
        collected = true;
        return;
    }
    if (taker < animators.size()) Fire(animators[taker], "Collect", "CollectibleSmall_Collect");
    // If racer 0 takes a small one, picture 1 plays but collected stays false, so the player can
    // still take his.
    collected |= aiIndex == -1;
}

void PSCollectible::Deactivate() {
    if (collected && collectibleType == CollectibleType::MoneySmall) Object().SetActive(false);
}
