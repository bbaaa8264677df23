/*
 * Turns the fingers on the screen into axis values in UIInput. In each frame FollowLean handles
 * the two leaning buttons, and Follow compares the other four with the touches, sending them
 * pointer events when something has changed. Those events run the actions that OnCreate bound, and
 * the actions write the axes. ShowReverse comes last, since it reads the axes that the steps
 * before it have set.
 */
#include "screens/OnScreenControls.h"

#include <algorithm>

#include "bike/BikeControl.h"
#include "bike/BikeStateData.h"
#include "bike/UIInput.h"
#include "core/extensions/EngineUiExtensions.h"
#include "data/PlayerState.h"
#include "data/RaceState.h"
#include "data/SettingsData.h"
#include "engine/base/Time.h"
#include "engine/input/Input.h"
#include "engine/scene/Fields.h"

using EngineUiExtensions::TrySetActive;
using EngineUiExtensions::TrySetSceneObjectActive;

template struct Registered<OnScreenControlButton>;
template struct Registered<OnScreenControlBehaviour>;

void OnScreenControlButton::Describe(Fields& fields) { fields("_highlight", _highlight); }

// A button without an action does not light up here either. That holds for the leaning buttons,
// which Bind never gets: Lean sets their highlight itself.
void OnScreenControlButton::Act(const Action<>& action, bool isDown) {
    if (!action) return;
    action();
    ShowPressed(isDown);
}

void OnScreenControlButton::ShowPressed(bool isPressed) { TrySetActive(_highlight, isPressed); }

// --- All of them ---

void OnScreenControlBehaviour::Describe(Fields& fields) {
    fields("upButton", upButton);
    fields("downButton", downButton);
    fields("accelerateButton", accelerateButton);
    fields("brakeButton", brakeButton);
    fields("nitroButton", nitroButton);
    fields("reverseButton", reverseButton);
    fields("_timeTillDisapear", _timeTillDisapear);
}

void OnScreenControlBehaviour::OnCreate() {
    Bind(accelerateButton, UIInput::ACCELERATE);
    Bind(brakeButton, UIInput::BRAKE);
    Bind(nitroButton, UIInput::NITRO);
    Bind(reverseButton, UIInput::REVERSE);
}

// The actions keep the pointer and not a copy of the text, so the axis name must live as long as
// the button does.
void OnScreenControlBehaviour::Bind(const Ref<OnScreenControlButton>& button, const char* axis) {
    button->downAction = Action<>(this, [axis] { UIInput::SetAxis(axis, 1); });
    button->upAction = Action<>(this, [axis] { UIInput::SetAxis(axis, 0); });
}

void OnScreenControlBehaviour::FollowLean() {
    // A finger can vanish from the list without its Ended phase having been seen here. It must not
    // go on leaning, so whoever is no longer among the touches is dropped first.
    std::erase_if(_leaning, [](const LeaningFinger& finger) {
        return std::ranges::find(Input::Touches(), finger.Id, &Touch::Id) == Input::Touches().end();
    });
    for (const Touch& touch : Input::Touches()) {
        auto isOn = [&](const Ref<OnScreenControlButton>& button) {
            return button->Object().IsShown() && button->Get<RectTransform>()->Contains(touch.Position);
        };
        auto finger = std::ranges::find(_leaning, touch.Id, &LeaningFinger::Id);
        float before = finger == _leaning.end() ? 0 : finger->Way;
        // A finger on the up button gives 1, keeps that 1 when it slides off, turns to -1 on the
        // down button and gives 0 when lifted. Where the two overlap, up wins, as it is asked
        // first.
        float way = touch.Phase == Touch::Phase::Ended ? 0
                    : isOn(upButton)                   ? 1
                    : isOn(downButton)                 ? -1
                                                       : before;
        if (way == before) continue;
        // Erasing and adding again moves a finger that changes its way to the end, so that it
        // counts as the latest. The iterator has to be used before push_back, which may invalidate
        // it.
        if (before != 0) _leaning.erase(finger);
        if (way != 0) _leaning.push_back({touch.Id, way});
    }
    // If one finger leans with 1 and a second comes with -1, the result is -1; once the second is
    // lifted, the first decides again with 1.
    if (float way = _leaning.empty() ? 0 : _leaning.back().Way; way != _lean) Lean(way);
}

