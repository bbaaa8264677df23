/*
 * Plays a gift box's opening: Open sets a flag shared by the boxes, and OpeningShown, reachable by
 * name through Describe, clears it.
 */
#include "rewards/gifts/GiftBoxBehaviours.h"

template struct Registered<GiftBoxAnimationBehaviour>;
template struct Registered<GiftBoxAvailableBehaviour>;

void GiftBoxAnimationBehaviour::Describe(Fields& fields) {
    fields.Operation("UnlockingShown", this, &GiftBoxAnimationBehaviour::UnlockingShown);
    fields.Operation("OpeningShown", this, &GiftBoxAnimationBehaviour::OpeningShown);
}

void GiftBoxAnimationBehaviour::Open() {
    if (!std::exchange(_openingPlaying, true)) _animator->SetTrigger("Open");
}

void GiftBoxAnimationBehaviour::OpeningShown() {
    // Cleared before the callback, so a listener can open another box at once.
    _openingPlaying = false;
    OnOpeningShown();
}
