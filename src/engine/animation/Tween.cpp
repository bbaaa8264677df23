/*
 * Moves values over time once per frame: single tweens in a list of their own, and sequences of
 * parts in Sequence::_running. Stopping only sets a flag; Tweens::Step advances what still runs,
 * calls the functions and then erases what is over. It walks copies of both lists, so those
 * functions may start or stop others meanwhile. Both kinds end when the object they belong to is
 * gone, and stand still while Standstill holds it.
 */
#include "engine/animation/Tween.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "engine/scene/Standstill.h"

namespace {

struct Running {
    Ref<SceneObject> object;
    std::string name;
    TweenSettings settings;
    float time = 0;
    bool isOver = false;
};

// Shared, so that an entry outlives growth of the list while one of its functions runs.
std::vector<std::shared_ptr<Running>> tweens;

// A callback of the game must not stop the others.
template <class Call>
void Guarded(const char* what, Call call) {
    try {
        call();
    } catch (const std::exception& error) {
        Log::Error(std::string(what) + " failed: " + error.what());
    }
}

// Only marks them. Erasing is left to Tweens::Step, so a stopped tween stays in the list until
// then and IsRunning has to look at the flag.
template <class Condition>
void StopWhere(Condition condition) {
    for (const auto& tween : tweens)
        if (condition(*tween)) tween->isOver = true;
}

float Delta(bool isUnscaled) { return isUnscaled ? Time::UnscaledDelta : Time::Delta; }

}  // namespace

void Tween::Run(SceneObject& object, const std::string& name, TweenSettings settings) {
    if (!name.empty()) Stop(object, name);
    tweens.push_back(std::make_shared<Running>(Running{object, name, std::move(settings)}));
    // Refers into the shared entry, not into the list, so it still holds if OnStep starts another
    // tween.
    const TweenSettings& own = tweens.back()->settings;
    // Without a delay the first value is there at once instead of after the next step.
    if (own.Delay <= 0 && own.OnStep) own.OnStep(own.From);
}

void Tween::Stop(const SceneObject& object, const std::string& name) {
    StopWhere([&](const Running& tween) { return tween.object == &object && tween.name == name; });
}

void Tween::Stop(const std::string& name) {
    StopWhere([&](const Running& tween) { return tween.name == name; });
}

void Tween::StopAll(const SceneObject& object) {
    StopWhere([&](const Running& tween) { return tween.object == &object; });
}

bool Tween::IsRunning(const SceneObject& object, const std::string& name) {
    return std::any_of(tweens.begin(), tweens.end(), [&](const auto& tween) {
        return !tween->isOver && tween->object == &object && tween->name == name;
    });
}

// --- Sequences ---

struct Sequence::State {
    struct Part {
        float start = 0;  // within the sequence
        float seconds = 0;
        ::Ease ease = ::Ease::Linear;
        vec4 from{0}, to{0};
        std::function<vec4()> begin;  // where it starts from, asked when its turn comes
        std::function<vec4(vec4)> aim;
        std::function<void(vec4)> step;
        std::function<void()> call;
        bool hasBegun = false;
        bool isOver = false;
    };
    Ref<SceneObject> owner;
    std::string name;
    std::vector<Part> parts;
    float length = 0;
    int loops = 1;
    bool isRunning = false;
    float time = 0;

    // Appends a part that begins where the last one ended. Parts of 0.28, 3 and 0 seconds start at
    // 0, 0.28 and 3.28, and the length becomes 3.28. The returned reference holds only until the
    // next Add, which may move the parts.
    Part& Add(float seconds) {
        Part part;
        part.start = length;
        part.seconds = std::max(seconds, 0.0f);
        length += part.seconds;
        parts.push_back(std::move(part));
        return parts.back();
    }

    // Brings every part to where it is at that time.
    void Reach(float until) {
        // Asks isRunning before each part, since a function called on the way may kill the
        // sequence.
        for (std::size_t i = 0; i < parts.size() && isRunning; ++i) {
            Part& part = parts[i];
            if (part.isOver || until < part.start) continue;
            // The start is read once, when the part's turn comes, so a move begins where the
            // earlier parts left the object. The aim comes second because it is reckoned from that
            // start.
            if (!std::exchange(part.hasBegun, true)) {
                if (part.begin) part.from = part.begin();
                if (part.aim) part.to = part.aim(part.from);
            }
            // A late frame can bring this above 1, as 0.25 s into a part of 0.2 s gives 1.25;
            // Apply clamps it, so the last step still lands on the end. A part without length is
            // done in one go.
            float share = part.seconds > 0 ? (until - part.start) / part.seconds : 1;
            // Set before the functions run, so that Complete called from one of them passes over
            // this part.
            part.isOver = share >= 1;
            if (part.step) part.step(part.from + (part.to - part.from) * Apply(part.ease, share));
            if (part.isOver && part.call) {
                // A copy, because the call may add parts and so move the one that holds it.
                auto call = part.call;
                call();
            }
        }
    }

    // Clearing hasBegun makes each round ask for its start again: a looped MoveBy goes on from
    // where the last round ended.
    void Rewind() {
        time = 0;
        for (Part& part : parts) part.hasBegun = part.isOver = false;
    }
};

Sequence::Sequence(SceneObject& owner) : _state(std::make_shared<State>()) { _state->owner = owner; }

Sequence& Sequence::Wait(float seconds) {
    _state->Add(seconds);
    return *this;
}

Sequence& Sequence::Call(std::function<void()> call) {
    _state->Add(0).call = std::move(call);
    return *this;
}

Sequence& Sequence::Value(vec4 from, vec4 to, float seconds, ::Ease ease, std::function<void(vec4)> step) {
    State::Part& part = _state->Add(seconds);
    part.from = from;
    part.to = to;
    part.ease = ease;
    part.step = std::move(step);
    return *this;
}

