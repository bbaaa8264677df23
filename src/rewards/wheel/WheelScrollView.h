#pragma once

#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "ui/UIDelegates.h"

// The look of a wheel in the row of wheels: the farther from the middle, the smaller.
class SpinWheel2D : public Component {
public:
    void UpdateImage(float value);

private:
    float currentValue = 0;
    float lastValue = 0;
};

// One wheel of the row.
class SpinWheelBehaviour : public Component {
public:
    Ref<RectTransform> scrollRectTransform;
    Ref<ScrollView> scrollRect;
    Ref<UIClickIndexDelegate> clickIndexDelegate;

    float CenterOnItem(RectTransform& item);

    void Describe(Fields& fields) override;
    void OnCreate() override { clickIndexDelegate = Get<UIClickIndexDelegate>(); }
    void OnFrame() override;

private:
    Ref<SpinWheel2D> spinWheel2D;
    float distanceToCenterX = 0;
    vec3 itemCenterPositionInScroll{0};
};

// Watches a finger that drags the row, and presses the nearest wheel once the row has slowed down.
class WheelScrollViewController : public Component {
public:
    Action<bool> ScrollDelegate;  // does it scroll freely?

    bool IsDragging() const { return _dragging; }
    float CenterOnItem(RectTransform& target);

    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnFrame() override;
    void OnDragBegin(PointerEvent&) override;
    void OnDragEnd(PointerEvent&) override;
    void OnDisable() override { _dragging = _justEndedDragging = false; }

private:
    float TweenTakeoverVelocity = 400;  // units per second
    Ref<ScrollView> _scrollRect;
    Ref<RectTransform> _content;
    Ref<RectTransform> _scrollRectTransform;
    bool _dragging = false;
    bool _justEndedDragging = false;
    vec2 _scrollRectVelocity{0};
};

// The row of wheels. One of them is chosen, and stands in the middle.
class WheelScrollViewBehaviour : public Component {
public:
    Action<int> panelDelegate;  // a wheel was pressed

    void Init() { SetUp(); }
    void Load();
    bool SetToggleByIndex(int index);
    void CenterOnSelectedItemSmooth(int index, int duration);  // seconds; -1: as usual
    void SetIsScrolling(bool isScrolling);
    void PressedItem(int index);
    bool IsDragging() const { return _scrollViewController && _scrollViewController->IsDragging(); }
    SceneObject& Wheel(int index) const {
        return _wheelToogles.at(static_cast<std::size_t>(index))->Object();
    }
    bool IsChosen(int index) const { return _wheelToogles.at(static_cast<std::size_t>(index))->IsOn(); }

    void Describe(Fields& fields) override;
    void OnEnable() override;

private:
    static int FirstChoice();
    void SetUp();
    void SnapTo(RectTransform& target, float duration, int myindex);

    Ref<SceneObject> _container;
    Ref<RectTransform> _contentRectTransform;
    Ref<RectTransform> _scrollRectTransform;
    Ref<ScrollView> _scrollRect;
    std::vector<Ref<SpinWheelBehaviour>> _spinWheelBehaviours;
    std::vector<Ref<Toggle>> _wheelToogles;
    Ref<WheelScrollViewController> _scrollViewController;
    Ref<Toggle> _activeStyleToggle;
    std::vector<Ref<Template>> _wheels;
    float _halfScrollRectX = 0;
    int _lastSelectedIndex = -5;
    int _selectedIndex = -1;
    float TweeningDuration = 0.1f;
};
