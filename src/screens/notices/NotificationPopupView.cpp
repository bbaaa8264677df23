/*
 * Draws a notice from the state it is given and tells its Callback about taps, elapsed time and
 * the end of the leaving animation. The view doesn't hide itself: when its time is up it calls
 * EventHide, and the owner has to render again with ShowNotification false. That starts the
 * animation, and the animator's "DoneHide" state comes back as EventHideDone.
 */
#include "screens/notices/NotificationPopupView.h"

#include "core/extensions/EngineUiExtensions.h"
#include "engine/scene/Fields.h"

using namespace EngineUiExtensions;

template struct Registered<NotificationPopupAnimationState>;
template struct Registered<AchievementNotificationView>;

void NotificationPopupAnimationState::OnCreate() {
    Get<Animator>()->Entered.Add({this, &NotificationPopupAnimationState::Entered});
}

void NotificationPopupAnimationState::Entered(const std::string& state) {
    if (state == "DoneHide") OnAnimationDone();
}

void NotificationPopupView::Describe(Fields& fields) {
    fields("_button", _button);
    fields("_title", _title);
    fields("_subTitle", _subTitle);
    fields("_animator", _animator);
    fields("_hideAfter", _hideAfter);
}

void NotificationPopupView::OnEnable() {
    _animator->Get<NotificationPopupAnimationState>()->OnAnimationDone = {this,
                                                                          &NotificationPopupView::HideDone};
    _button->buttonDelegate = Action<>(this, &NotificationPopupView::Pressed);
}

static Routine RunAfter(float seconds, Action<> action) {
    co_await RealSeconds(seconds);  // after a race, the game's own time may stand still
    action();
}

void NotificationPopupView::Render(const INotificationPopupViewData& state) {
    // Kept for the callbacks, which report the type that was rendered last.
    _type = state.Type;
    TrySetActive(Object(), !state.Disabled);
    // Acts on a change only, so rendering the same state again neither restarts the animation nor
    // prolongs the stay.
    if (std::exchange(_lastAnim, state.ShowNotification) != state.ShowNotification) {
        // A timer left from the notice before would hide the new one too early.
        CancelCallback();
        _animator->SetBool(Show, state.ShowNotification);
        _animator->SetTrigger(ReadyTrigger);
        if (state.ShowNotification)
            _hiding = StartRoutine(RunAfter(_hideAfter, {this, &NotificationPopupView::Hide}));
    }
    for (const auto& [label, text] : {std::pair{_title, state.Title}, {_subTitle, state.SubTitle}}) {
        TrySetText(label, text);
        if (label) label->SetEnabled(!text.empty());
    }
}

void NotificationPopupView::Pressed() {
    if (Callback) Callback->EventPressed(_type);
}
void NotificationPopupView::Hide() {
    if (Callback) Callback->EventHide(_type);
}
void NotificationPopupView::HideDone() {
    if (Callback) Callback->EventHideDone(_type);
}

void AchievementNotificationView::Describe(Fields& fields) {
    NotificationPopupView::Describe(fields);
    fields("_stages", _stages);
    fields("_extraStages", _extraStages);
}

// This hides the base's Render and doesn't override it: a call through a NotificationPopupView
// would leave the stars as they were.
void AchievementNotificationView::Render(const ViewData& state) {
    constexpr int ExtraAbove = 2;
    NotificationPopupView::Render(state);
    // Stage 2 lights the first two stars without the extra marks; stage 3 lights three and brings
    // in the marks.
    for (const auto& mark : _extraStages) TrySetActive(mark, state.Stage > ExtraAbove);
    for (std::size_t i = 0; i < _stages.size(); ++i)
        TrySetActive(_stages[i], static_cast<int>(i) < state.Stage);
}
