#pragma once

#include "engine/ui/ScrollView.h"

// What vertical lists need beyond scrolling. They sit beside a scroll view.

// No template has it yet.
class ScrollViewControlBehaviour : public Component {
public:
    void CenterOnItem(const RectTransform& target);  // of a vertical list

    float scrollRectVerticalNormalizedPosition = 0;  // after the last time
};

// Shows a list from its top, and keeps one from scrolling that fits as a whole. No template has it yet.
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

// A badge that moves with the content of a list, and leaves when that is scrolled. No template has it yet.
class StickToScrollViewBehaviour : public Component {
public:
    void Describe(Fields& fields) override;
    void OnFrame() override;

private:
    Ref<ScrollView> List;
    float DisableAtScrollOffset = 40;
    vec2 _offset{0};
};

// A bar of buttons, some of which come only after a certain level. No template has it yet.
class ButtonScrollViewBehaviour : public Component {
public:
    void ShowExtraButtons(bool show);

    void OnCreate() override;
};
