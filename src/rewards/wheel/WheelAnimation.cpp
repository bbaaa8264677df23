/*
 * Turns a wheel to a given angle over a set time, after an optional delay, and passes on when an
 * animator leaves a state. SetAndPlay fixes start and end, OnFrame moves the wheel, and Stop
 * raises Done.
 */
#include "rewards/wheel/WheelAnimation.h"

#include <cmath>

#include "engine/base/Time.h"

template struct Registered<WheelAnimation>;
template struct Registered<WheelAnimationState>;

void WheelAnimation::Describe(Fields& fields) {
    fields("_wheel", _wheel);
    fields("_reverse", _reverse);
}

void WheelAnimation::SetAndPlay(int position, float duration, float delay, int cycles) {
    if (_isPlaying) return;
    _tweens.Duration = duration;
    _delay = delay;
    _tweens.SetStartValue(_wheel->LocalEuler().z);
    auto end = static_cast<float>(position + cycles * 360);
    if (_reverse) {  // the same place, coming from the other side
        // Position 90 with 2 cycles gives 810. Two full turns are 720, so the end becomes 720 - 90
        // = 630. OnFrame shows it negated, and -630 is the same place as 90.
        float turns = std::floor(end / 360) * 360;
        end = turns - (end - turns);
    }
    _tweens.SetEndValue(end);
    Play();
}

void WheelAnimation::Play() {
    CurrentTime = 0;
    _isPlaying = true;
}

void WheelAnimation::Stop() {
    // Both flags fall before Done is raised, so a listener can call SetAndPlay again at once, and
    // its delay counts anew.
    _delayDone = _isPlaying = false;
    Done();
}

void WheelAnimation::OnFrame() {
    if (!_isPlaying) return;
    if (!_delayDone) {
        if (CurrentTime < _delay) {
            CurrentTime += Time::Delta;
            return;
        }
        _delayDone = true;
        // CurrentTime measures first the delay and then the turn, so it starts over here. The
        // duration must be above 0, as the next step divides by it.
        CurrentTime = 0;
    }
    float value = _tweens.GetValue(std::min(CurrentTime / _tweens.Duration, 1.0f), _reverse);
    bool isThere = std::abs(value - _tweens.EndValue()) < 1;
    if (isThere) value = _tweens.EndValue();
    vec3 angles = _wheel->LocalEuler();
    _wheel->SetLocalEuler({angles.x, angles.y, _reverse ? -value : value});
    CurrentTime += Time::Delta;
    if (isThere && CurrentTime >= _tweens.Duration) Stop();
}

void WheelAnimationState::OnCreate() {
    Get<Animator>()->Left.Add(Action<const std::string&>(this, &WheelAnimationState::Left));
}

void WheelAnimationState::Left(const std::string& state) {
    OnAnimationDone(state == "DailySpinShow" ? WheelSpinState::Show : WheelSpinState::Finish);
}
