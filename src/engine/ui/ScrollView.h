#pragma once

#include <functional>

#include "engine/scene/EnumNames.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/UiEvents.h"

enum class ScrollMovement { Unrestricted, Elastic, Clamped };
template <>
inline constexpr std::string_view EnumNames<ScrollMovement>[] = {"free", "elastic", "clamped"};

// Shows which part of something is in view, and moves it. No template has it yet.
class Scrollbar : public Component {
public:
    Ref<RectTransform> Handle;
    bool IsVertical = true;
    Signal<float> Changed;  // by the player

    float Value() const { return _value; }  // 0: the left or lower end
    float Size() const { return _size; }    // the share that is in view
    void Show(float value, float size);

    void Describe(Fields& fields) override;
    void OnPointerDown(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;

private:
    void Follow(vec2 position);
    float _value = 0;
    float _size = 1;
};

// A window onto something larger that a finger moves.
class ScrollView : public Component {
public:
    Ref<RectTransform> Content;
    Ref<RectTransform> Viewport;  // none: its own rectangle
    bool Horizontal = false;
    bool Vertical = true;
    ScrollMovement Movement = ScrollMovement::Elastic;
    float Elasticity = 0.1f;  // seconds to spring back
    bool HasInertia = true;
    float Slowing = 0.135f;  // what a second leaves of the speed
    float WheelStep = 60;
    Ref<Scrollbar> VerticalScrollbar;  // may be none
    Signal<vec2> Changed;              // also for moves made by code

    vec2 Velocity() const { return _velocity; }
    void SetVelocity(vec2 velocity) { _velocity = velocity; }
    void StopMovement() { _velocity = vec2(0); }
    // 0,0: the content's lower left corner is in view; 1,1: its upper right one.
    vec2 NormalisedPosition();
    void SetNormalisedPosition(vec2 position);
    vec2 Room();  // by how much the content is larger than the view
    bool IsDragged() const { return _isDragged; }

    void Describe(Fields& fields) override;
    void OnDisable() override;
    void OnLateFrame() override;
    void OnPointerDown(PointerEvent& event) override;
    void OnDragBegin(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnDragEnd(PointerEvent& event) override;
    void OnScroll(PointerEvent& event) override;

private:
    Rect ViewRect();
    Rect ContentRect();                    // in the view's coordinates
    vec2 Overshoot(vec2 shift = vec2(0));  // how far to move the content so that it covers the view again
    void MoveTo(vec2 position);
    void Glide(float seconds);
    void FollowScrollbar(float value);
    void ShowScrollbar();

    vec2 _velocity{0};
    vec2 _pressPosition{0};  // of the drag that it follows
    vec2 _dragStart{0};
    vec2 _contentStart{0};
    vec2 _lastPosition{0};
    bool _isDragged = false;
};

// A long list with only as many cells as can be seen. Each is told its place by its operation
// "ScrollCellIndex".
class RecyclingList : public Component {
public:
    Ref<SceneObject> Cell;  // the pattern, switched off
    Ref<ScrollView> View;
    float Spacing = 6;
    bool IsHorizontal = false;
    float Margin = 0;  // how far beyond the view cells are seen, where nothing cuts them off

    void RefillCellsWithStartIndexAndItemCount(int start, int count);
    void RefreshCells();
    void ClearCells();
    int Count() const { return _count; }
    int CellCount() const { return static_cast<int>(_cells.size()); }

    void Describe(Fields& fields) override;
    void OnLateFrame() override;

private:
    static constexpr int Free = -1;
    struct Used {
        Ref<SceneObject> object;
        int index = Free;
    };
    void Fill(bool refreshes);
    std::pair<int, int> IndicesInView();  // the first one and the last, also if they are cut off
    void Show(int index);
    float CellLength();

    std::vector<Used> _cells;
    int _count = 0;
};
