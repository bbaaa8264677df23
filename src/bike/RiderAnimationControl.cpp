/*
 * Finds the animator below the rider and the state of the bike above him, and on a reset clears
 * the animation flags before playing the ground movement again.
 */
#include "bike/RiderAnimationControl.h"

#include "bike/BikeStateData.h"
#include "engine/base/Log.h"

template struct Registered<RiderAnimationControl>;

void RiderAnimationControl::OnStart() { Init(); }

void RiderAnimationControl::Init() {
    animator = GetInChildren<Animator>();
    SceneObject* bike = Object().Parent();
    if (!bike) return Log::Info("the rider has no bike");
    stateData = bike->Get<BikeStateData>();
}

void RiderAnimationControl::Reset() {
    // Done first, so it happens without an animator too.
    if (stateData) stateData->drowned = false;
    if (!animator) return;
    for (const char* name : {"TrickStart", "Trick", "TrickEnd", "Died", "Crashed", "Drowned"})
        animator->SetBool(name, false);
    animator->Play("Base Layer.GroundBlendTree");
}
