#pragma once

#include "engine/ui/ScrollView.h"

// A carousel that comes to rest on an item, and clicks it.
class ScrollViewController : public Component {
public:
    float TweenTakeoverVelocity = 0;  // units per second, below which it does
    Action<bool> ScrollDelegate;      // is it scrolling?

    float CenterOnItem(const RectTransform& target) const;  // its distance from the view's middle
    bool IsDragging() const { return _dragging; }

    void Describe(Fields& fields) override;
    void OnFrame() override;
    void OnDragBegin(PointerEvent&) override;
    void OnDragEnd(PointerEvent&) override;
    void OnDisable() override { _dragging = _justEndedDragging = false; }

private:
    bool _dragging = false;
    bool _justEndedDragging = false;
    vec2 _scrollRectVelocity{0};
};