void OnScreenControlBehaviour::Lean(float way) {
    _lean = way;
    upButton->ShowPressed(way > 0);
    downButton->ShowPressed(way < 0);
    UIInput::SetAxis(UIInput::VERTICAL, way);
    if (RaceState::playerControl) RaceState::playerControl->PressedRotationButton = way != 0;
}

void OnScreenControlBehaviour::OnEnable() {
    UIInput::ResetAllAxes();
    bool isTilted = SettingsManager::data().GetAccelerometer();
    // Who tilts needs none of these four. Nitro is left as it is.
    for (const auto& button : {upButton, downButton, accelerateButton, brakeButton})
        TrySetSceneObjectActive(button, !isTilted);
    TrySetSceneObjectActive(reverseButton, false);
    // A full timer means that the countdown is over, so reverse stays hidden until the first
    // braking.
    _time = _timeTillDisapear;
}

void OnScreenControlBehaviour::OnDisable() {
    // No frame follows in which a lifted finger would be noticed, so the lean is let go here, with
    // its highlights and the flag in playerControl.
    _leaning.clear();
    Lean(0);
    UIInput::ResetAllAxes();
}

bool OnScreenControlBehaviour::IsTouched(const Ref<OnScreenControlButton>& button) {
    // A hidden button counts as untouched, so Follow releases it if its axis is still pressed.
    if (!button->Object().IsShown()) return false;
    Ref<RectTransform> place = button->Get<RectTransform>();
    return std::ranges::any_of(Input::Touches(), [&](const Touch& touch) {
        return touch.Phase != Touch::Phase::Ended && place->Contains(touch.Position);
    });
}

void OnScreenControlBehaviour::Follow(const Ref<OnScreenControlButton>& button, const char* axis) {
    // The axis itself is the memory of whether the button is down. A press that a pointer event
    // has already reported is thus not sent twice.
    bool isTouched = IsTouched(button), isPressed = UIInput::GetAxis(axis) > 0;
    if (isTouched == isPressed) return;
    PointerEvent event;
    if (isTouched) {
        button->OnPointerDown(event);
    } else {
        button->OnPointerUp(event);
    }
}

void OnScreenControlBehaviour::OnFrame() {
    FollowLean();
    Follow(accelerateButton, UIInput::ACCELERATE);
    Follow(brakeButton, UIInput::BRAKE);
    Follow(nitroButton, UIInput::NITRO);
    Follow(reverseButton, UIInput::REVERSE);
    ShowReverse();
}

// Who tilts brakes without a button.
static bool Brakes() {
    if (!SettingsManager::data().GetAccelerometer()) return UIInput::GetAxis(UIInput::BRAKE) > 0;
    return RaceState::playerControl && RaceState::playerControl->InputTouchLeft &&
           !RaceState::playerState->finished;
}

void OnScreenControlBehaviour::ShowReverse() {
    if (PlayerState::LastUnlockedChapter <= 1) return TrySetSceneObjectActive(reverseButton, false);
    // Reverse keeps itself visible while it is held, otherwise it would vanish under the finger
    // after the countdown.
    if (UIInput::GetAxis(UIInput::REVERSE) > 0 || Brakes()) {
        _time = 0;
        return TrySetSceneObjectActive(reverseButton, true);
    }
    if (_time >= _timeTillDisapear) return;
    // With 2 seconds set, the button goes in the frame in which the time since the last braking
    // reaches 2; braking again before that starts from 0.
    _time += Time::Delta;
    if (_time >= _timeTillDisapear) TrySetSceneObjectActive(reverseButton, false);
}
