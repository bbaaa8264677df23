/*
 * Shows a long list with a few views that are handed new states as they leave the viewport. Focus
 * and Recycle just exchange states, remember the filled views and note the edge they belong to.
 * Layout then does the placing once per frame, in OnLateFrame. Views and _filledViews have to stay
 * in list order, with Offset as the number of the first state shown.
 */
#include "ui/lists/FocusingList.h"

#include <algorithm>
#include <cmath>

#include "core/extensions/ListExtensions.h"

using namespace qvt::core::extensions;

namespace qvt::core::ui {

void PooledScrollSettings::Describe(Fields& fields) {
    fields("Padding", Padding);
    fields("SpeedClampFactor", SpeedClampFactor);
    fields("DecelerationTime", DecelerationTime);
    fields("VisibleViewCountOnViewport", VisibleViewCountOnViewport);
    fields("Direction", Direction);
    fields("Inverse", Inverse);
}

void FocusingList::Describe(Fields& fields) {
    fields("Content", Content);
    fields("Viewport", Viewport);
    fields("Settings", Settings);
}

bool FocusingList::Focus(int index) {
    if (Views.empty()) FindViews();  // nobody has shown it yet
    if (Views.empty()) return false;
    int views = ViewCount(), states = StateCount();
    if (Settings.VisibleViewCountOnViewport == 0) Settings.VisibleViewCountOnViewport = views;
    // With 5 views and 20 states, index 17 has 3 states left from itself on, so the list shows its
    // end from Offset 15. Index 10 goes to the middle with Offset 8. A list shorter than its views
    // lands here too, and max keeps Offset at 0.
    if (states - index < views || index == states - 1) {
        _edge = Edge::End;
        Offset = std::max(states - views, 0);
    } else if (index < views / 2 || index < Settings.VisibleViewCountOnViewport) {
        _edge = Edge::Start;
        Offset = 0;
    } else {
        _edge = Edge::Middle;
        Offset = index - views / 2;
    }
    _margin = EdgeOf(ViewportBounds(), _edge);
    _isLayoutDue = true;
    // Drops views that are still waiting from a recycling in the same frame, as all are filled
    // again below.
    _filledViews.clear();
    for (int i = 0; i < views; ++i) {
        UIView<>& view = *Views[static_cast<std::size_t>(i)];
        bool isUsed = i < states;
        if (isUsed) HandStateTo(view, Offset + i);
        view.SetActive(isUsed);
        if (isUsed) _filledViews.push_back(view);
    }
    return true;
}

void FocusingList::OnDragBegin(PointerEvent&) { BeginDrag(); }

void FocusingList::OnDrag(PointerEvent& event) { Drag(event, Settings.SpeedClampFactor); }

void FocusingList::OnDragEnd(PointerEvent&) { _isDragging = false; }

void FocusingList::OnLateFrame() {
    Coast(Settings.DecelerationTime);
    Layout();
}

bool FocusingList::Move(float delta) {
    if (GetActiveViewCount() == 0) return false;
    Recycle(delta);
    return true;
}

// Fills the views that are about to leave with what comes next.
void FocusingList::Recycle(float delta) {
    bool isForward = delta * Onwards() < 0;
    int recycled = 0, views = ViewCount();
    for (; recycled < views; ++recycled) {
        const Ref<UIView<>>& view = isForward ? Views.front() : Views.back();
        Bounds bounds = Moved(BoundsOf(*view), delta);
        float inset = isForward ? InsetAtStart(bounds) : InsetAtEnd(bounds);
        // Tested at the place where the view is about to be. An inset of -120 with length 100 and
        // padding 10 gives -10, so the view is out of sight and can be used again.
        bool isVisible = inset + bounds.Size()[Axis()] + Settings.Padding > 0;
        if (isVisible || !(isForward ? TakeToEnd() : TakeToStart())) break;
    }
    // With every view exchanged no old neighbour is left to measure against, and its index would
    // lie outside Views.
    if (recycled == views) return;
    _isLayoutDue = true;
    _edge = isForward ? Edge::Start : Edge::End;
    // The old view next to the new ones: after 2 of 5 went to the end, it is 5 - 1 - 2 = 2.
    auto neighbour = static_cast<std::size_t>(isForward ? views - 1 - recycled : recycled);
    Bounds reference = GetActiveViewCount() >= StateCount() ? ViewportBounds() : BoundsOf(*Views[neighbour]);
    _margin = EdgeOf(reference, isForward ? Edge::End : Edge::Start);
}

bool FocusingList::TakeToEnd() {
    if (Offset + ViewCount() >= StateCount()) return false;
    // Copied, not referenced, because Views is rearranged below.
    Ref<UIView<>> view = Views.front();
    // With Offset 3 and 5 views, states 3 to 7 are shown; this one gets 8 and Offset becomes 4.
    int number = Offset++ + ViewCount();
    view->Object().MoveToLast();
    ListExtensions::SetLast(Views, view);
    HandStateTo(*view, number);
    _filledViews.push_back(view);
    return true;
}

bool FocusingList::TakeToStart() {
    if (Offset < 1) return false;
    Ref<UIView<>> view = Views.back();
    view->Object().MoveToFirst();
    ListExtensions::SetFirst(Views, view);
    HandStateTo(*view, --Offset);
    // Goes in at the front, as PlaceFilledViews lines the views up in this order.
    _filledViews.insert(_filledViews.begin(), view);
    return true;
}

float FocusingList::EdgeOf(const Bounds& bounds, Edge edge) const {
    int axis = Axis();
    if (edge == Edge::Middle) return bounds.Middle()[axis];
    // Upwards is positive, so a vertical list starts at its maximum, while a horizontal one starts
    // at its minimum.
    bool isHigher = (edge == Edge::Start) == (Way() == ScrollDirection::Vertical);
    return isHigher ? bounds.max[axis] : bounds.min[axis];
}

void FocusingList::Layout() {
    if (!_isLayoutDue) return;
    _isLayoutDue = false;
    // New views are placed before the shift, since _margin was measured on neighbours that haven't
    // moved yet. After that all views move together.
    if (!_filledViews.empty()) PlaceFilledViews();
    _filledViews.clear();
    if (std::abs(_delta) > 1e-4f && EdgesAllowMovement(_delta))
        for (const Ref<UIView<>>& view : Views) MoveBy(*view, _delta);
}

// One after another, and all of them against the edge that they belong to.
void FocusingList::PlaceFilledViews() {
    const UIView<>* previous = nullptr;
    Bounds block = BoundsOf(*_filledViews.front());
    for (const Ref<UIView<>>& view : _filledViews) {
        if (previous) {
            // With Onwards() at -1, a previous view at 0, length 100 and padding 10, the next one
            // goes to -110.
            float place = previous->Get<RectTransform>()->Position[Axis()] +
                          Onwards() * (LengthOf(*previous) + Settings.Padding);
            MoveBy(*view, place - view->Get<RectTransform>()->Position[Axis()]);
        }
        block.Include(BoundsOf(*view));
        previous = view.Get();
    }
    float way = _margin - EdgeOf(block, _edge);
    if (_edge != Edge::Middle) way += std::copysign(Settings.Padding, _margin);
    for (const Ref<UIView<>>& view : _filledViews) MoveBy(*view, way);
}

// Shortens the way so that the list ends where the viewport does.
bool FocusingList::EdgesAllowMovement(float& delta) const {
    const UIView<>*first = nullptr, *last = nullptr;
    for (const Ref<UIView<>>& view : Views) {
        if (!view->IsActive()) continue;
        if (!first) first = view.Get();
        last = view.Get();
    }
    if (!first) return false;
    Bounds shown = BoundsOf(*first);
    shown.Include(BoundsOf(*last));
    // A list smaller than the viewport doesn't move at all.
    if (glm::length(shown.Size()) < glm::length(ViewportBounds().Size())) return false;
    shown = Moved(shown, delta);
    if (delta * Onwards() > 0) {
        // With Onwards() at 1, a way of 30 that would open a gap of 12 at the start is cut to 18.
        delta -= Onwards() * std::max(InsetAtStart(shown), 0.0f);
    } else {
        delta += Onwards() * std::max(InsetAtEnd(shown), 0.0f);
    }
    return true;
}

}  // namespace qvt::core::ui
