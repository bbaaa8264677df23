/*
 * Places, centres and recycles the items of scroll views. ScrollGeometry turns an item's middle
 * into the view's own space, and the other parts measure with that. The vertical helpers set the
 * content's position directly. Both carousels watch the view's velocity in OnFrame and, once it is
 * low and nobody drags, click the item nearest to the middle. The endless one also moves children
 * from one end of the content to the other, shifting the content by as much, so that the picture
 * stands still.
 */
#include "ui/ScrollWidgets.h"

#include <limits>

#include "data/LevelData.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Scene.h"

static const Registered<ScrollViewControlBehaviour> control("ScrollViewControlBehaviour");
static const Registered<ScrollViewController> controller("ScrollViewController");
static const Registered<InfiniteScrollBehaviour> infinite("InfiniteScrollBehaviour");
static const Registered<ScrollViewMoveToTopBehaviour> moveToTop("ScrollViewMoveToTopBehaviour");
static const Registered<StickToScrollViewBehaviour> stick("StickToScrollViewBehaviour");
static const Registered<ButtonScrollViewBehaviour> buttons("ButtonScrollViewBehaviour");

// --- Where things are ---

vec3 ScrollGeometry::GetWidgetWorldPoint(const RectTransform& target) {
    const SceneObject& object = target.Object();
    // From the pivot to the middle: a pivot of (0, 1) and a size of 200 by 100 give (100, -50).
    vec2 middle = (vec2(0.5f) - target.Pivot) * const_cast<RectTransform&>(target).Size();
    // The offset is added in the parent's space, so the item's own scale and rotation don't count.
    vec3 place = object.LocalPosition() + vec3(middle, 0);
    return object.Parent() ? object.Parent()->ToWorld(place) : place;
}

vec3 ScrollGeometry::GetWorldPointInWidget(const RectTransform& target, vec3 worldPoint) {
    return target.Object().ToLocal(worldPoint);
}

// Signed: negative is to the left. It is measured from the view's origin, which is its middle when
// its pivot is.
static float DistanceFromMiddle(const Component& view, const RectTransform& target) {
    return ScrollGeometry::GetWorldPointInWidget(*view.Get<RectTransform>(),
                                                 ScrollGeometry::GetWidgetWorldPoint(target))
        .x;
}

Ref<RectTransform> ScrollGeometry::NearestToMiddle(const ScrollView& view) {
    // Also a limit: items 3000 units away or farther don't count, and the result is empty if no
    // other is active.
    float least = 3000;
    Ref<RectTransform> nearest;
    const SceneObject& content = view.Content->Object();
    for (int i = 0; i < content.ChildCount(); ++i) {
        Ref<RectTransform> item = content.Child(i).Get<RectTransform>();
        if (!item || !content.Child(i).Active()) continue;
        float distance = std::abs(DistanceFromMiddle(view, *item));
        // Of two items equally far away, the first child wins.
        if (distance >= least) continue;
        least = distance;
        nearest = item;
    }
    return nearest;
}

// --- Vertical lists ---

void ScrollViewControlBehaviour::CenterOnItem(const RectTransform& target) {
    Ref<ScrollView> view = Get<ScrollView>();
    Ref<RectTransform> own = Get<RectTransform>();
    Ref<RectTransform> mask = view->Viewport ? view->Viewport : own;
    auto height = [&](const RectTransform& widget) {
        return ScrollGeometry::GetWorldPointInWidget(*own, ScrollGeometry::GetWidgetWorldPoint(widget)).y;
    };
    // How far the content can travel. Zero or less means that everything fits; the position is
    // then not moved towards the target, which also avoids dividing by zero.
    float room = view->Content->Size().y - own->Size().y;
    vec2 position = view->NormalisedPosition();
    // With a content of 1000 in a view of 400, room is 600. A target 150 below the middle of the
    // mask lowers the position by 0.25.
    if (room > 0) position.y -= (height(*mask) - height(target)) / room;
    // Near either end the item therefore can't come quite to the middle, unless movement is
    // unrestricted.
    if (view->Movement != ScrollMovement::Unrestricted) position.y = Clamp01(position.y);
    view->SetNormalisedPosition(position);
    scrollRectVerticalNormalizedPosition = position.y;
}

void ScrollViewMoveToTopBehaviour::Describe(Fields& fields) { fields("auto", playsWhenEnabled); }

