/*
 * Watches the velocity of a scroll view and, when it changes to TweenTakeoverVelocity or less with
 * no finger down, clicks the item nearest to the middle. ScrollDelegate hears true as a drag
 * begins and false just before the click.
 */
#include "ui/lists/ScrollViewController.h"

#include "engine/scene/Fields.h"
#include "engine/scene/Scene.h"
#include "ui/lists/ScrollGeometry.h"

template struct Registered<ScrollViewController>;

void ScrollViewController::Describe(Fields& fields) {
    fields("TweenTakeoverVelocity", TweenTakeoverVelocity);
}

float ScrollViewController::CenterOnItem(const RectTransform& target) const {
    return ScrollGeometry::DistanceFromMiddle(*this, target);
}

void ScrollViewController::OnDragBegin(PointerEvent&) {
    ScrollDelegate(true);
    _dragging = true;
}

void ScrollViewController::OnDragEnd(PointerEvent&) {
    _dragging = false;
    _justEndedDragging = true;
}

void ScrollViewController::OnFrame() {
    Ref<ScrollView> view = Get<ScrollView>();
    // Keeps a resting view from being clicked on each frame. The flag lets a release through where
    // the velocity is zero before and after.
    if (view->Velocity() == _scrollRectVelocity && !_justEndedDragging) return;
    _scrollRectVelocity = view->Velocity();
    _justEndedDragging = false;
    if (std::abs(_scrollRectVelocity.x) > TweenTakeoverVelocity || _dragging) return;
    Ref<RectTransform> nearest = ScrollGeometry::NearestToMiddle(*view);
    if (!nearest) return;
    ScrollDelegate(false);
    UiEvents::Click(nearest->Object());
    if (Ref<SceneObject> panel = Scene::Find("BikePanel")) panel->Send("CenterOnActiveToggle");
}
