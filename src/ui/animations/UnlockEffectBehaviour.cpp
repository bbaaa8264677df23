/*
 * Passes a trigger to the animator on the same object, which must have one, since it isn't
 * checked.
 */
#include "ui/animations/UnlockEffectBehaviour.h"

#include "engine/animation/Animator.h"
#include "engine/scene/Fields.h"

template struct Registered<UnlockEffectBehaviour>;

void UnlockEffectBehaviour::Play(const std::string& trigger) {
    Ref<Animator> animator = Get<Animator>();
    animator->ResetTrigger(trigger);
    animator->SetTrigger(trigger);
}
