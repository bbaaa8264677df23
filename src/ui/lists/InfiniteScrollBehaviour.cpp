/*
 * Makes a horizontal scroll view endless by moving children from one end of its content to the
 * other. Init measures the pitch of the active children and the border beyond which one goes
 * round. OnFrame first lets a slow scroll rest with a click on the middle item, then takes the
 * direction from the velocity or from Distribute and calls ScrollLeft or ScrollRight, which work
 * through Shift. During a drag, or with few active children, nothing goes round.
 */
#include "ui/lists/InfiniteScrollBehaviour.h"

#include "engine/scene/Fields.h"
#include "ui/lists/ScrollGeometry.h"

template struct Registered<InfiniteScrollBehaviour>;

void InfiniteScrollBehaviour::Describe(Fields& fields) {
    fields.Operation("Init", this, &InfiniteScrollBehaviour::Init);
    fields.Operation("Distribute", this, &InfiniteScrollBehaviour::Distribute);
}

void InfiniteScrollBehaviour::OnCreate() {
    scrollRect = Get<ScrollView>();
    content = scrollRect->Content->Object();
    size = Get<RectTransform>()->Size();
    scrollRect->Movement = ScrollMovement::Unrestricted;
}

void InfiniteScrollBehaviour::Init() {
    if (!scrollRect) OnCreate();
    visibleChildCount = 0;
    for (int i = 0; i < content->ChildCount(); ++i) visibleChildCount += content->Child(i).Active();
    Ref<HorizontalGroup> group = content->Get<HorizontalGroup>();
    float spacing = group ? group->Spacing : 0;
    // n items have n - 1 gaps, so one more spacing makes n equal pitches: five items of 100 with
    // gaps of 20 give (580 + 20) / 5 = 120. With no active child the divisor is 1.
    width = (scrollRect->Content->Size().x + spacing) / static_cast<float>(std::max(visibleChildCount, 1));
    // With a view of 400 and a pitch of 100 this is 200 + 250 = 450, two pitches beyond the place
    // where an item is just out of sight.
    outsideBorderX = 2 * width + (size.x + width) * 0.5f;
    if (visibleChildCount > FewItems) scrollRect->Movement = ScrollMovement::Unrestricted;
}

void InfiniteScrollBehaviour::Distribute() {
    float x = scrollRect->Content->Position.x;
    updateRight = updateRight || x > 0;
    updateLeft = updateLeft || x < 0;
    if (frameDelay < 1) frameDelay = 2;
}

void InfiniteScrollBehaviour::OnDragBegin(PointerEvent&) {
    dragging = true;
    scrollRect->Movement = ScrollMovement::Clamped;
}

void InfiniteScrollBehaviour::OnDragEnd(PointerEvent&) {
    if (visibleChildCount > FewItems) scrollRect->Movement = ScrollMovement::Unrestricted;
    dragging = false;
    justEndedDragging = true;
}

void InfiniteScrollBehaviour::ClickWhenSlow() {
    constexpr float SlowestSpeed = 50;
    // An unchanged velocity has been dealt with, so a resting view isn't clicked on each frame; a
    // release gets through even at the same velocity.
    if (scrollRect->Velocity() == scrollRectVelocity && !justEndedDragging) return;
    scrollRectVelocity = scrollRect->Velocity();
    justEndedDragging = false;
    if (std::abs(scrollRectVelocity.x) < SlowestSpeed) {
        scrollRectVelocity.x = 0;
        scrollRect->SetVelocity(scrollRectVelocity);
    }
    if (dragging || scrollRectVelocity.x != 0) return;
    if (Ref<RectTransform> nearest = ScrollGeometry::NearestToMiddle(*scrollRect))
        UiEvents::Click(nearest->Object());
}

void InfiniteScrollBehaviour::OnFrame() {
    ClickWhenSlow();
    if (dragging || visibleChildCount <= FewItems) return;
    updateLeft = updateLeft || scrollRectVelocity.x < 0;
    updateRight = updateRight || scrollRectVelocity.x > 0;
    if (!updateLeft && !updateRight) return;
    if (frameDelay >= 1) {
        --frameDelay;
        return Init();
    }
    if (std::exchange(updateLeft, false)) ScrollLeft();
    if (std::exchange(updateRight, false)) ScrollRight();
}

float InfiniteScrollBehaviour::DistanceOf(const SceneObject& child) const {
    return ScrollGeometry::DistanceFromMiddle(*this, *child.Get<RectTransform>());
}

void InfiniteScrollBehaviour::Shift(SceneObject& child, bool toEnd) {
    if (toEnd) {
        child.MoveToLast();
    } else {
        child.MoveToFirst();
    }
    if (!child.Active()) return;
    // Content and items move by opposite amounts, which keeps the picture still and the next
    // DistanceOf right.
    scrollRect->Content->Position.x += toEnd ? width : -width;
    for (const Ref<RectTransform>& item : LaidOutChildren(*content))
        item->Position.x += toEnd ? -width : width;  // as the layout will have them
}

void InfiniteScrollBehaviour::ScrollLeft() {
    for (int i = 0; i < content->ChildCount(); ++i) {
        SceneObject& first = content->Child(0);
        if (first.Active() && DistanceOf(first) >= -outsideBorderX) return;
        Shift(first, true);
    }
}

void InfiniteScrollBehaviour::ScrollRight() {
    for (int i = 0; i < content->ChildCount(); ++i) {
        SceneObject& last = content->Child(content->ChildCount() - 1);
        if (last.Active() && DistanceOf(last) <= outsideBorderX) return;
        Shift(last, false);
    }
}
