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

Rect ScrollView::ContentRect() {
    const SceneObject& space = Viewport ? Viewport->Object() : Object();
    vec3 corners[4];
    Content->WorldCorners(corners);
    vec2 min(space.ToLocal(corners[0])), max(space.ToLocal(corners[2]));
    return {min, max - min};
}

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
    StopMovement();
    SetNormalisedPosition({NormalisedPosition().x, value});
}

void ScrollView::ShowScrollbar() {
    if (!VerticalScrollbar) return;
    VerticalScrollbar->Changed.AddOnce(Action<float>(this, &ScrollView::FollowScrollbar));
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
    vec2 position = _contentStart + moved;
    vec2 back = Overshoot(position - Content->Position);
    if (Movement != ScrollMovement::Unrestricted) position += back;
    if (Movement == ScrollMovement::Elastic) {
        // The farther past the end, the harder it pulls.
        for (int way = 0; way < 2; ++way) {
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
    if (Horizontal && !Vertical) step = {-step.y, 0};
    vec2 position = Content->Position + step;
    MoveTo(Movement == ScrollMovement::Unrestricted ? position : position + Overshoot(step));
}

void ScrollView::OnLateFrame() {
    if (!Content) return;
    ShowScrollbar();
    float seconds = Time::UnscaledDelta;
    if (seconds <= 0) return;
    vec2 position = Content->Position;
    vec2 back = Overshoot();
    if (!_isDragged && (back != vec2(0) || _velocity != vec2(0))) {
        for (int way = 0; way < 2; ++way) {
            if (Movement == ScrollMovement::Elastic && std::abs(back[way]) > 0.01f) {
                position[way] =
                    SmoothDamp(position[way], position[way] + back[way], _velocity[way], Elasticity, seconds);
                if (std::abs(_velocity[way]) < 1) _velocity[way] = 0;
            } else if (HasInertia) {
                _velocity[way] *= std::pow(Slowing, seconds);
                if (std::abs(_velocity[way]) < 1) _velocity[way] = 0;
                position[way] += _velocity[way] * seconds;
            } else {
                _velocity[way] = 0;
            }
        }
        MoveTo(position);
        if (Movement == ScrollMovement::Clamped) MoveTo(Content->Position + Overshoot());
    }
    if (_isDragged && HasInertia) {
        vec2 speed = (Content->Position - _lastPosition) / seconds;
        _velocity += (speed - _velocity) * std::min(1.0f, seconds * 10);
    }
    if (Content->Position != _lastPosition) {
        _lastPosition = Content->Position;
        Changed(NormalisedPosition());
    }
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
    return std::max(IsHorizontal ? size.x : size.y, 1.0f) + Spacing;
}

void RecyclingList::RefillCellsWithStartIndexAndItemCount(int start, int count) {
    if (!Cell || !View || !View->Content) return;
    Cell->SetActive(false);
    _count = std::max(count, 0);
    RectTransform& content = *View->Content;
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
    View->SetNormalisedPosition(IsHorizontal ? vec2(share, 0) : vec2(0, 1 - share));
    Fill(true);
}

void RecyclingList::RefreshCells() { Fill(true); }

void RecyclingList::ClearCells() { RefillCellsWithStartIndexAndItemCount(0, 0); }

void RecyclingList::OnLateFrame() { Fill(false); }

void RecyclingList::Fill(bool refreshes) {
    if (!Cell || !View || !View->Content) return;
    Ref<RectTransform> window = View->Viewport ? View->Viewport : View->Get<RectTransform>();
    vec3 corners[4];
    window->WorldCorners(corners);
    const SceneObject& content = View->Content->Object();
    Rect area = View->Content->Rect();
    float length = CellLength(), begin, end;
    if (IsHorizontal) {
        begin = content.ToLocal(corners[0]).x - area.min.x;
        end = content.ToLocal(corners[2]).x - area.min.x;
    } else {
        begin = area.Max().y - content.ToLocal(corners[2]).y;
        end = area.Max().y - content.ToLocal(corners[0]).y;
    }
    int first = std::max(0, static_cast<int>(std::floor((begin - Margin) / length)));
    int last = std::min(_count - 1, static_cast<int>(std::floor((end + Margin) / length)));

    std::erase_if(_cells, [](const Used& cell) { return !cell.object; });
    std::vector<bool> isShown(static_cast<std::size_t>(std::max(0, last - first + 1)));
    for (Used& cell : _cells) {
        bool stays = cell.index >= first && cell.index <= last;
        if (stays) isShown[static_cast<std::size_t>(cell.index - first)] = true;
        if (!stays) cell.index = -1;
        if (stays && refreshes) cell.object->Send("ScrollCellIndex", std::to_string(cell.index));
    }
    for (int index = first; index <= last; ++index) {
        if (isShown[static_cast<std::size_t>(index - first)]) continue;
        auto free =
            std::find_if(_cells.begin(), _cells.end(), [](const Used& cell) { return cell.index < 0; });
        if (free == _cells.end()) {
            SceneObject& made = Cell->CopyInactive(&View->Content->Object());
            _cells.push_back({made, -1});
            free = _cells.end() - 1;
        }
        free->index = index;
        RectTransform& place = *free->object->GetOrAdd<RectTransform>().Get<RectTransform>();
        vec2 corner = IsHorizontal ? vec2(0, 0.5f) : vec2(0.5f, 1);
        place.AnchorMin = place.AnchorMax = place.Pivot = corner;
        float at = static_cast<float>(index) * length;
        place.Position = IsHorizontal ? vec2(at, 0) : vec2(0, -at);
        free->object->SetActive(true);
        free->object->Send("ScrollCellIndex", std::to_string(index));
    }
    for (const Used& cell : _cells)
        if (cell.index < 0) cell.object->SetActive(false);
}
