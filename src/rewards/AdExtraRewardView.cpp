/*
 * Draws the extra reward button in its two states, collected or not, and sends a press on as an
 * event that carries the button's place.
 */
#include "rewards/AdExtraRewardView.h"

#include "core/extensions/EngineUiExtensions.h"
#include "ui/UIViewExtensions.h"

using EngineUiExtensions::TrySetActive;

template struct Registered<AdExtraRewardView>;

void AdExtraRewardView::Describe(Fields& fields) {
    fields("_button", _button);
    fields("_collect", _collect);
    fields("_poof", _poof);
    fields("_animator", _animator);
}

void AdExtraRewardView::OnCreate() {
    qvt::core::ui::UIViewExtensions::BindClick(
        _button, FindWindow(),
        [this] {
            // A copy, so the position goes out with the event and the view's own state stays as it
            // was.
            ViewData state = State();
            state.Position = Object().Position();
            return std::any(state);
        },
        EventPressd, qvt::core::ui::UIEvents::CLICK);
}

void AdExtraRewardView::Render() {
    // Without this the shake would be triggered anew at each repeated Render of an unchanged
    // state.
    if (_shown == State()) return;
    _shown = State();
    TrySetActive(_collect, State().Collected);
    TrySetActive(_poof, !State().Collected);
    _animator->SetBool("Idle", State().Collected);
    if (!State().Collected) _animator->SetTrigger("Shake");
}
