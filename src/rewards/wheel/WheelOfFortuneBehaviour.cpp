/*
 * Turns a wheel so that it comes to rest on the reward that SpinManager names, and fills the
 * sectors with their prizes. Once AllowSpin is set, OnFrame starts the wheel and Turn takes it
 * through gathering speed, running evenly and slowing down, until FinishStopping reports the end.
 * Since the length of the slowdown is known beforehand, the wheel needs only to begin it at the
 * right angle. Angles come from the time since the start and not from steps per frame, so uneven
 * frames don't shift the resting place.
 */
#include "rewards/wheel/WheelOfFortuneBehaviour.h"

#include <cmath>

#include "core/extensions/NumberExtensions.h"
#include "data/GameSettings.h"
#include "engine/base/Time.h"
#include "engine/scene/Fields.h"
#include "rewards/wheel/SpinManager.h"
#include "ui/AudioController.h"

template struct Registered<WheelOfFortuneBehaviour>;
template struct Registered<WheelOfFortuneEntryBehaviour>;

// Eight sectors make the full circle.
static constexpr float SectorAngle = 45;
static constexpr float RestingAngle = 350;  // of the first sector
static constexpr float SpeedUpTime = 1;
static constexpr float SlowdownStep = 0.01f;

// Brings any angle into the range from 0 up to 360: 395 becomes 35, and -10 becomes 350. Rounding
// down, unlike fmod, gets negative angles right too.
static float Wrap(float angle) { return angle - 360 * std::floor(angle / 360); }

void WheelOfFortuneBehaviour::Describe(Fields& fields) {
    fields("_rect", _rect);
    fields("_slowdownCurve", _slowdownCurve);
    fields("_idleSpeed", _idleSpeed);
    fields("_minRotationTime", _minRotationTime);
}

// Adds up the curve, read as degrees per second, into a table: entry i is the angle covered after
// i hundredths of a second. Each step takes the speed at its middle. The extra half step in the
// condition keeps rounding from losing the last entry.
void WheelOfFortuneBehaviour::OnCreate() {
    _slowdown = {0};
    for (float time = SlowdownStep; time <= _slowdownCurve.Length() + SlowdownStep / 2; time += SlowdownStep)
        _slowdown.push_back(_slowdown.back() + _slowdownCurve.At(time - SlowdownStep / 2) * SlowdownStep);
    _slowdownAngles = _slowdown.back();
}

void WheelOfFortuneBehaviour::OnEnable() {
    toggle = Get<Toggle>();
    if (SpinManager::Instance().CanSpinAnything()) {
        State = WheelState::PreStart;
    } else if (State >= WheelState::Starting && State <= WheelState::Stopping) {
        AudioController::PlaySound("WoFSpin", 0);
    }
}

void WheelOfFortuneBehaviour::OnDisable() { AudioController::StopSound("WoFSpin"); }

// --- Angles ---

float WheelOfFortuneBehaviour::GetPrizeAngle(int prizeIndex) {
    // Prize 0 rests at 350. Prize 1 gives 45 + 350 = 395, which is 35.
    return Wrap(static_cast<float>(prizeIndex) * SectorAngle + RestingAngle);
}

float WheelOfFortuneBehaviour::GetSlowdownStartAngle() const {
    // Counts back from the resting place. If the prize rests at 35 and slowing down takes 400
    // degrees, it must begin at 35 - 400 = -365, which is 355.
    return Wrap(GetPrizeAngle(SpinManager::Instance().GetRewardIndex()) - _slowdownAngles);
}

// The speed grows with the square of the time up to _idleSpeed, and its sum is the cube divided by
// 3. After 1 second the wheel has made a third of _idleSpeed in degrees, after 3 seconds 2 and a
// third times as much.
float WheelOfFortuneBehaviour::AngleAfter(float seconds) const {
    float gathering = std::min(seconds, SpeedUpTime) / SpeedUpTime;
    return _idleSpeed *
           (SpeedUpTime * gathering * gathering * gathering / 3 + std::max(seconds - SpeedUpTime, 0.0f));
}

float WheelOfFortuneBehaviour::SlowdownAngle(float seconds) const {
    float place = std::max(seconds, 0.0f) / SlowdownStep;
    auto step = static_cast<std::size_t>(place);
    // Past the table's end the whole way is done, so a late frame can't overshoot. In between,
    // 0.025 seconds lies halfway from entry 2 to entry 3.
    if (step + 1 >= _slowdown.size()) return _slowdownAngles;
    return Lerp(_slowdown[step], _slowdown[step + 1], place - static_cast<float>(step));
}

