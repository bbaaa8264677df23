#include "rewards/gifts/GiftBoxBehaviours.h"

static const Registered<GiftBoxAnimationBehaviour> animation("GiftBoxAnimationBehaviour");
static const Registered<GiftBoxAvailableBehaviour> available("GiftBoxAvailableBehaviour");

void GiftBoxAnimationBehaviour::Describe(Fields& fields) {
    fields.Operation("UnlockingShown", this, &GiftBoxAnimationBehaviour::UnlockingShown);
    fields.Operation("OpeningShown", this, &GiftBoxAnimationBehaviour::OpeningShown);
}

void GiftBoxAnimationBehaviour::Open() {
    if (!std::exchange(_openingPlaying, true)) _animator->SetTrigger("Open");
}

void GiftBoxAnimationBehaviour::OpeningShown() {
    _openingPlaying = false;
    OnOpeningShown();
}
