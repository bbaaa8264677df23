#pragma once

#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "ui/UIDelegates.h"
#include "ui/lists/ScrollViewController.h"

// The look of a wheel in the row of wheels: the farther from the middle, the smaller.
class SpinWheel2D : public Component {
public:
    void UpdateImage(float value);  // its distance from the middle; 1 and more: it can't be seen
};

// One wheel of the row.
class SpinWheelBehaviour : public Component {
public:
    Ref<RectTransform> scrollRectTransform;
    Ref<UIClickIndexDelegate> clickIndexDelegate;

    void Describe(Fields& fields) override;
    void OnCreate() override { clickIndexDelegate = Get<UIClickIndexDelegate>(); }
    void OnFrame() override;

private:
    Ref<SpinWheel2D> spinWheel2D;
};

// Presses the nearest wheel once a finger has left the row and it has slowed down.
class WheelScrollViewController : public ScrollViewController {
public:
    WheelScrollViewController() { TweenTakeoverVelocity = 400; }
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

private:
    void SetUp();
    void SnapTo(const RectTransform& target, float duration);

    Ref<SceneObject> _container;
    Ref<RectTransform> _contentRectTransform;
    Ref<RectTransform> _scrollRectTransform;
    Ref<ScrollView> _scrollRect;
    std::vector<Ref<Toggle>> _wheelToogles;
    Ref<WheelScrollViewController> _scrollViewController;
    Ref<Toggle> _activeStyleToggle;
    std::vector<Ref<Template>> _wheels;
    float TweeningDuration = 0.1f;
};
