/*
 * Exposes the notes on drawing an object as named fields, which the component holds together under
 * Info.
 */
#include "objects/VisibilityHelper.h"

#include "engine/scene/Fields.h"

template struct Registered<VisibilityHelper>;

void VisibilityInfo::Describe(Fields& fields) {
    fields("Toggleable", Toggleable);
    fields("MinBoundRender", MinBoundRender);
    fields("MaxBoundRender", MaxBoundRender);
    fields("ForceVisible", ForceVisible);
}

void VisibilityHelper::Describe(Fields& fields) { fields("Info", Info); }
