/*
 * Scrolls content behind a window, with a bar to match, and fills long lists with a few reused
 * cells. Drags, the wheel and the bar all move the content through MoveTo; once per frame the view
 * updates its bar, glides or measures the speed of a drag, and reports a changed position. The
 * list sets the length of the content and the starting position, then compares window and content
 * in every frame to see which indices need a cell.
 */
#include "engine/ui/ScrollView.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Time.h"
#include "engine/scene/Fields.h"

template struct Registered<Scrollbar>;
template struct Registered<ScrollView>;
template struct Registered<RecyclingList>;

// --- The bar ---

void Scrollbar::Describe(Fields& fields) {
    fields("Handle", Handle);
    fields("IsVertical", IsVertical);
}

// A value of 0.5 and a size of 0.2 put the handle from 0.4 to 0.6 of the bar. It doesn't raise
// Changed, so the view can call it in each frame without being scrolled by its own bar.
void Scrollbar::Show(float value, float size) {
    _value = Clamp01(value);
    _size = Clamp01(size);
    if (!Handle) return;
    int way = IsVertical ? 1 : 0;
    Handle->AnchorMin[way] = _value * (1 - _size);
    Handle->AnchorMax[way] = Handle->AnchorMin[way] + _size;
}

void Scrollbar::Follow(vec2 position) {
    Rect rect = Get<RectTransform>()->Rect();
    int way = IsVertical ? 1 : 0;
    float place = vec2(Object().ToLocal({position, 0}))[way] - rect.min[way];
    float room = rect.size[way] * (1 - _size);
    if (room <= 0) return;
    // Brings the middle of the handle to the pointer: on a bar of 200 with a handle of 40, place
    // 100 gives (100 - 20) / 160 = 0.5.
    Show((place - rect.size[way] * _size / 2) / room, _size);
    Changed(_value);
}

void Scrollbar::OnPointerDown(PointerEvent& event) { Follow(event.Position); }
void Scrollbar::OnDrag(PointerEvent& event) { Follow(event.Position); }

// --- The view ---

void ScrollView::Describe(Fields& fields) {
    fields("Content", Content);
    fields("Viewport", Viewport);
    fields("Horizontal", Horizontal);
    fields("Vertical", Vertical);
    fields("Movement", Movement);
    fields("Elasticity", Elasticity);
    fields("HasInertia", HasInertia);
    fields("Slowing", Slowing);
    fields("WheelStep", WheelStep);
    fields("VerticalScrollbar", VerticalScrollbar);
}

Rect ScrollView::ViewRect() { return Viewport ? Viewport->Rect() : Get<RectTransform>()->Rect(); }

// The content in the coordinates of ViewRect, so that the two can be compared. Content must be
// set.
Rect ScrollView::ContentRect() {
    const SceneObject& space = Viewport ? Viewport->Object() : Object();
    vec3 corners[4];
    Content->WorldCorners(corners);
    vec2 min(space.ToLocal(corners[0])), max(space.ToLocal(corners[2]));
    return {min, max - min};
}

// The way back to the bounds once the content has moved by shift; 0 on an axis that is within them
// or doesn't scroll. With a view from 0 to 100, content from 10 to 310 leaves a gap at the start
// and gets -10.
vec2 ScrollView::Overshoot(vec2 shift) {
    Rect view = ViewRect(), content = ContentRect();
    content.min += shift;
    vec2 back(0);
    for (int way = 0; way < 2; ++way) {
        if (!(way == 0 ? Horizontal : Vertical)) continue;
        float before = view.min[way] - content.min[way], after = content.Max()[way] - view.Max()[way];
        if (content.size[way] <= view.size[way]) {
            // There is nothing to scroll: it rests at its beginning, on the left or at the top.
            back[way] = way == 0 ? before : -after;
        } else if (before < 0) {
            back[way] = before;
        } else if (after < 0) {
            back[way] = -after;
        }
    }
    return back;
}

// 0 is the left or lower end, 1 the right or upper one; beyond an end it leaves that range.
// Content of 300 in a view of 100, begun 50 before it, is at 50 / 200 = 0.25.
vec2 ScrollView::NormalisedPosition() {
    Rect view = ViewRect(), content = ContentRect();
    vec2 room = content.size - view.size, position(0);
    for (int way = 0; way < 2; ++way)
        position[way] = room[way] <= 0 ? (content.min[way] <= view.min[way] ? 1.0f : 0.0f)
                                       : (view.min[way] - content.min[way]) / room[way];
    return position;
}

vec2 ScrollView::Room() { return glm::max(ContentRect().size - ViewRect().size, vec2(0)); }

void ScrollView::SetNormalisedPosition(vec2 position) {
    Rect view = ViewRect(), content = ContentRect();
    vec2 shift = view.min - position * Room() - content.min;
    if (content.size.y < view.size.y) shift.y = view.Max().y - content.Max().y;  // it rests at the top
    if (!Horizontal) shift.x = 0;
    if (!Vertical) shift.y = 0;
    MoveTo(Content->Position + shift);
}

