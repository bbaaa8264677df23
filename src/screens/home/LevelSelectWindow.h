/*
 * Declares the level screen as a tree of views with a matching tree of data. LevelSelectData holds
 * a part for each child view, and the window's SetState passes these parts on. The data of a page
 * and of the header can be compared by value, so a new state can be told from the one before.
 */
#pragma once

#include "engine/render/Sprite.h"
#include "screens/home/LevelButtonBehaviour.h"
#include "screens/home/LevelSelectScrollView.h"
#include "ui/SimpleViews.h"
#include "ui/TrelWindow.h"
#include "ui/UIGroupView.h"
#include "ui/lists/StateList.h"

class Image;

// The buttons of a page.
class LevelSelectGroup : public qvt::core::ui::UIGroupView<LevelButtonData> {};

// Two pages are equal only if their buttons have equal data in the same order.
struct LevelSelectGroupData {
    std::vector<LevelButtonData> GroupData;
    bool operator==(const LevelSelectGroupData&) const = default;
};

// One page: the levels of a chapter.
class LevelSelectGroupView : public qvt::core::ui::UIView<LevelSelectGroupData> {
public:
    using ViewData = LevelSelectGroupData;

    // Replaces the base class's handling: the buttons' data go on to _selectGroup and aren't kept
    // here.
    void SetState(LevelSelectGroupData state) override;
    void Render() override {}
    void Describe(Fields& fields) override;

private:
    Ref<LevelSelectGroup> _selectGroup;
};

// The order of its states is the order of the pages, and the window picks one by its index,
// counted from 0.
class LevelSelectPanel : public qvt::core::ui::StateList<LevelSelectGroupData> {};

struct LevelSelectHeaderData {
    // Title and StarCount come as finished text; the header formats nothing itself.
    std::string Title;
    std::string StarCount;
    Ref<Sprite> Background;
    bool operator==(const LevelSelectHeaderData&) const = default;
};

class LevelSelectHeaderView : public qvt::core::ui::UIView<LevelSelectHeaderData> {
public:
    using ViewData = LevelSelectHeaderData;

    void Render() override;
    void Describe(Fields& fields) override;
    void OnEnable() override;

private:
    // Called at the end of Render. It compares the sprite before and after the change to decide
    // whether to fade.
    void ShowBackdrop();

    Ref<Label> _title;
    Ref<Label> _starCount;
    Ref<Image> _backdrop;
    Ref<Image> _lastBackdrop;  // fades away over it
    int _enabledIn = 0;        // number of the frame; what it shows first doesn't fade in
};

struct LevelSelectData {
    ::LevelSelectScrollData LevelSelectScrollData;
    std::vector<LevelSelectGroupData> LevelButtonDatas;  // one for each page
    LevelSelectHeaderData HeaderData;
    qvt::core::ui::SimpleUiButtonData LeftButton;
    qvt::core::ui::SimpleUiButtonData RightButton;
    bool Update = false;  // jump to the page of the current chapter
};

// The levels, a page for each chapter.
class LevelSelectWindow : public qvt::core::ui::TrelWindow<LevelSelectData> {
public:
    using ViewData = LevelSelectData;

    GameScreenType ScreenType() const override { return GameScreenType::LevelSelect; }
    void SetState(const LevelSelectData& state) override;
    void Describe(Fields& fields) override;

protected:
    // Makes a new controller on each call, which then belongs to the caller.
    NewController MakeController() const override;

private:
    Ref<LevelSelectPanel> _levelSelectPanel;
    Ref<LevelSelectScrollView> _levelSelectScrollView;
    Ref<LevelSelectHeaderView> _headerView;
    Ref<qvt::core::ui::SimpleUiButton> _leftButton;
    Ref<qvt::core::ui::SimpleUiButton> _rightButton;
};
