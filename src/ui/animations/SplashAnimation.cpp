/*
 * Passes requests on to an animator, and does nothing with them if none is set. The end of the
 * animation comes back through the operation registered in Describe, which raises Finished.
 */
#include "ui/animations/SplashAnimation.h"

#include "engine/scene/Fields.h"

template struct Registered<SplashAnimation>;

void SplashAnimation::Describe(Fields& fields) {
    fields("_animator", _animator);
    fields.Operation("OnSplashAnimationFinished", this, &SplashAnimation::OnSplashAnimationFinished);
}

void SplashAnimation::OnCreate() { Object().SetLocalScale({_defaultScale, _defaultScale, 1}); }

void SplashAnimation::SetAnimation(int transitionId) {
    if (_animator) _animator->SetInteger("transitionId", transitionId);
}

void SplashAnimation::SetAnimatorEnabled(bool state) {
    if (_animator) _animator->SetEnabled(state);
}