// Each peg that passes the tongue clicks.
void WheelOfFortuneBehaviour::TurnTo(float angle) {
    // The pegs sit between sectors, the first at 350 + 22.5 - 360 = 12.5 and the next at 57.5. A
    // frame that passes several clicks once. _angle isn't wrapped, so coming by 360 looks like no
    // jump back.
    constexpr float FirstPeg = RestingAngle + SectorAngle / 2 - 360;
    auto pegsBefore = [](float turned) { return std::floor((turned - FirstPeg) / SectorAngle); };
    if (pegsBefore(angle) != pegsBefore(_angle)) AudioController::PlaySound("WoFPeg", 0);
    _angle = angle;
    _rect->SetLocalEuler({0, 0, Wrap(angle)});
}

// --- A spin ---

void WheelOfFortuneBehaviour::SetLocked(bool locked) {
    if (locked) {
        State = WheelState::Locked;
    } else if (State == WheelState::Locked) {
        State = WheelState::PreStart;
    }
}

void WheelOfFortuneBehaviour::StartSpinning() {
    if (State != WheelState::PreStart) return;
    AudioController::PlaySound("WoFSpin", 0);
    State = WheelState::Starting;
    _startedRotatingTime = Time::RealNow;
    _stoppingStartedTime = 0;
    _startAngle = _angle = Wrap(_rect->LocalEuler().z);
}

void WheelOfFortuneBehaviour::OnFrame() {
    isOn = !toggle || toggle->IsOn();
    // Comes before the check for AllowSpin, so a wheel that was locked for a new spin can start in
    // this same frame.
    if (State == WheelState::Locked && SpinManager::Instance().CanSpinAnything())
        State = WheelState::PreStart;
    if (State == WheelState::PreStart && AllowSpin && isOn) {
        AllowSpin = false;
        StartSpinning();
    }
    if (State >= WheelState::Starting && State <= WheelState::Stopping) Turn();
}

void WheelOfFortuneBehaviour::Turn() {
    double now = Time::RealNow;
    auto seconds = static_cast<float>(now - _startedRotatingTime);
    if (State == WheelState::Starting && seconds >= SpeedUpTime) State = WheelState::PreparingToStop;
    if (State != WheelState::Stopping) {
        float angle = _startAngle + AngleAfter(seconds);
        // Chosen once per spin, with 0 meaning not yet. It waits for full speed, because the
        // moment below is reckoned with _idleSpeed, which must not be 0. The reward has to be
        // drawn by now.
        if (_stoppingStartedTime == 0 && seconds >= std::max(_minRotationTime, SpeedUpTime)) {
            // It slows down from the next time on that it comes by the right place.
            float way = Wrap(GetSlowdownStartAngle() - angle);
            // At angle 700 with 355 as the place to begin, the way is 15 and _stopAngle 715. At
            // 300 degrees per second that is 0.05 seconds ahead.
            _stopAngle = angle + way;
            _stoppingStartedTime = now + way / _idleSpeed;
        }
        if (_stoppingStartedTime == 0 || now < _stoppingStartedTime) return TurnTo(angle);
        State = WheelState::Stopping;
    }
    auto slowing = static_cast<float>(now - _stoppingStartedTime);
    // Counted from the reckoned moment and not from this frame, so the part of a frame that went
    // by since is made up for.
    TurnTo(_stopAngle + SlowdownAngle(slowing));
    if (slowing >= _slowdownCurve.Length()) FinishStopping();
}

void WheelOfFortuneBehaviour::FinishStopping() {
    // The state changes before the callback, so whoever is called finds the wheel at rest.
    State = WheelState::PostStop;
    AudioController::StopSound("WoFSpin");
    onSpinningComplete();
}

// --- Sectors ---

void WheelOfFortuneEntryBehaviour::Describe(Fields& fields) {
    fields("Index", Index);
    fields("Premium", Premium);
    fields("_prizeIcon", _prizeIcon);
    fields("_prizeText", _prizeText);
}

void WheelOfFortuneEntryBehaviour::OnCreate() {
    const auto& prizes = GameSettings::Instance().DailySpinRewards.Prizes(Premium);
    // Leaves the labels as they are, and also keeps the remainder below from dividing by 0.
    if (prizes.empty()) return;
    // Sectors beyond the list start over: with 6 prizes, sector 6 shows prize 0 again.
    const DailySpinReward& prize = prizes[static_cast<std::size_t>(Index) % prizes.size()];
    std::string_view name = EnumNames<WoFRewardTypes::Reward>[static_cast<std::size_t>(prize.Type)];
    _prizeIcon->SetText("<sprite name=" + std::string(name) + ">");
    _prizeText->SetText(NumberExtensions::PrettyString(prize.Amount));
}
