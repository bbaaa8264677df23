#pragma once

#include "engine/ui/RectTransform.h"
#include "engine/ui/UiEvents.h"
#include "ui/UIGroupView.h"

namespace qvt::core::ui {

enum class ScrollDirection { Vertical, Horizontal };

// A long list on a few views, the children of its content: one that leaves at an end comes back at the other,
// with the next state. This is what both kinds share.
class PooledList : public Component {
public:
    Ref<RectTransform> Content;
    Ref<RectTransform> Viewport;
    std::vector<Ref<UIView<>>> Views;  // in the order of display
    int Offset = 0;                    // number of the state that the first one shows

    int GetActiveViewCount() const;

protected:
    virtual int StateCount() const = 0;
    virtual void HandStateTo(UIView<>& view, int number) = 0;
    virtual ScrollDirection Way() const = 0;
    virtual bool Move(float delta) = 0;  // along the axis; false if it can't

    // A finger moves the list, `most` units at a time; let go, it coasts to a stop.
    void BeginDrag();
    void Drag(const PointerEvent& event, float most);
    void Coast(float seconds);

    int Axis() const { return Way() == ScrollDirection::Vertical ? 1 : 0; }
    // Later states lie below, or on the right.
    float Onwards() const { return Way() == ScrollDirection::Vertical ? -1.0f : 1.0f; }
    int ViewCount() const { return static_cast<int>(Views.size()); }
    Bounds BoundsOf(const UIView<>& view) const;  // in the space of the viewport
    Bounds ViewportBounds() const;
    float LengthOf(const UIView<>& view) const { return BoundsOf(view).Size()[Axis()]; }
    // How far the box lies inside the viewport, at the side of the first states and at that of the last.
    float InsetAtStart(const Bounds& bounds) const;
    float InsetAtEnd(const Bounds& bounds) const;
    void MoveBy(const UIView<>& view, float way) const;
    vec2 MovementOf(const PointerEvent& event) const;  // in units of the list
    Bounds Moved(const Bounds& bounds, float way) const;
    void FindViews();

    bool _isDragging = false;
    float _delta = 0;  // the latest movement

private:
    float _coastingVelocity = 0;
};

}  // namespace qvt::core::ui
