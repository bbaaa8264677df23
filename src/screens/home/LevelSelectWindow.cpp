/*
 * Hands one state for the whole level screen down to its parts: the pages, the view that scrolls
 * them, the header and the two side buttons. The window's SetState gives the panel its pages
 * before it moves to one of them. The header changes its backdrop with a fade, for which a second
 * image takes over the old sprite and grows transparent.
 */
#include "screens/home/LevelSelectWindow.h"

#include "core/extensions/EngineUiExtensions.h"
#include "data/LevelState.h"
#include "engine/animation/Tween.h"
#include "engine/base/Time.h"
#include "screens/home/LevelSelectController.h"

template struct Registered<LevelSelectGroup>;
template struct Registered<LevelSelectGroupView>;
template struct Registered<LevelSelectPanel>;
template struct Registered<LevelSelectHeaderView>;
template struct Registered<LevelSelectWindow>;

void LevelSelectGroupView::Describe(Fields& fields) { fields("_selectGroup", _selectGroup); }

// Goes straight on to the group of buttons without the base class, so this view keeps no state and
// its Render stays empty.
void LevelSelectGroupView::SetState(LevelSelectGroupData state) { _selectGroup->SetState(state.GroupData); }

void LevelSelectHeaderView::Describe(Fields& fields) {
    fields("_title", _title);
    fields("_starCount", _starCount);
    fields("_backdrop", _backdrop);
    fields("_lastBackdrop", _lastBackdrop);
}

void LevelSelectHeaderView::Render() {
    using namespace EngineUiExtensions;
    TrySetText(_title, State().Title);
    TrySetText(_starCount, State().StarCount);
    ShowBackdrop();
}

void LevelSelectHeaderView::OnEnable() {
    // Noted before the base class runs, so that a Render which it may start already counts as part
    // of the opening.
    _enabledIn = Time::FrameCount;
    UIView::OnEnable();
}

void LevelSelectHeaderView::ShowBackdrop() {
    // Has to be read before TrySetSprite replaces it, both for the comparison and for the fade.
    Ref<Sprite> before = _backdrop->Sprite;
    EngineUiExtensions::TrySetSprite(_backdrop, State().Background);
    // Enabled in frame 100, the header changes its backdrop at once in frames 100 and 101 and
    // fades from frame 102 on.
    if (before == _backdrop->Sprite || Time::FrameCount <= _enabledIn + 1) return;
    Ref<Image> last = _lastBackdrop;
    last->Sprite = before;
    last->Tint.a = 1;
    last->Object().SetActive(true);
    Tween::Run(last->Object(), "fade",
               {.From = vec4(1),
                .Seconds = 0.3f,
                .OnStep = [last](vec4 value) { last->Tint.a = value.x; },
                .OnEnd = [last] { last->Object().SetActive(false); }});
}

void LevelSelectWindow::Describe(Fields& fields) {
    fields("_levelSelectPanel", _levelSelectPanel);
    fields("_levelSelectScrollView", _levelSelectScrollView);
    fields("_headerView", _headerView);
    fields("_leftButton", _leftButton);
    fields("_rightButton", _rightButton);
}

LevelSelectWindow::NewController LevelSelectWindow::MakeController() const {
    return std::make_unique<LevelSelectController>();
}

void LevelSelectWindow::SetState(const LevelSelectData& state) {
    TrelWindow::SetState(state);
    _levelSelectPanel->SetState(state.LevelButtonDatas);
    // CurrentChapter counts from 1 and the pages from 0, so chapter 3 focuses page 2.
    if (state.Update) {
        _levelSelectScrollView->AllowScrolling();
        _levelSelectPanel->Focus(LevelState::CurrentChapter - 1);
    }
    _levelSelectScrollView->SetState(state.LevelSelectScrollData);
    _headerView->SetState(state.HeaderData);
    _leftButton->SetState(state.LeftButton);
    _rightButton->SetState(state.RightButton);
}