Sequence& Sequence::MoveTo(SceneObject& object, vec3 place, float seconds, ::Ease ease) {
    Value(vec4(0), vec4(place, 0), seconds, ease, [target = Ref(object)](vec4 value) {
        if (target) target->SetLocalPosition(vec3(value));
    });
    // Replaces the zero given to Value. It has to follow directly, as it goes to the last part.
    _state->parts.back().begin = [target = Ref(object)] {
        return target ? vec4(target->LocalPosition(), 0) : vec4(0);
    };
    return *this;
}

Sequence& Sequence::MoveBy(SceneObject& object, vec3 way, float seconds, ::Ease ease) {
    MoveTo(object, way, seconds, ease);
    // Overrides the target that MoveTo stored, which here is a way and not a place.
    _state->parts.back().aim = [way](vec4 from) { return from + vec4(way, 0); };
    return *this;
}

Sequence& Sequence::Scale(SceneObject& object, vec3 scale, float seconds, ::Ease ease) {
    Value(vec4(0), vec4(scale, 0), seconds, ease, [target = Ref(object)](vec4 value) {
        if (target) target->SetLocalScale(vec3(value));
    });
    _state->parts.back().begin = [target = Ref(object)] {
        return target ? vec4(target->LocalScale(), 0) : vec4(0);
    };
    return *this;
}

Sequence& Sequence::PunchScale(SceneObject& object, float strength, float seconds, int vibrations,
                               float elasticity) {
    // Shared by the two functions below: begin stores the scale at the part's turn, and the step
    // multiplies it.
    auto resting = std::make_shared<vec3>(1);
    Value(vec4(0), vec4(1), seconds, ::Ease::Linear, [=, target = Ref(object)](vec4 value) {
        if (!target) return;
        // The swing dies away with 1 - t, so it ends at the resting scale. With strength 0.2 and
        // 10 vibrations, t = 0.05 gives 1 + 0.2 * 1 * 0.95 = 1.19. An elasticity of 0 takes away
        // the dips below rest.
        float t = value.x, swing = std::sin(t * Pi * static_cast<float>(vibrations));
        if (swing < 0) swing *= elasticity;
        target->SetLocalScale(*resting * (1 + strength * swing * (1 - t)));
    });
    _state->parts.back().begin = [=, target = Ref(object)] {
        if (target) *resting = target->LocalScale();
        return vec4(0);
    };
    return *this;
}

Sequence& Sequence::Loops(int count) {
    _state->loops = count;
    return *this;
}

Sequence& Sequence::Named(std::string name) {
    _state->name = std::move(name);
    return *this;
}

Sequence& Sequence::Start() {
    // Has to come before isRunning is set, as it would otherwise stop this sequence too if it is
    // already listed.
    if (!_state->name.empty() && _state->owner) Kill(*_state->owner, _state->name);
    _state->isRunning = true;
    // The list shares the state, so the Sequence itself may be a temporary.
    _running.push_back(_state);
    return *this;
}

void Sequence::Kill() { _state->isRunning = false; }

void Sequence::Kill(const SceneObject& owner, const std::string& name) {
    for (const auto& state : _running)
        if (state->owner == &owner && state->name == name) state->isRunning = false;
}

void Sequence::Complete() {
    if (!_state->isRunning) return;
    // Goes past the end so that rounding leaves no part unfinished. Outstanding calls are made as
    // well; further rounds are dropped.
    _state->Reach(_state->length + 1);
    _state->isRunning = false;
}

bool Sequence::IsRunning() const { return _state->isRunning; }

void Tweens::Step() {
    for (const auto& tween : std::vector(tweens)) {
        if (tween->isOver) continue;
        if (!tween->object) {
            tween->isOver = true;
            continue;
        }
        if (Standstill::Holds(*tween->object)) continue;
        const TweenSettings& settings = tween->settings;
        tween->time += Delta(settings.IsUnscaled);
        // Below 0 while the delay lasts. What goes beyond it counts for the movement: 0.25 s after
        // a delay of 0.2 s is already 0.05 s in.
        float time = tween->time - settings.Delay;
        if (time < 0) continue;
        float share = settings.Seconds > 0 ? time / settings.Seconds : 1;
        // Decided before the functions run, so a tween that throws in its last step is still
        // removed. OnEnd is then left out.
        tween->isOver = share >= 1;
        Guarded("a tween", [&] {
            if (settings.OnStep)
                settings.OnStep(settings.From + (settings.To - settings.From) * Apply(settings.Ease, share));
            if (tween->isOver && settings.OnEnd) settings.OnEnd();
        });
    }
    std::erase_if(tweens, [](const auto& tween) { return tween->isOver; });

    for (const auto& running : std::vector(Sequence::_running)) {
        Sequence::State& state = *running;
        // Must come before the next line, which dereferences the owner.
        if (!state.owner) state.isRunning = false;
        if (!state.isRunning || Standstill::Holds(*state.owner)) continue;
        state.time += Time::UnscaledDelta;
        Guarded("a sequence", [&] { state.Reach(state.time); });
        if (state.time < state.length || !state.isRunning) continue;
        // Counts down to the last round; a count of 0 or less never gets there and goes round for
        // ever.
        if (state.loops > 0 && --state.loops == 0) {
            state.isRunning = false;
        } else {
            // Keeps what went beyond the end, so that loops don't drift: time 2.25 at length 2
            // starts the next round at 0.25.
            float rest = state.length > 0 ? std::fmod(state.time, state.length) : 0;
            state.Rewind();
            state.time = rest;
        }
    }
    std::erase_if(Sequence::_running, [](const auto& state) { return !state->isRunning; });
}
