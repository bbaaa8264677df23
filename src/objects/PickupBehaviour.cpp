/*
 * Shows through an animator whether a pickup has been taken and, in a separate component, keeps a
 * coin amount in the level record.
 */
#include "objects/PickupBehaviour.h"

template struct Registered<PickupBehaviour>;
template struct Registered<CoinX2Behaviour>;

// The animator is on a sibling. If there is none, marking and resetting do nothing.
void PickupBehaviour::OnCreate() { animator = Object().Find<Animator>("../Visual"); }

void PickupBehaviour::MarkAsCollected() {
    if (animator) animator->SetBool("collected", true);
}

void PickupBehaviour::Reset() {
    if (!animator) return;
    animator->SetBool("collected", false);
    animator->Play("Idle");
}

void CoinX2Behaviour::Load(const JsonNode& node) {
    // A record without the key leaves the amount as it was.
    if (node.Has("coinAmount")) coinAmount = node["coinAmount"].AsInt();
}

JsonNode CoinX2Behaviour::Save() {
    JsonNode record = JsonNode::Object();
    record.Set("coinAmount", coinAmount);
    return record;
}

void CoinX2Behaviour::Describe(Fields& fields) { fields("coinAmount", coinAmount); }
