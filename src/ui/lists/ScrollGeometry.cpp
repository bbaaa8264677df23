/*
 * Finds the middle of a widget in world space, brings it into the space of a view and compares the
 * results along x.
 */
#include "ui/lists/ScrollGeometry.h"

vec3 ScrollGeometry::GetWidgetWorldPoint(const RectTransform& target) {
    const SceneObject& object = target.Object();
    // The way from the pivot to the middle: a pivot of 0 and a width of 100 give 50, a pivot of
    // 0.5 gives 0.
    vec2 middle = (vec2(0.5f) - target.Pivot) * const_cast<RectTransform&>(target).Size();
    vec3 place = object.LocalPosition() + vec3(middle, 0);
    return object.Parent() ? object.Parent()->ToWorld(place) : place;
}

vec3 ScrollGeometry::GetWorldPointInWidget(const RectTransform& target, vec3 worldPoint) {
    return target.Object().ToLocal(worldPoint);
}

float ScrollGeometry::DistanceFromMiddle(const Component& view, const RectTransform& target) {
    return GetWorldPointInWidget(*view.Get<RectTransform>(), GetWidgetWorldPoint(target)).x;
}

Ref<RectTransform> ScrollGeometry::NearestToMiddle(const ScrollView& view) {
    float least = 3000;
    Ref<RectTransform> nearest;
    const SceneObject& content = view.Content->Object();
    for (int i = 0; i < content.ChildCount(); ++i) {
        Ref<RectTransform> item = content.Child(i).Get<RectTransform>();
        if (!item || !content.Child(i).Active()) continue;
        float distance = std::abs(DistanceFromMiddle(view, *item));
        // Of two equally near items the earlier child wins; one at 3000 or more is never taken.
        if (distance >= least) continue;
        least = distance;
        nearest = item;
    }
    return nearest;
}
