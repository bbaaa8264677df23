/*
 * Lets clips call two operations by name: one plays the sound whose name the clip passes, the
 * other calls finishDelegate.
 */
#include "ui/animations/GenericAnimationEvents.h"

#include "engine/scene/Fields.h"
#include "ui/AudioController.h"

template struct Registered<GenericAnimationEvents>;

void GenericAnimationEvents::Describe(Fields& fields) {
    fields.Operation("PlaySound", this, &GenericAnimationEvents::PlaySound);
    fields.Operation("OnFinish", this, &GenericAnimationEvents::OnFinish);
}

void GenericAnimationEvents::PlaySound(const std::string& soundName) {
    AudioController::PlaySound(soundName, 0);
}
