/*
 * Puts the object at fromScale before its tween runs, unless time stands still, and calls StopHere
 * when the component is disabled.
 */
#include "ui/animations/ScaleFromBehaviour.h"

#include "engine/base/Time.h"
#include "engine/scene/Fields.h"

template struct Registered<ScaleFromBehaviour>;

void ScaleFromBehaviour::Describe(Fields& fields) {
    NamedTween::Describe(fields);
    fields("fromScale", fromScale);
}

bool ScaleFromBehaviour::Begin() {
    if (Time::Scale > 0) Object().SetLocalScale(fromScale);
    return true;
}

void ScaleFromBehaviour::OnDisable() { StopHere(); }
