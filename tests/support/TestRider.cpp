/*
 * Rides a level by pressing simulated keys, one engine frame after another. In each frame Ride
 * stores a fresh Look, See carries the oldest stored one forward to the present with some error,
 * and Think sets _pace from it about ten times a second. The right thumb turns that pace into
 * throttle or brake, the left one leans the bike, and Press hands both to the input before the
 * engine moves on. After a fall Fell notes the place and pace for the next try, and GetUp starts
 * again through SetOut.
 */
#include "support/TestRider.h"

#include <algorithm>
#include <cmath>

#include "bike/BikeControl.h"
#include "bike/BikeStateData.h"
#include "bike/BikeWheelTrigger.h"
#include "engine/Engine.h"
#include "engine/input/Input.h"
#include "race/GameManager.h"
#include "race/Timer.h"
#include "ui/UIManager.h"

constexpr float Step = 0.02f;
constexpr float WheelDepth = 0.82f;  // the ground below the bike's middle

const TestRider::Skill& TestRider::SkillOf(Style style) {
    static constexpr Skill steady{7, 0.02f, 4, 0.08f, 0.08f, 1000}, daring{7, 0.02f, 4, 0.08f, 0.05f, 1000},
        newcomer{10, 0.2f, 20, 0.5f, 0.03f, 14};
    return style == Style::Steady ? steady : style == Style::Daring ? daring : newcomer;
}

TestRider::TestRider(const std::string& levelFile, Style style, unsigned seed)
    : _road(levelFile), _style(style), _skill(SkillOf(style)), _random(seed), _isHuman(seed > 0) {
    _road.View = _skill.view;
}

void TestRider::Thumb::Decide(int wish, float now) {
    // A refused wish is not kept, so the caller has to ask again in the next frame. The pause is
    // about four frames; `changed` starts at -1, so that the first decision at time 0 gets
    // through.
    if (wish == wants || now < changed + 0.08f) return;
    wants = wish;
    changed = now;
}

// --- What he sees ---

TestRider::Sight TestRider::Look() const {
    const BikeControl& bike = *GameManager::playerControl;
    return {vec2(GameManager::player->Position()) - vec2(0, WheelDepth),
            bike.BodyRbody->Velocity(),
            bike.BodyRbody->Angle(),
            bike.BodyRbody->Spin(),
            bike.WheelCollisionA->colliding,
            bike.WheelCollisionB->colliding};
}

// A moment ago, carried forward.
TestRider::Sight TestRider::See() const {
    Sight see = _memory.front();
    // With a delay of 7 there are eight samples, seven steps apart, which makes 0.14 s. Just after
    // a start there is one sample, and nothing is carried forward.
    float passed = Step * static_cast<float>(_memory.size() - 1);
    see.velocity *= 1 + _speedError;
    see.angle += _angleError;
    see.place += see.velocity * passed;
    see.angle += see.spin * passed * (see.Flies() ? 1 : 0.5f);
    if (see.Flies()) {
        // The place has already moved with the old velocity, so just the fall itself is missing:
        // 0.14 units after 0.14 s. Lowering the velocity first would count too much of it.
        see.place.y -= 0.5f * 14.1f * passed * passed;
        see.velocity.y -= 14.1f * passed;
    }
    return see;
}

// --- The right thumb: throttle and brake ---

float TestRider::ChoosePace(const Sight& see) const {
    static constexpr float paces[] = {50, 40, 34, 29, 25, 22, 20, 18, 17, 16, 15, 14,
                                      13, 12, 11, 10, 9,  8,  7,  6,  5,  4,  3,  0};
    // The paces go down, so the first that ends well is the fastest. With a caution of 0.08, a
    // pace of 25 is tried at 25, 27 and 23. If none ends well, the one that lasts longest wins,
    // and of equals the faster.
    float best = 0, longest = -1, error = _skill.caution;
    for (float pace : paces) {
        if (_style == Style::Steady && pace > 17) continue;
        bool endsWell = true;
        float lasts = 9;
        for (float factor : {1.0f, 1 + error, 1 - error}) {
            auto outlook = _road.Imagine(see.place, see.velocity * factor, see.Flies(), pace * factor, _now);
            endsWell &= outlook.endsWell;
            lasts = std::min(lasts, outlook.lasts);
            if (!endsWell) break;
        }
        if (endsWell) return pace;
        if (lasts > longest) longest = lasts, best = pace;
    }
    return best;
}