// Keeps a request that is already waiting, even if this list doesn't play when enabled.
void ScrollViewMoveToTopBehaviour::OnEnable() { forceRecalculate = forceRecalculate || playsWhenEnabled; }

void ScrollViewMoveToTopBehaviour::OnFrame() {
    if (!forceRecalculate) return;
    // One request moves the list once; after that the player can scroll freely.
    forceRecalculate = false;
    Ref<ScrollView> view = Get<ScrollView>();
    float height = view->Content->Size().y;
    bool fits = height < Get<RectTransform>()->Size().y;
    view->Content->Position.y = -0.5f * height;
    // Has to come before the scrollbar is taken away below, as it asks whether there is one.
    view->SetEnabled(view->VerticalScrollbar || !fits);
    if (view->VerticalScrollbar && fits) {
        // Kept here while the view does without it, so that a later run can give it back.
        scrollbar = std::exchange(view->VerticalScrollbar, nullptr);
        scrollbar->Show(1, 1);
    } else if (!view->VerticalScrollbar && scrollbar) {
        view->VerticalScrollbar = scrollbar;
    }
}

void StickToScrollViewBehaviour::Describe(Fields& fields) {
    fields("ScrollView", List);
    fields("DisableAtScrollOffset", DisableAtScrollOffset);
    fields("_offset", _offset);
}

void StickToScrollViewBehaviour::OnFrame() {
    vec2 place = List->Content->Position;
    // Counts in both directions. Nothing here shows the object again, so that is up to others.
    if (std::abs(place.y) > DisableAtScrollOffset) return Object().SetActive(false);
    Get<RectTransform>()->Position = place + _offset;
}

void ButtonScrollViewBehaviour::OnCreate() {
    ShowExtraButtons(LevelLineupManager::data().ShowLevelsHeader());
}

void ButtonScrollViewBehaviour::ShowExtraButtons(bool show) {
    // Looks for paths such as "Content/WheelButtonContainer" and passes over those that aren't
    // there.
    for (const char* name : {"Wheel", "Share", "Video", "Invite"})
        if (Ref<SceneObject> container = Object().Find(std::string("Content/") + name + "ButtonContainer"))
            container->SetActive(show);
}

// --- A carousel that snaps ---

void ScrollViewController::Describe(Fields& fields) {
    fields("TweenTakeoverVelocity", TweenTakeoverVelocity);
}

float ScrollViewController::CenterOnItem(const RectTransform& target) const {
    return DistanceFromMiddle(*this, target);
}

void ScrollViewController::OnDragBegin(PointerEvent&) {
    ScrollDelegate(true);
    _dragging = true;
}

void ScrollViewController::OnDragEnd(PointerEvent&) {
    _dragging = false;
    // Makes OnFrame look once more even if the velocity hasn't changed, as when the finger rested
    // before it let go.
    _justEndedDragging = true;
}

void ScrollViewController::OnFrame() {
    Ref<ScrollView> view = Get<ScrollView>();
    // At rest the velocity stays the same, so the item isn't clicked again in every frame.
    if (view->Velocity() == _scrollRectVelocity && !_justEndedDragging) return;
    _scrollRectVelocity = view->Velocity();
    _justEndedDragging = false;
    if (std::abs(_scrollRectVelocity.x) > TweenTakeoverVelocity || _dragging) return;
    Ref<RectTransform> nearest = ScrollGeometry::NearestToMiddle(*view);
    if (!nearest) return;
    ScrollDelegate(false);
    UiEvents::Click(nearest->Object());
    // Sent after the click, which may change which toggle is active.
    if (Ref<SceneObject> panel = Scene::Find("BikePanel")) panel->Send("CenterOnActiveToggle");
}

// --- A carousel without an end ---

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
    // Init can be called by name, and so perhaps before OnCreate.
    if (!scrollRect) OnCreate();
    visibleChildCount = 0;
    for (int i = 0; i < content->ChildCount(); ++i) visibleChildCount += content->Child(i).Active();
    Ref<HorizontalGroup> group = content->Get<HorizontalGroup>();
    float spacing = group ? group->Spacing : 0;
    // The room one item takes, if all are equally wide. Five items of 200 with gaps of 20 fill
    // 1080; adding the gap that the last one lacks gives 1100, or 220 each.
    width = (scrollRect->Content->Size().x + spacing) / static_cast<float>(std::max(visibleChildCount, 1));
    // An item is just out of sight at half of view and item together; the border lies two items
    // farther. For a view of 800 and a width of 220 it is 440 + 510 = 950.
    outsideBorderX = 2 * width + (size.x + width) * 0.5f;
    if (visibleChildCount > FewItems) scrollRect->Movement = ScrollMovement::Unrestricted;
}

