#pragma once

#include "engine/ui/ScrollView.h"

// A carousel without an end: items that leave on one side come back on the other. No template has it yet.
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
