/*
 * Drives a wheel from the state it is given and reports each stage as an event to the window.
 * Ready starts the turn and reports Spinning; the end of the turn reports Done, or Idle if the
 * view has lost focus. Done triggers the reward animation, whose end is reported too. The view
 * doesn't change its own state, so the next stage has to be handed to it from outside.
 */
#include "rewards/wheel/WheelVisualView.h"

template struct Registered<WheelVisualView>;
template struct Registered<WheelSectorView>;
template struct Registered<WheelSectorGroup>;

void WheelVisualView::Describe(Fields& fields) {
    fields("_wheelAnimation", _wheelAnimation);
    fields("_animator", _animator);
    fields("_duration", _duration);
    fields("_delay", _delay);
    fields("_cycles", _cycles);
}

void WheelVisualView::OnEnable() {
    _wheelAnimation->Done.AddOnce(Action<>(this, &WheelVisualView::DoneReel));
    _animator->Get<WheelAnimationState>()->OnAnimationDone =
        Action<WheelSpinState>(this, &WheelVisualView::OnRewardDone);
    UIView::OnEnable();
}

void WheelVisualView::OnDisable() {
    // If the view goes away in the middle of a turn, the callback is still waiting. Without this,
    // the next OnEnable would add it a second time.
    _wheelAnimation->Done.Remove(Action<>(this, &WheelVisualView::DoneReel));
}

void WheelVisualView::Render() {
    if (State().WheelState == WheelSpinState::Ready) Spin(State().WheelAngle);
    if (State().WheelState == WheelSpinState::Done) _animator->SetTrigger("ShowReward");
}

void WheelVisualView::Spin(float angle) {
    // The angle loses its fraction: 22.5 goes on as 22. The delay is part of the total and is also
    // passed by itself, with the defaults 10.3 and 0.3.
    _wheelAnimation->SetAndPlay(static_cast<int>(angle), _duration + _delay, _delay, _cycles);
    Tell(WheelSpinState::Spinning);
}

void WheelVisualView::Tell(WheelSpinState state) const {
    FindWindow()->EventDispatcher().Dispatch({WheelSpinEventData{state}, {}, WheelStateUpdate});
}

void WheelSectorView::Render() {
    _rewardText->SetText(State().Reward);
    _rewardText->Style.Colour = State().BaseColor;
    _rewardText->Style.OutlineColour = State().OutlineColor;
}