void InfiniteScrollBehaviour::Distribute() {
    float x = scrollRect->Content->Position.x;
    updateRight = updateRight || x > 0;
    updateLeft = updateLeft || x < 0;
    // OnFrame then measures again with Init in two frames and moves children in the third. A
    // countdown already under way isn't made longer.
    if (frameDelay < 1) frameDelay = 2;
}

void InfiniteScrollBehaviour::OnDragBegin(PointerEvent&) {
    dragging = true;
    // Children aren't moved during a drag, so the content has to stop at its ends.
    scrollRect->Movement = ScrollMovement::Clamped;
}

void InfiniteScrollBehaviour::OnDragEnd(PointerEvent&) {
    if (visibleChildCount > FewItems) scrollRect->Movement = ScrollMovement::Unrestricted;
    dragging = false;
    justEndedDragging = true;
}

void InfiniteScrollBehaviour::ClickWhenSlow() {
    constexpr float SlowestSpeed = 50;
    if (scrollRect->Velocity() == scrollRectVelocity && !justEndedDragging) return;
    scrollRectVelocity = scrollRect->Velocity();
    justEndedDragging = false;
    if (std::abs(scrollRectVelocity.x) < SlowestSpeed) {
        // Stored as zero too, so the next frame finds the velocity unchanged and doesn't click
        // again. At 60 nothing happens; at 45 it stops and clicks once.
        scrollRectVelocity.x = 0;
        scrollRect->SetVelocity(scrollRectVelocity);
    }
    if (dragging || scrollRectVelocity.x != 0) return;
    if (Ref<RectTransform> nearest = ScrollGeometry::NearestToMiddle(*scrollRect))
        UiEvents::Click(nearest->Object());
}

void InfiniteScrollBehaviour::OnFrame() {
    // Comes first because it refreshes scrollRectVelocity, which gives the direction below.
    ClickWhenSlow();
    if (dragging || visibleChildCount <= FewItems) return;
    updateLeft = updateLeft || scrollRectVelocity.x < 0;
    updateRight = updateRight || scrollRectVelocity.x > 0;
    if (!updateLeft && !updateRight) return;
    if (frameDelay >= 1) {
        --frameDelay;
        return Init();
    }
    // Clears the request as it is read, so each leads to one pass.
    if (std::exchange(updateLeft, false)) ScrollLeft();
    if (std::exchange(updateRight, false)) ScrollRight();
}

float InfiniteScrollBehaviour::DistanceOf(const SceneObject& child) const {
    return DistanceFromMiddle(*this, *child.Get<RectTransform>());
}

void InfiniteScrollBehaviour::Shift(SceneObject& child, bool toEnd) {
    if (toEnd) {
        child.MoveToLast();
    } else {
        child.MoveToFirst();
    }
    // An inactive child takes no room in the layout, so its new order is enough.
    if (!child.Active()) return;
    // Without its first child the row would jump left by one width; the content moves right by the
    // same amount. The items are moved at once so that the next DistanceOf in the same loop is
    // right before the layout has run.
    scrollRect->Content->Position.x += toEnd ? width : -width;
    for (const Ref<RectTransform>& item : LaidOutChildren(*content))
        item->Position.x += toEnd ? -width : width;  // as the layout will have them
}

void InfiniteScrollBehaviour::ScrollLeft() {
    // At most one turn for each child, so it ends even if all lie beyond the border.
    for (int i = 0; i < content->ChildCount(); ++i) {
        SceneObject& first = content->Child(0);
        // With a border of 950, a first child at -1000 goes to the end and the next, at -780,
        // stops the loop. Inactive ones in front are moved out of the way.
        if (first.Active() && DistanceOf(first) >= -outsideBorderX) return;
        Shift(first, true);
    }
}

// The mirror of ScrollLeft: it takes from the end and puts in front.
void InfiniteScrollBehaviour::ScrollRight() {
    for (int i = 0; i < content->ChildCount(); ++i) {
        SceneObject& last = content->Child(content->ChildCount() - 1);
        if (last.Active() && DistanceOf(last) <= outsideBorderX) return;
        Shift(last, false);
    }
}
