/*
 * Slides an object between startLocation and endLocation. Place() reads and SetPlace() writes the
 * same kind of position, anchored or local, and Move() runs a sequence between them.
 */
#include "ui/animations/MoveInAnimation.h"

#include "engine/scene/Fields.h"
#include "engine/ui/RectTransform.h"

template struct Registered<MoveInAnimation>;

void MoveInAnimation::Describe(Fields& fields) {
    fields("duration", duration);
    fields("startLocation", startLocation);
    fields("endLocation", endLocation);
    fields("delay", delay);
    fields("EaseType", EaseType);
    fields("AnchorImportance", AnchorImportance);
    fields("moveOnEnable", moveOnEnable);
}

// Depth is a separate field of the rectangle, so it is joined to the position here and split off
// again in SetPlace().
vec3 MoveInAnimation::Place() const {
    Ref<RectTransform> rectangle = Get<RectTransform>();
    bool isAnchored = AnchorImportance == AnchorImportant::yes && rectangle;
    return isAnchored ? vec3(rectangle->Position, rectangle->Depth) : Object().LocalPosition();
}

void MoveInAnimation::SetPlace(vec3 place) const {
    Ref<RectTransform> rectangle = Get<RectTransform>();
    if (AnchorImportance == AnchorImportant::no || !rectangle) return Object().SetLocalPosition(place);
    rectangle->Position = place;
    rectangle->Depth = place.z;
}

void MoveInAnimation::OnEnable() {
    // Done even if moveOnEnable is false, so that a later Move() begins there.
    SetPlace(startLocation);
    if (moveOnEnable) Move();
}

void MoveInAnimation::Move(bool reverse, Action<> completed) {
    if (sequence) sequence->Kill();
    sequence.emplace(Object());
    // Only the way in waits for the delay.
    if (!reverse) sequence->Wait(delay);
    // It starts from where it is now, so turning round halfway makes no jump; the rest of the way
    // still takes the full duration.
    vec3 from = Place(), to = reverse ? startLocation : endLocation;
    Ease ease = EaseType == EaseTypes::OutAndBack ? Ease::BackOut : Ease::Linear;
    sequence->Value(vec4(from, 0), vec4(to, 0), duration, ease, [this](vec4 place) { SetPlace(place); })
        .Call([completed] { completed(); })
        .Start();
}

void MoveInAnimation::OnDisable() {
    if (sequence) sequence->Kill();
}
