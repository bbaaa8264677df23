#pragma once

#include "engine/ui/ScrollView.h"

// What carousels and lists need beyond scrolling. They sit beside a scroll view.

namespace ScrollGeometry {

vec3 GetWidgetWorldPoint(const RectTransform& target);  // its middle
vec3 GetWorldPointInWidget(const RectTransform& target, vec3 worldPoint);
// The active child of the content whose middle is nearest to the view's; none if all are far away.
Ref<RectTransform> NearestToMiddle(const ScrollView& view);

}  // namespace ScrollGeometry

class ScrollViewControlBehaviour : public Component {
public:
    void CenterOnItem(const RectTransform& target);  // of a vertical list

    float scrollRectVerticalNormalizedPosition = 0;  // after the last time
};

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

// A carousel without an end: items that leave on one side come back on the other.
class InfiniteScrollBehaviour : public Component {
public:
    void Init();
    void Distribute();

    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnFrame() override;
    void OnDragBegin(PointerEvent&) override;
    void OnDragEnd(PointerEvent&) override;

private:
    static constexpr int FewItems = 4;  // so few don't go round
    void ClickWhenSlow();
    void ScrollLeft();
    void ScrollRight();
    void Shift(SceneObject& child, bool toEnd);
    float DistanceOf(const SceneObject& child) const;

    Ref<ScrollView> scrollRect;
    Ref<SceneObject> content;
    vec2 size{0};
    int visibleChildCount = 0;
    float width = 0;  // from one item to the next
    float outsideBorderX = 0;
    bool updateLeft = false;
    bool updateRight = false;
    bool dragging = false;
    bool justEndedDragging = false;
    vec2 scrollRectVelocity{0};
    int frameDelay = 0;
};

// Shows a list from its top, and keeps one from scrolling that fits as a whole.
class ScrollViewMoveToTopBehaviour : public Component {
public:
    bool forceRecalculate = true;

    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnFrame() override;

private:
    Ref<Scrollbar> scrollbar;  // taken off while there is nothing to scroll
    bool playsWhenEnabled = false;
};

// A badge that moves with the content of a list, and leaves when that is scrolled.
class StickToScrollViewBehaviour : public Component {
public:
    void Describe(Fields& fields) override;
    void OnFrame() override;

private:
    Ref<ScrollView> List;
    float DisableAtScrollOffset = 40;
    vec2 _offset{0};
};

// A bar of buttons, some of which come only after a certain level.
class ButtonScrollViewBehaviour : public Component {
public:
    void ShowExtraButtons(bool show);

    void OnCreate() override;
};
