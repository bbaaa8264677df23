/*
 * Offers a video for coins. On each update the controller asks AdService whether the offer stands
 * and passes the answer to the button, whose press comes back to OnAdPress as an event. The button
 * adds its own position, as the controller leaves that at zero.
 */
#include "rewards/AdFreeCoinsWindow.h"

#include "data/RaceState.h"
#include "engine/scene/Fields.h"
#include "rewards/AdService.h"
#include "ui/UIViewExtensions.h"

template struct Registered<AdFreeCoinsView>;
template struct Registered<AdFreeCoinsWindow>;

void AdFreeCoinsView::Describe(Fields& fields) { fields("_button", _button); }
void AdFreeCoinsView::OnCreate() {
    qvt::core::ui::UIViewExtensions::TrySubscribe(_button, this, std::string(EventPressed));
}

void AdFreeCoinsView::Render() {
    AdFreeCoinsData data = State();
    data.Position = Object().Position();
    SetState(data);
}

void AdFreeCoinsWindow::Describe(Fields& fields) { fields("_adButton", _adButton); }

void AdFreeCoinsController::OnWindowBound() {
    qvt::core::ui::EventDispatcherExtensions::Subscribe(
        Window->EventDispatcher(), AdFreeCoinsView::EventPressed,
        Action<AdFreeCoinsData>(this, &AdFreeCoinsController::OnAdPress));
}

void AdFreeCoinsController::OnUpdate() {
    _state.ButtonData.Disabled = !AdService::Instance().IsFreeCoinsAvailable();
    Window->SetState(_state);
}

void AdFreeCoinsController::OnAdPress(AdFreeCoinsData data) {
    // Presses are dropped without a message while RaceState::LockButtons is set.
    if (!RaceState::LockButtons) AdService::Instance().WatchFreeCoinsAd(data.Position);
}