// Lifts and ferries want him to stop in their middle, and to wait.
float TestRider::PaceForCarrier(const Sight& see, float pace) const {
    const RoadAhead::Carrier* carrier = _road.CarrierAhead(see.place.x);
    if (!carrier) return pace;
    float distance = carrier->place.x - see.place.x;
    vec2 end = carrier->place + carrier->way;
    bool isThere = carrier->IsFerry() ? see.place.x > end.x - 1.2f : see.place.y > end.y - 0.15f;
    if (isThere) return pace;
    // From 20 units away he may still do 17.5, at just over 4 he is down to 9. Nearer, the second
    // formula replaces the pace altogether: 6.2 at 4 units, and 0 from 0.3 on and past the middle.
    if (distance > 4) return std::min(pace, std::sqrt(81 + 14 * (distance - 4)));
    return distance > 0.3f ? std::sqrt(10 * (distance - 0.2f)) : 0;
}

// Where he has fallen, he tries another pace than the last time.
float TestRider::PaceAfterFalls(float x, float pace) const {
    // After a fall at pace 20 he tries 17, then 22.4, 14, 25 and 11, and begins again with the
    // sixth. They are upper bounds, so a faster one counts only if the road allows it.
    static constexpr float tries[] = {0.85f, 1.12f, 0.7f, 1.25f, 0.55f};
    for (const Fall& fall : _falls)
        if (x > fall.x - 28 && x < fall.x) pace = std::min(pace, fall.pace * tries[(fall.times - 1) % 5]);
    return pace;
}

void TestRider::UseRightThumb(const Sight& see) {
    if (see.Flies()) return _right.Decide(0, _now);
    float speed = see.velocity.x;
    _right.Decide(speed < _pace - 0.4f ? 1 : speed > _pace + 2.2f || _pace == 0 ? -1 : 0, _now);
}

// --- The left thumb: leaning ---

static float NearestTurn(float angle, float wanted) {
    return wanted + 360 * std::round((angle - wanted) / 360);
}

static float SpinOfBike() {
    return GameManager::playerControl->BikeSettings.RotationSetting.MaxAngularVelocityAir;
}

// As he takes off: as many turns as fit into the jump, back or forwards.
float TestRider::ChooseGoal(float angle, float level, float time) const {
    float upright = NearestTurn(angle, level);
    if (_style == Style::Steady) return upright;
    // The most turns come first, backwards before forwards. A bike that spins 360 degrees a second
    // needs more than 1.35 s in the air for one full turn from upright.
    for (float turns : {1080.0f, 720.0f, 360.0f})
        for (float goal : {upright + turns, upright - turns})
            if (std::fabs(goal - angle) / SpinOfBike() + 0.35f < time) return goal;
    return upright;
}

void TestRider::LeanInAir(const Sight& see) {
    auto outlook = _road.Imagine(see.place, see.velocity, true, _pace, _now);
    float time = outlook.landsAfter > 0 ? outlook.landsAfter : outlook.lasts;
    float level = outlook.slope + 4;
    if (!std::exchange(_flew, true)) {
        _leansFrom = _now + std::fabs(Wrong(_skill.lateness));
        _goal = ChooseGoal(see.angle, level, time);
    }
    _goal = NearestTurn(_goal, level);
    if (_now < _leansFrom) return;
    // The spin is taken to die away as exp(-3t): 90 degrees a second add 28.5 within a second. If
    // the goal can't be reached in time, the next line settles for the nearest upright.
    float coming = see.angle + see.spin * (1 - std::exp(-3 * time)) / 3;  // a released lean runs on
    if (std::fabs(_goal - coming) / SpinOfBike() > time + 0.15f) _goal = NearestTurn(coming, level);
    float rest = _goal - coming;
    _left.Decide(time < 0.1f ? 0 : rest > 12 ? 1 : rest < -12 ? -1 : 0, _now);
}

void TestRider::LeanOnGround(const Sight& see) {
    _flew = false;
    float slope = _road.SlopeAt(see.place.x, see.place.y + 1);
    float tilt = std::remainder(see.angle + see.spin * 0.2f - slope, 360.0f);
    bool both = see.front && see.back;
    // Grows while one wheel is off the ground; flying doesn't add to it. After 1.2 s he opens the
    // throttle and rocks, 0.6 s back and 0.6 s forward.
    _hungFor = both ? 0 : _hungFor + Step;
    int lean = 0;
    if (see.back && !see.front) {
        if (tilt > 24) lean = -1;
        if (tilt > 45) _right.Decide(tilt > 58 ? -1 : 0, _now);
    } else if (see.front && !see.back && tilt < -24) {
        lean = 1;
    }
    if (_hungFor > 1.2f) {
        _right.Decide(1, _now);
        lean = std::fmod(_hungFor, 1.2f) < 0.6f ? 1 : -1;
    }
    _left.Decide(lean, _now);
}

