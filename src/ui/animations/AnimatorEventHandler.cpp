#include "ui/animations/AnimatorEventHandler.h"

#include "engine/scene/Fields.h"

static const Registered<AnimatorEventHandler> registered("AnimatorEventHandler");

void AnimatorEventHandler::Describe(Fields& fields) {
    fields.Operation("AnimationFinished", this, &AnimatorEventHandler::AnimationFinished);
    fields.Operation("AnimationWithStateFinished", this, &AnimatorEventHandler::AnimationWithStateFinished);
}
