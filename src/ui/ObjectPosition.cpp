/*
 * Re-expresses a saved rectangle for another pivot, and writes such a record onto a live
 * RectTransform.
 */
#include "ui/ObjectPosition.h"

#include "engine/scene/Fields.h"

template struct Registered<ObjectPositioner>;

ObjectPosition ObjectPosition::GetNewWithPivot(vec2 pivot) const {
    ObjectPosition moved = *this;
    // A width of 100 at x 0 with pivot 0.5 gets, for pivot 0, 0 + 100 * (0 - 0.5) = -50: the spot
    // of its left edge.
    moved.Position = GetPivotedPosition(pivot);
    moved.Pivot = pivot;
    return moved;
}

void ObjectPosition::Describe(Fields& fields) {
    fields("Position", Position);
    fields("Size", Size);
    fields("AnchorMin", AnchorMin);
    fields("AnchorMax", AnchorMax);
    fields("Pivot", Pivot);
    fields("Rotation", Rotation);
    fields("Scale", Scale);
    fields("PositionInHierarchy", PositionInHierarchy);
}

void ObjectPositioner::UpdateRect(const ObjectPosition& pos) {
    Ref<RectTransform> rectangle = Get<RectTransform>();
    rectangle->SizeDelta = pos.Size;
    rectangle->Position = pos.Position;
    rectangle->AnchorMin = pos.AnchorMin;
    rectangle->AnchorMax = pos.AnchorMax;
    Object().SetLocalEuler(pos.Rotation);
}