void TestRider::Press() const {
    Input::Simulate(Key::Up, _right.wants > 0);
    Input::Simulate(Key::Down, _right.wants < 0);
    Input::Simulate(Key::Left, _left.wants > 0);
    Input::Simulate(Key::Right, _left.wants < 0);
}

// --- The ride ---

// From the last checkpoint, or the start.
void TestRider::GetUp() {
    // These frames don't add to _now, so they don't use up the 180 seconds of Ride. The wait for
    // AllReady gives up after 200 frames, or 4 s.
    auto wait = [](int frames, auto holds) {
        for (int frame = 0; frame < frames && !holds(); ++frame) Engine::Frame(Step, false);
    };
    Input::ReleaseAll();
    wait(50, [] { return false; });
    if (GameManager::playerState->dead) GameManager::ExecuteCommand(GameCommand::ResetCrash);
    UIManager::SwitchScreen(GameScreenType::PreGame);
    wait(200, [] { return GameManager::AllReady; });
    wait(10, [] { return false; });
    SetOut();
}

void TestRider::SetOut() {
    const auto& speed = GameManager::playerControl->BikeSettings.SpeedSetting;
    _road.Force = speed.Force;
    _road.TopSpeed = speed.MaxVelocityX;
    GameManager::playerControl->Unfreeze();
    UIManager::SwitchScreen(GameScreenType::Game);
    GameManager::ExecuteCommand(GameCommand::PauseOff);
    _road.StartAgain(_now);
    _memory.clear();
    _right = _left = {};
    _flew = false;
}

void TestRider::Think(const Sight& see) {
    if (_now < _nextThought) return;
    _nextThought = _now + 0.1f;
    if (std::fmod(_now, 1.0f) < 0.1f) {
        _speedError = Wrong(_skill.speedError);
        _angleError = Wrong(_skill.angleError);
    }
    _pace = std::min(ChoosePace(see), _road.PaceOnSigns(see.place.x));
    _pace = PaceForCarrier(see, PaceAfterFalls(see.place.x, _pace));
    if (std::fabs(see.velocity.x) > 0.5f) _stoodSince = _now;
    // Stands last, so that after 8 s at a standstill he moves off even where a carrier has told
    // him to wait.
    if (_now > _stoodSince + 8) _pace = 9;
}

void TestRider::Fell(float x, float speed) {
    Input::ReleaseAll();
    // Another fall within 14 units counts as the same one and picks the next try from
    // PaceAfterFalls; the pace noted at first stays.
    auto known = std::ranges::find_if(_falls, [&](const Fall& fall) { return std::fabs(fall.x - x) < 14; });
    if (known == _falls.end()) {
        // The inner max keeps the upper bound from falling below the lower one, which std::clamp
        // demands.
        _falls.push_back({x, std::clamp(speed, 8.0f, std::max(_pace, 8.0f))});
    } else {
        ++known->times;
    }
    GetUp();
}

TestRider::Result TestRider::Ride(const std::function<void()>& watch) {
    Result result;
    SetOut();
    while (_now < 180 && !GameManager::playerState->finished && result.falls.size() < 20) {
        _memory.push_back(Look());
        if (static_cast<int>(_memory.size()) > _skill.delay + 1) _memory.pop_front();
        Sight see = See();
        // What waits on the road is set off by where he is, not by where he believes he is.
        _road.Pass(_memory.back().place.x, _now);
        Think(see);
        UseRightThumb(see);
        if (see.Flies()) {
            LeanInAir(see);
        } else {
            LeanOnGround(see);
        }
        Press();
        int restarts = GameManager::TotalTimesRestarted;
        Engine::Frame(Step, false);
        _now += Step;
        if (watch) watch();
        if (!GameManager::playerState->dead && GameManager::TotalTimesRestarted == restarts) continue;
        result.falls.push_back(see.place.x);
        Fell(see.place.x, see.velocity.x);
    }
    Input::ReleaseAll();
    result.finished = GameManager::playerState->finished;
    result.time = GameManager::timer->PlayerTimeElapsedBase();
    result.score = GameManager::TimeElapsed();
    return result;
}