void ScrollView::MoveTo(vec2 position) {
    if (!Horizontal) position.x = Content->Position.x;
    if (!Vertical) position.y = Content->Position.y;
    Content->Position = position;
    Content->Rect();
}

void ScrollView::FollowScrollbar(float value) {
    // Otherwise the glide would carry on from the place the bar has chosen.
    StopMovement();
    SetNormalisedPosition({NormalisedPosition().x, value});
}

void ScrollView::ShowScrollbar() {
    if (!VerticalScrollbar) return;
    VerticalScrollbar->Changed.AddOnce(Action<float>(this, &ScrollView::FollowScrollbar));
    // The handle shows the share of the content in view; the lower limit avoids a division by zero
    // for empty content.
    VerticalScrollbar->Show(NormalisedPosition().y, ViewRect().size.y / std::max(ContentRect().size.y, 1.0f));
}

void ScrollView::OnDisable() {
    _isDragged = false;
    _velocity = vec2(0);
}

void ScrollView::OnPointerDown(PointerEvent&) { _velocity = vec2(0); }

void ScrollView::OnDragBegin(PointerEvent& event) {
    if (!Content) return;
    _pressPosition = event.PressPosition;
    // Measured on the view and not on the content, which moves along with the drag.
    _dragStart = vec2(Object().ToLocal({event.Position, 0}));
    _contentStart = Content->Position;
    _isDragged = true;
}

// Somebody beside it may switch it off for the first part of a drag: it goes on from where that began.
void ScrollView::OnDrag(PointerEvent& event) {
    if (!Content) return;
    if (event.PressPosition != _pressPosition) OnDragBegin(event);
    _isDragged = true;
    vec2 moved = vec2(Object().ToLocal({event.Position, 0})) - _dragStart;
    // Worked out from the start of the drag each time, so the resistance below isn't applied again
    // to its own result.
    vec2 position = _contentStart + moved;
    vec2 back = Overshoot(position - Content->Position);
    if (Movement != ScrollMovement::Unrestricted) position += back;
    if (Movement == ScrollMovement::Elastic) {
        // The farther past the end, the harder it pulls.
        for (int way = 0; way < 2; ++way) {
            // position is at the end here, and part of the stretch is given back: 100 too far in a
            // view of 400 shows as about 48. However far the drag goes, it stays below the size of
            // the view.
            float stretch = std::abs(back[way]), size = std::max(ViewRect().size[way], 1.0f);
            position[way] -=
                std::copysign((1 - 1 / (stretch * 0.55f / size + 1)) * size, back[way]) * (stretch > 0);
        }
    }
    MoveTo(position);
}

void ScrollView::OnDragEnd(PointerEvent&) { _isDragged = false; }

void ScrollView::OnScroll(PointerEvent& event) {
    if (!Content) return;
    vec2 step = event.Scroll * -WheelStep;
    // A view that only scrolls sideways follows the usual vertical wheel.
    if (Horizontal && !Vertical) step = {-step.y, 0};
    vec2 position = Content->Position + step;
    // Even an elastic view stops at its ends here; only drags can stretch it.
    MoveTo(Movement == ScrollMovement::Unrestricted ? position : position + Overshoot(step));
}

void ScrollView::OnLateFrame() {
    if (!Content) return;
    ShowScrollbar();
    float seconds = Time::UnscaledDelta;
    if (seconds <= 0) return;
    if (!_isDragged) {
        Glide(seconds);
    } else if (HasInertia) {
        vec2 speed = (Content->Position - _lastPosition) / seconds;
        // Smoothed over several frames: one of 0.02 seconds takes over a fifth of the difference.
        // A finger that rests before it lifts thus loses its speed.
        _velocity += (speed - _velocity) * std::min(1.0f, seconds * 10);
    }
    // Compared once per frame, so several moves within one raise Changed once.
    if (Content->Position != _lastPosition) {
        _lastPosition = Content->Position;
        Changed(NormalisedPosition());
    }
}

// Once the finger has gone: back to its end, or on until it has lost its speed.
void ScrollView::Glide(float seconds) {
    vec2 position = Content->Position, back = Overshoot();
    if (back == vec2(0) && _velocity == vec2(0)) return;
    for (int way = 0; way < 2; ++way) {
        float& speed = _velocity[way];
        bool springsBack = Movement == ScrollMovement::Elastic && std::abs(back[way]) > 0.01f;
        if (springsBack) {
            position[way] = SmoothDamp(position[way], position[way] + back[way], speed, Elasticity, seconds);
        } else {
            // Slowing is the share of speed left after a second, whatever the frame rate: 0.1
            // turns 1000 into 100. Without inertia it stops at once.
            speed *= HasInertia ? std::pow(Slowing, seconds) : 0;
        }
        if (std::abs(speed) < 1) speed = 0;
        if (!springsBack) position[way] += speed * seconds;
    }
    MoveTo(position);
    if (Movement == ScrollMovement::Clamped) MoveTo(Content->Position + Overshoot());
}

