/*
 * Scrolls a long list of states on a few views. OnCreate lays the views out and measures how many
 * may stick out; a drag or coasting then reaches Move, where Recycle carries views from one end to
 * the other, hands them their next states and shortens the way at an end of the list. Views, their
 * order among the children and Offset must change together, since the view at index i shows state
 * Offset + i. A drag that goes mostly across is passed to the objects above instead.
 */
#include "ui/lists/StackedList.h"

#include <algorithm>
#include <cmath>

#include "core/extensions/ListExtensions.h"

using namespace qvt::core::extensions;

namespace qvt::core::ui {

void StackedList::Describe(Fields& fields) {
    fields("Content", Content);
    fields("Viewport", Viewport);
    fields("Views", Views);
    fields("Padding", Padding);
    fields("SpeedClampFactor", SpeedClampFactor);
    fields("DecelerationTime", DecelerationTime);
    fields("EnableScrollOverlay", EnableScrollOverlay);
    fields("ScrollOverlayMinValue", ScrollOverlayMinValue);
    fields("Direction", Direction);
}

void StackedList::OnCreate() {
    if (Views.empty()) FindViews();
    if (Views.empty()) return;
    float length = LengthOf(*Views.front()), room = ViewportBounds().Size()[Axis()];
    for (std::size_t i = 1; i < Views.size(); ++i) {
        vec2 place = Views.front()->Get<RectTransform>()->Position;
        place[Axis()] += Onwards() * static_cast<float>(i) * (length + Padding);
        Views[i]->Get<RectTransform>()->Position = place;
    }
    if (length <= 0) return;
    _elementsFitCount = static_cast<int>(room / length);
    // Half of what the viewport can't hold, in views: eight of 100 in a room of 500 give (800 -
    // 500) / 2 / 100 = 1.5 on each side.
    PoolingOffset = (length * static_cast<float>(ViewCount()) - room) * 0.5f / length;
}

void StackedList::ShowStates() {
    // The place is kept while there are states for it: five views at Offset 6 need 11 states, and
    // with 8 the list goes back to its beginning.
    bool hasShrunk = Offset > 0 && Offset + ViewCount() > StateCount();
    if (hasShrunk) Offset = 0;
    for (int i = 0; i < ViewCount(); ++i) {
        UIView<>& view = *Views[static_cast<std::size_t>(i)];
        bool isUsed = i + Offset < StateCount();
        view.SetActive(isUsed);
        if (isUsed) HandStateTo(view, i + Offset);
    }
    if (hasShrunk) SetOffset(0);  // brings its beginning into view
}

void StackedList::HandOn(PointerEvent& event, Callback callback) const {
    for (SceneObject* above = Object().Parent(); above; above = above->Parent())
        UiEvents::Send(*above, callback, event);
}

void StackedList::OnDragBegin(PointerEvent& event) {
    float along = std::abs(event.Delta[Axis()]), across = std::abs(event.Delta[1 - Axis()]);
    // With a minimum of 2, 12 across and 5 along go to the parents, as 12 > 10. The choice holds
    // until the drag ends.
    _routeToParent = EnableScrollOverlay && across > along * ScrollOverlayMinValue;
    if (_routeToParent) return HandOn(event, Callback::DragBegin);
    BeginDrag();
}

void StackedList::OnDrag(PointerEvent& event) {
    if (_routeToParent) return HandOn(event, Callback::Drag);
    Drag(event, SpeedClampFactor);
}

void StackedList::OnDragEnd(PointerEvent& event) {
    if (std::exchange(_routeToParent, false)) HandOn(event, Callback::DragEnd);
    _isDragging = false;
}

void StackedList::OnLateFrame() { Coast(DecelerationTime); }

bool StackedList::Move(float delta) {
    // Positive towards later states: upwards in a vertical list, to the left in a horizontal one.
    float forward = -Onwards() * delta;
    bool hasRoom = Recycle(forward);
    for (const Ref<UIView<>>& view : Views) MoveBy(*view, -Onwards() * forward);
    return hasRoom;
}

// `forward` brings later states into view; at an end it is shortened, and there is no room left.
bool StackedList::Recycle(float& forward) {
    if (Views.empty()) return true;
    int active = std::max(GetActiveViewCount(), 1);
    // One view goes round per turn, and each uses up its length: a way of 250 over views of 100
    // allows three turns.
    for (float rest = std::abs(forward); rest > 0;) {
        const UIView<>&first = *Views.front(), &last = *Views[static_cast<std::size_t>(active - 1)];
        float length = LengthOf(first), way = -Onwards() * forward;
        Bounds firstMoved = Moved(BoundsOf(first), way), lastMoved = Moved(BoundsOf(last), way);
        if (forward > 0) {
            if (Offset + active >= StateCount()) {
                float inset = InsetAtEnd(lastMoved);
                if (inset <= 0) return true;
                // Stops the last view at the edge: if it would end 10 inside after a way of 30,
                // the way becomes 20. Where more views fit than there are states, the list stays
                // put.
                forward = _elementsFitCount > StateCount() ? 0 : forward - inset;
                return false;
            }
            // Judged after the movement: with a length of 100 and a PoolingOffset of 1.5 the first
            // view goes round once it starts more than 250 before the viewport.
            if (InsetAtStart(firstMoved) + length >= -PoolingOffset * length) return true;
            if (ViewCount() < StateCount()) TakeToEnd();
        } else {
            if (Offset < 1) {
                float inset = InsetAtStart(firstMoved);
                if (inset <= 0) return true;
                forward += inset;
                return false;
            }
            Bounds bounds = BoundsOf(last);
            if (std::min(InsetAtStart(bounds), InsetAtEnd(bounds)) >= -PoolingOffset * LengthOf(last))
                return true;
            if (ViewCount() < StateCount()) TakeToStart();
        }
        // Without a length, rest would never shrink and the loop would not end.
        if (length <= 0) return true;
        rest -= length;
    }
    return true;
}

float StackedList::StackLength() const {
    float length = 0;
    for (const Ref<UIView<>>& view : Views) length += LengthOf(*view) + Padding;
    return length;
}

void StackedList::TakeToEnd() {
    Ref<UIView<>> view = Views.front();
    // A whole stack further is one pitch after the last view: five views of 100 with a Padding of
    // 10 move by 550, and the last one starts at 440.
    MoveBy(*view, Onwards() * StackLength());
    view->Object().MoveToLast();
    ListExtensions::SetLast(Views, view);
    ++Offset;
    HandStateTo(*view, ViewCount() + Offset - 1);
}

void StackedList::TakeToStart() {
    Ref<UIView<>> view = Views.back();
    MoveBy(*view, -Onwards() * StackLength());
    view->Object().MoveToFirst();
    ListExtensions::SetFirst(Views, view);
    HandStateTo(*view, --Offset);
}

void StackedList::SetOffset(int value) {
    constexpr float FarBack = 9999;
    Offset = value;
    // A way back that is longer than needed; at Offset 0 Recycle shortens it so that the first
    // view starts at the edge of the viewport.
    Move(Onwards() * FarBack);
}

int StackedList::GetVisibleViewCount() const {
    Rect rect = Content->Rect();
    return static_cast<int>(std::ranges::count_if(Views, [&](const auto& view) {
        return view && rect.Contains(vec2(view->Object().LocalPosition()));
    }));
}

void StackedList::SetPosition(int number) {
    if (Views.empty()) return;
    int visible = GetVisibleViewCount(), hidden = ViewCount() - visible, states = StateCount();
    // For number 10 of 20 states, with 4 of 8 views visible, this is 10 - 2 = 8. Two hidden views
    // then go before it, and Offset becomes 6.
    int first = std::clamp(number - visible / 2, 0, std::max(states - visible, 0));
    // As many hidden views before the first one as there are states for them.
    int before = std::min(first, states - first > visible ? hidden / 2 : hidden);
    Offset = first - before;
    float length = LengthOf(*Views.front()) + Padding;
    float start = InsetAtStart(BoundsOf(*Views.front()));
    for (int i = 0; i < ViewCount(); ++i) {
        UIView<>& view = *Views[static_cast<std::size_t>(i)];
        Ref<RectTransform> place = view.Get<RectTransform>();
        if (i == 0) {
            // Puts this view `before` pitches ahead of the viewport, so that state `first` starts
            // at its edge. The others line up behind it.
            MoveBy(view, -Onwards() * (start + static_cast<float>(before) * length));
        } else {
            float previous = Views[static_cast<std::size_t>(i - 1)]->Get<RectTransform>()->Position[Axis()];
            place->Position[Axis()] = previous + Onwards() * length;
        }
        bool isUsed = Offset + i < states;
        if (isUsed) HandStateTo(view, Offset + i);
        if (view.Object().Active() != isUsed) view.Object().SetActive(isUsed);
    }
}

}  // namespace qvt::core::ui
