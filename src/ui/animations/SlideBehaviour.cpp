/*
 * Prepares the two slides: Begin settles both ends, puts the element at the first one and returns
 * true if there is a slide to run. One coordinate is made equal at both ends, so that the tween
 * changes just the other.
 */
#include "ui/animations/SlideBehaviour.h"

#include "engine/base/Time.h"
#include "engine/scene/Fields.h"

template struct Registered<SlideInBehaviour>;
template struct Registered<SlideOutBehaviour>;

void SlideBehaviour::Describe(Fields& fields) {
    NamedTween::Describe(fields);
    fields("fromAnchoredPosition", fromAnchoredPosition);
    fields("toAnchoredPosition", toAnchoredPosition);
    fields("horizontal", horizontal);
    fields("vertical", vertical);
}

void SlideBehaviour::OnDisable() { StopHere(); }

bool SlideInBehaviour::Begin() {
    vec2& place = Get<RectTransform>()->Position;
    // While time stands still the element goes straight to its destination.
    if (Time::Scale <= 0) place = toAnchoredPosition;
    if (Time::Scale <= 0 || !Enabled()) return false;
    if (horizontal) fromAnchoredPosition.y = toAnchoredPosition.y = place.y;
    if (vertical) fromAnchoredPosition.x = toAnchoredPosition.x = place.x;
    place = fromAnchoredPosition;
    return true;
}

bool SlideOutBehaviour::Begin() {
    if (!Enabled()) return false;
    if (horizontal) toAnchoredPosition.y = fromAnchoredPosition.y;
    if (vertical) toAnchoredPosition.x = fromAnchoredPosition.x;
    Get<RectTransform>()->Position = fromAnchoredPosition;
    return true;
}
