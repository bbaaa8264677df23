#pragma once

#include "engine/animation/Animator.h"
#include "engine/ui/Button.h"
#include "ui/UIDelegates.h"
#include "ui/lists/ScrollViewController.h"

class Garage_CharacterScrollView;

// A rider in the garage: the further from the middle, the smaller, lower and darker he is.
class Garage_Character2D : public Component {
public:
    void Init(int styleId);
    void UpdateImage(float value);  // his distance from the middle
    void ChangeOnce() { changeOnce = true; }

    void Describe(Fields& fields) override;

private:
    void Animate();

    Ref<Image> character;
    Ref<Animator> characterAnim;  // may be none
    int style = 0;
    vec2 positionLocation{0};
    float lastValue = 0;
    float currentValue = 0;
    bool changeOnce = false;
    bool stayStillOnce = true;
    bool _loaded = false;
    Ref<Garage_CharacterScrollView> garageScroll;
};

// His place in the row.
class Garage_CharacterBehaviour : public Component {
public:
    Ref<UIClickIndexDelegate> clickIndexDelegate;
    Ref<RectTransform> scrollRectTransform;
    Ref<ScrollView> scrollRect;

    int StyleID() const { return styleID; }
    void SetStyleID(int id);
    void Actualize(int styleId);
    void SetLayout(float width, float height);
    const Ref<Garage_Character2D>& Character() const { return garage_Character2D; }

    void Describe(Fields& fields) override;
    void OnLateFrame() override;

private:
    int styleID = 0;
    Ref<LayoutElement> layoutElement;
    Ref<Garage_Character2D> garage_Character2D;
};

// All riders side by side. The one in the middle is on display.
class Garage_CharacterScrollView : public Component {
public:
    using CharacterDelegate = Action<int>;
    CharacterDelegate panelDelegate;  // told of the rider that the player picks

    void Init() { SetUp(); }
    void CenterOnSelectedItemSmooth(int index, int duration);  // whole seconds; -1: as usual, 0: at once
    bool SetToggleByIndex(int index);
    void PressedItem(int index);
    void SetIsScrolling(bool isScrolling);
    void DisableScroll() { _scrollRect->Horizontal = false; }
    void EnableScroll() { _scrollRect->Horizontal = true; }
    bool CanScroll() const { return _scrollRect->Horizontal; }
    int SelectedIndex() const { return _selectedIndex; }

    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnDisable() override;
    void OnScroll(PointerEvent& event) override;  // the wheel goes from rider to rider

private:
    void SetUp();
    void CenterAtOnce();
    void StopAtEnds(vec2 position);
    void SnapTo(const RectTransform& target, float duration, int index);

    Ref<SceneObject> _container;
    Ref<RectTransform> _contentRectTransform;
    Ref<RectTransform> _scrollRectTransform;
    Ref<ScrollView> _scrollRect;
    Ref<ScrollViewController> _scrollViewController;
    std::vector<Ref<Toggle>> _characterToogles;
    std::vector<Ref<Garage_CharacterBehaviour>> _characterBehaviours;
    int _selectedIndex = -1;      // -1: not centred since it was shown
    int _lastSelectedIndex = -5;  // whose arrival has been played
    float TweeningDuration = 0.25f;
    Ref<Toggle> _activeStyleToggle;
    double _wheelTurned = 0;  // when it moved on last
};
