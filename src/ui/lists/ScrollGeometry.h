#pragma once

#include "engine/ui/ScrollView.h"

// Where the items of a scroll view are.
namespace ScrollGeometry {

vec3 GetWidgetWorldPoint(const RectTransform& target);  // its middle
vec3 GetWorldPointInWidget(const RectTransform& target, vec3 worldPoint);
float DistanceFromMiddle(const Component& view, const RectTransform& target);  // from the view's to the right
// The active child of the content whose middle is nearest to the view's; none if all are far away.
Ref<RectTransform> NearestToMiddle(const ScrollView& view);

}  // namespace ScrollGeometry