// --- Recycling ---

void RecyclingList::Describe(Fields& fields) {
    fields("Cell", Cell);
    fields("View", View);
    fields("Spacing", Spacing);
    fields("IsHorizontal", IsHorizontal);
    fields("Margin", Margin);
}

float RecyclingList::CellLength() {
    vec2 size = Cell->Get<RectTransform>()->SizeDelta;
    // The minimum of 1 keeps cells without a size from giving a length of 0, by which places are
    // divided, as long as Spacing isn't negative.
    return std::max(IsHorizontal ? size.x : size.y, 1.0f) + Spacing;
}

void RecyclingList::RefillCellsWithStartIndexAndItemCount(int start, int count) {
    if (!Cell || !View || !View->Content) return;
    Cell->SetActive(false);
    _count = std::max(count, 0);
    RectTransform& content = *View->Content;
    // The last cell has no gap after it: ten of 50 with gaps of 10 take 590.
    float length = CellLength() * static_cast<float>(_count) - (_count > 0 ? Spacing : 0);
    vec2 size = content.Size();
    size[IsHorizontal ? 0 : 1] = length;
    content.SetSize(size);
    View->StopMovement();
    float room = length - (View->Viewport ? View->Viewport->Size()
                                          : View->Get<RectTransform>()->Size())[IsHorizontal ? 0 : 1];
    float share = room <= 0 ? 0
                            : Clamp01(static_cast<float>(std::clamp(start, 0, std::max(_count - 1, 0))) *
                                      CellLength() / room);
    // Needs the new size of the content, set above. In that list, a view of 200 leaves room for
    // 390, so start 3 gives 180 / 390, about 0.46; a column takes 1 minus that, as 1 is its top.
    View->SetNormalisedPosition(IsHorizontal ? vec2(share, 0) : vec2(0, 1 - share));
    Fill(true);
}

void RecyclingList::RefreshCells() { Fill(true); }

void RecyclingList::ClearCells() { RefillCellsWithStartIndexAndItemCount(0, 0); }

void RecyclingList::OnLateFrame() { Fill(false); }

// Cells out of view are freed before missing indices are shown, so Show can reuse them, and only
// those still free at the end are switched off. A refresh tells the cells that stay; new ones hear
// their index from Show. With a count of 0, last is -1 and every cell goes.
void RecyclingList::Fill(bool refreshes) {
    if (!Cell || !View || !View->Content) return;
    auto [first, last] = IndicesInView();
    std::erase_if(_cells, [](const Used& cell) { return !cell.object; });
    for (Used& cell : _cells) {
        if (cell.index < first || cell.index > last) cell.index = Free;
        if (cell.index != Free && refreshes) cell.object->Send("ScrollCellIndex", std::to_string(cell.index));
    }
    for (int index = first; index <= last; ++index)
        if (std::ranges::find(_cells, index, &Used::index) == _cells.end()) Show(index);
    for (const Used& cell : _cells)
        if (cell.index == Free) cell.object->SetActive(false);
}

std::pair<int, int> RecyclingList::IndicesInView() {
    Ref<RectTransform> window = View->Viewport ? View->Viewport : View->Get<RectTransform>();
    vec3 corners[4];
    window->WorldCorners(corners);
    const SceneObject& content = View->Content->Object();
    vec2 min(content.ToLocal(corners[0])), max(content.ToLocal(corners[2]));
    Rect area = View->Content->Rect();
    // How far the window lies from the beginning of the content, its left or upper edge. With 60
    // from cell to cell and no Margin, a window from 130 to 330 needs the indices 2 to 5. Margin
    // adds cells before they come into sight.
    float begin = IsHorizontal ? min.x - area.min.x : area.Max().y - max.y;
    float end = IsHorizontal ? max.x - area.min.x : area.Max().y - min.y;
    auto indexAt = [&](float place) { return static_cast<int>(std::floor(place / CellLength())); };
    return {std::max(0, indexAt(begin - Margin)), std::min(_count - 1, indexAt(end + Margin))};
}

// Copies the template only when no cell is free. The cell is placed before it is switched on, and
// learns its index after that. Its pivot is at the left or upper edge, so index 3 at 60 each
// stands at 180 or -180.
void RecyclingList::Show(int index) {
    auto free = std::ranges::find(_cells, Free, &Used::index);
    if (free == _cells.end())
        free = _cells.insert(free, {Cell->CopyInactive(&View->Content->Object()), Free});
    free->index = index;
    Ref<SceneObject> cell = free->object;
    RectTransform& place = *cell->GetOrAdd<RectTransform>().Get<RectTransform>();
    place.AnchorMin = place.AnchorMax = place.Pivot = IsHorizontal ? vec2(0, 0.5f) : vec2(0.5f, 1);
    float at = static_cast<float>(index) * CellLength();
    place.Position = IsHorizontal ? vec2(at, 0) : vec2(0, -at);
    cell->SetActive(true);
    cell->Send("ScrollCellIndex", std::to_string(index));
}
