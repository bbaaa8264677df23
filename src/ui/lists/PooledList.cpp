/*
 * Measures the views of a list against its viewport and moves them along one axis, which Way()
 * chooses. Drag and Coast both turn their input into _delta and pass it to the virtual Move, so
 * the kind of list decides what a movement does. BeginDrag comes before Drag, and Coast does
 * nothing until _isDragging is cleared.
 */
#include "ui/lists/PooledList.h"

#include <algorithm>
#include <cmath>

#include "core/extensions/BoundsExtensions.h"
#include "engine/base/Time.h"

using namespace qvt::core::extensions;

namespace qvt::core::ui {

void PooledList::FindViews() {
    if (!Content) return;
    const SceneObject& content = Content->Object();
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

// Negative where the box sticks out: in a vertical list with the viewport's top at 300, a box that
// reaches 320 has an inset of -20.
float PooledList::InsetAtStart(const Bounds& bounds) const {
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

Bounds PooledList::Moved(const Bounds& bounds, float way) const {
    vec2 shift(0);
    shift[Axis()] = way;
    return BoundsExtensions::Move(bounds, shift);
}

vec2 PooledList::MovementOf(const PointerEvent& event) const {
    // The event counts in screen units: 30 of them at a world scale of 1.5 are 20 units of the
    // list.
    return event.Delta / vec2(Viewport->Object().WorldScale());
}

void PooledList::BeginDrag() {
    _isDragging = true;
    // Both are cleared, or the old coasting would go on after a touch that doesn't move.
    _delta = _coastingVelocity = 0;
}

void PooledList::Drag(const PointerEvent& event, float most) {
    _delta = std::clamp(MovementOf(event)[Axis()], -most, most);
    Move(_delta);
}

void PooledList::Coast(float seconds) {
    constexpr float slowest = 0.5f, fastest = 100;
    if (_isDragging || std::abs(_delta) <= slowest) return;
    _delta = SmoothDamp(_delta, 0, _coastingVelocity, seconds, Time::UnscaledDelta, fastest);
    // At an end of the list the rest of the speed is dropped.
    if (!Move(_delta)) _delta = 0;
}

}  // namespace qvt::core::ui
