/*
 * Scrolls long lists of states on a few views, taking a view that has left one end to the other
 * with a new state. Views stays in display order and Offset is the state of its first view, so the
 * two change together whenever a view is taken over. FocusingList hands out states during a drag
 * but places its views in the late frame; StackedList moves them at once. After a drag both slow
 * down from the last step until it is too short or an end stops them.
 */
#include "ui/PooledLists.h"

#include <algorithm>
#include <cmath>

#include "core/extensions/BoundsExtensions.h"
#include "core/extensions/ListExtensions.h"
#include "engine/base/Time.h"

using namespace qvt::core::extensions;

namespace qvt::core::ui {

constexpr float SlowestCoasting = 0.5f;
constexpr float FastestCoasting = 100;

// --- What both share ---

void PooledList::FindViews() {
    if (!Content) return;
    const SceneObject& content = Content->Object();
    // Appends without clearing, so the callers run it only while Views is empty; a second run
    // would list each view twice.
    for (int i = 0; i < content.ChildCount(); ++i)
        if (Ref<UIView<>> view = content.Child(i).Get<UIView<>>()) Views.push_back(view);
}

int PooledList::GetActiveViewCount() const {
    return static_cast<int>(
        std::ranges::count_if(Views, [](const auto& view) { return view && view->IsActive(); }));
}

Bounds PooledList::BoundsOf(const UIView<>& view) const {
    return BoundsExtensions::TryGetBoundsRelative(*view.Get<RectTransform>(), *Viewport);
}

Bounds PooledList::ViewportBounds() const { return BoundsExtensions::TryGetBounds(*Viewport); }

float PooledList::InsetAtStart(const Bounds& bounds) const {
    // Positive is inside: with the viewport's top at 300, a box whose top is at 250 gives 50, one
    // at 320 gives -20.
    Bounds viewport = ViewportBounds();
    return Way() == ScrollDirection::Vertical ? viewport.max.y - bounds.max.y : bounds.min.x - viewport.min.x;
}

float PooledList::InsetAtEnd(const Bounds& bounds) const {
    Bounds viewport = ViewportBounds();
    return Way() == ScrollDirection::Vertical ? bounds.min.y - viewport.min.y : viewport.max.x - bounds.max.x;
}

void PooledList::MoveBy(const UIView<>& view, float way) const {
    view.Get<RectTransform>()->Position[Axis()] += way;
}

vec2 PooledList::MovementOf(const PointerEvent& event) const {
    return event.Delta / vec2(Viewport->Object().WorldScale());
}

static Bounds Moved(const Bounds& bounds, int axis, float way) {
    vec2 shift(0);
    shift[axis] = way;
    return BoundsExtensions::Move(bounds, shift);
}

// --- The list that places its views once per frame ---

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
    // With 5 views and 20 states, 16 leaves 4 states and shows the end from 15, 3 shows the start,
    // and 10 lands in the middle of 8 to 12. The last index has its own test because with a single
    // view 1 < 1 fails.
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

void FocusingList::OnDragBegin(PointerEvent&) {
    _isDragging = true;
    _delta = _coastingVelocity = 0;
}

void FocusingList::OnDrag(PointerEvent& event) {
    Move(std::clamp(MovementOf(event)[Axis()], -Settings.SpeedClampFactor, Settings.SpeedClampFactor));
}

// _delta keeps the last step, which is the speed that coasting starts from.
void FocusingList::OnDragEnd(PointerEvent&) { _isDragging = false; }

void FocusingList::OnLateFrame() {
    if (!_isDragging && std::abs(_delta) > SlowestCoasting) {
        float delta = SmoothDamp(_delta, 0, _coastingVelocity, Settings.DecelerationTime, Time::UnscaledDelta,
                                 FastestCoasting);
        if (!Move(delta)) _delta = 0;
    }
    Layout();
}

bool FocusingList::Move(float delta) {
    if (GetActiveViewCount() == 0) return false;
    Recycle(delta);
    _delta = delta;
    return true;
}

// Fills the views that are about to leave with what comes next.
void FocusingList::Recycle(float delta) {
    // Onwards is -1 in a vertical list, so a drag up by 10 gives -10 and goes forward to later
    // states.
    bool isForward = delta * Onwards() < 0;
    int recycled = 0, views = ViewCount();
    for (; recycled < views; ++recycled) {
        const Ref<UIView<>>& view = isForward ? Views.front() : Views.back();
        // Judged where the step will take it, since the view itself moves only in Layout.
        Bounds bounds = Moved(BoundsOf(*view), Axis(), delta);
        float inset = isForward ? InsetAtStart(bounds) : InsetAtEnd(bounds);
        // Length 100 and padding 10: at an inset of -105 the sum is 5 and the view stays, at -115
        // it is -5 and the view is taken.
        bool isVisible = inset + bounds.Size()[Axis()] + Settings.Padding > 0;
        if (isVisible || !(isForward ? TakeToEnd() : TakeToStart())) break;
    }
    if (recycled == views) return;
    // Due even if no view was taken, because Layout also carries out the step itself.
    _isLayoutDue = true;
    _edge = isForward ? Edge::Start : Edge::End;
    // The nearest view that kept its place: with 6 views and 2 taken forward those are now 4 and
    // 5, and 3 is the neighbour; taken back they are 0 and 1, and it is 2.
    auto neighbour = static_cast<std::size_t>(isForward ? views - 1 - recycled : recycled);
    Bounds reference = GetActiveViewCount() >= StateCount() ? ViewportBounds() : BoundsOf(*Views[neighbour]);
    _margin = EdgeOf(reference, isForward ? Edge::End : Edge::Start);
}

bool FocusingList::TakeToEnd() {
    if (Offset + ViewCount() >= StateCount()) return false;
    Ref<UIView<>> view = Views.front();
    // Offset 3 with 5 views shows 3 to 7, so the number is 8 and Offset becomes 4.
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
    // In front, because PlaceFilledViews strings the views together in display order.
    _filledViews.insert(_filledViews.begin(), view);
    return true;
}

float FocusingList::EdgeOf(const Bounds& bounds, Edge edge) const {
    int axis = Axis();
    if (edge == Edge::Middle) return bounds.Middle()[axis];
    // Start is the top of a vertical list but the left of a horizontal one, so max is right for
    // vertical start and horizontal end, min for the other two.
    bool isHigher = (edge == Edge::Start) == (Way() == ScrollDirection::Vertical);
    return isHigher ? bounds.max[axis] : bounds.min[axis];
}

void FocusingList::Layout() {
    if (!_isLayoutDue) return;
    _isLayoutDue = false;
    // Before the step: _margin was measured while the neighbour had not moved yet, so the filled
    // views join it first and then all move together.
    if (!_filledViews.empty()) PlaceFilledViews();
    _filledViews.clear();
    if (std::abs(_delta) > 1e-4f && EdgesAllowMovement(_delta))
        for (const Ref<UIView<>>& view : Views) MoveBy(*view, _delta);
}

// One after another, and all of them against the edge that they belong to.
void FocusingList::PlaceFilledViews() {
    const UIView<>* previous = nullptr;
    Bounds block = BoundsOf(*_filledViews.front());
    // The first view stays for now and the rest line up behind it; the whole block is shifted at
    // the end.
    for (const Ref<UIView<>>& view : _filledViews) {
        if (previous) {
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
    if (glm::length(shown.Size()) < glm::length(ViewportBounds().Size())) return false;
    shown = Moved(shown, Axis(), delta);
    // Vertical, a step of -20 goes back; if the top would then lie 5 inside the viewport, -20 + 5
    // = -15 brings it just to the edge.
    if (delta * Onwards() > 0) {
        delta -= Onwards() * std::max(InsetAtStart(shown), 0.0f);
    } else {
        delta += Onwards() * std::max(InsetAtEnd(shown), 0.0f);
    }
    return true;
}

// --- The list that moves its views at once ---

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
    // 8 views of 100 in a room of 500 give (800 - 500) * 0.5 / 100 = 1.5 views to spare on each
    // side; this replaces the value from the settings.
    PoolingOffset = (length * static_cast<float>(ViewCount()) - room) * 0.5f / length;
}

void StackedList::ShowStates() {
    // Offset 6 with 5 views needs 11 states. If only 8 came, the list starts over, while an offset
    // that still fits keeps the player's place.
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

// --- Its drags ---

void StackedList::HandOn(PointerEvent& event, Callback callback) const {
    for (SceneObject* above = Object().Parent(); above; above = above->Parent())
        UiEvents::Send(*above, callback, event);
}

void StackedList::OnDragBegin(PointerEvent& event) {
    float along = std::abs(event.Delta[Axis()]), across = std::abs(event.Delta[1 - Axis()]);
    // Settled once for the whole drag: at a factor of 2, 30 across and 10 along go above, 15
    // across and 10 along stay here.
    _routeToParent = EnableScrollOverlay && across > along * ScrollOverlayMinValue;
    if (_routeToParent) return HandOn(event, Callback::DragBegin);
    _isDragging = true;
    _movementDelta = _coastingVelocity = 0;
}

void StackedList::OnDrag(PointerEvent& event) {
    if (_routeToParent) return HandOn(event, Callback::Drag);
    _movementDelta = std::clamp(MovementOf(event)[Axis()], -SpeedClampFactor, SpeedClampFactor);
    Move(_movementDelta);
}

void StackedList::OnDragEnd(PointerEvent& event) {
    if (std::exchange(_routeToParent, false)) HandOn(event, Callback::DragEnd);
    _isDragging = false;
}

void StackedList::OnLateFrame() {
    if (_isDragging || std::abs(_movementDelta) <= SlowestCoasting) return;
    _movementDelta = SmoothDamp(_movementDelta, 0, _coastingVelocity, DecelerationTime, Time::UnscaledDelta,
                                FastestCoasting);
    if (!Move(_movementDelta)) _movementDelta = 0;
}

// --- Its movement ---

bool StackedList::Move(float delta) {
    // Positive leads to later states in both directions of scrolling; the same factor below turns
    // it back into a way on the axis.
    float forward = -Onwards() * delta;
    // Recycle may shorten the step, so it runs before the views move.
    bool hasRoom = Recycle(forward);
    for (const Ref<UIView<>>& view : Views) MoveBy(*view, -Onwards() * forward);
    return hasRoom;
}

// `forward` brings later states into view; at an end it is shortened, and there is no room left.
bool StackedList::Recycle(float& forward) {
    if (Views.empty()) return true;
    int active = std::max(GetActiveViewCount(), 1);
    for (float rest = std::abs(forward); rest > 0;) {
        const UIView<>&first = *Views.front(), &last = *Views[static_cast<std::size_t>(active - 1)];
        float length = LengthOf(first), way = -Onwards() * forward;
        Bounds firstMoved = Moved(BoundsOf(first), Axis(), way),
               lastMoved = Moved(BoundsOf(last), Axis(), way);
        if (forward > 0) {
            if (Offset + active >= StateCount()) {
                float inset = InsetAtEnd(lastMoved);
                if (inset <= 0) return true;
                // A step of 50 that would leave 20 empty behind the last state becomes 30; if the
                // viewport has room for more than all states, there is none.
                forward = _elementsFitCount > StateCount() ? 0 : forward - inset;
                return false;
            }
            // Judged by the rear edge of the first view: with length 100 and PoolingOffset 1.5 it
            // stays at an inset of -240 (-140 >= -150) and goes at -260.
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
        // Without a length the rest would never shrink and the loop never end.
        if (length <= 0) return true;
        rest -= length;
    }
    return true;
}

float StackedList::StackLength() const {
    float length = 0;
    // The padding of the last view counts, too: 5 views of 100 with padding 10 make 550, one step
    // of 110 beyond the last at 440.
    for (const Ref<UIView<>>& view : Views) length += LengthOf(*view) + Padding;
    return length;
}

void StackedList::TakeToEnd() {
    Ref<UIView<>> view = Views.front();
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
    // Goes back by far more than needed; at offset 0 Recycle shortens that so the first view ends
    // at the viewport's start.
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
    // With 8 views, 5 of them visible, and 40 states, 20 gives 18 as first visible state, and 39
    // is held at 35 so that no gap follows the last.
    int first = std::clamp(number - visible / 2, 0, std::max(states - visible, 0));
    // As many hidden views before the first one as there are states for them.
    int before = std::min(first, states - first > visible ? hidden / 2 : hidden);
    // In that example one of 3 hidden views goes before 18, so Offset is 17; at 35 all 3 go before
    // it, since no state is left behind the visible ones, and Offset is 32.
    Offset = first - before;
    float length = LengthOf(*Views.front()) + Padding;
    float start = InsetAtStart(BoundsOf(*Views.front()));
    for (int i = 0; i < ViewCount(); ++i) {
        UIView<>& view = *Views[static_cast<std::size_t>(i)];
        Ref<RectTransform> place = view.Get<RectTransform>();
        if (i == 0) {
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
