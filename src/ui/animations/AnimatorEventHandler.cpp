/*
 * Lets clips call, by name, the two methods that raise its signals, one of them with a state's
 * name.
 */
#include "ui/animations/AnimatorEventHandler.h"

#include "engine/scene/Fields.h"

template struct Registered<AnimatorEventHandler>;

void AnimatorEventHandler::Describe(Fields& fields) {
    fields.Operation("AnimationFinished", this, &AnimatorEventHandler::AnimationFinished);
    fields.Operation("AnimationWithStateFinished", this, &AnimatorEventHandler::AnimationWithStateFinished);
}
