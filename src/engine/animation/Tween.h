#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/animation/Ease.h"
#include "engine/base/Color.h"
#include "engine/scene/SceneObject.h"

// A value that runs from one to another. It belongs to an object and ends with it.
//   Tween::Run(Object(), "fade", {.From = vec4(1), .To = vec4(0), .OnStep = [this](vec4 value) { .. }});
struct TweenSettings {
    vec4 From{0};
    vec4 To{0};
    float Seconds = 0.2f;
    float Delay = 0;
    ::Ease Ease = ::Ease::QuadOut;
    bool IsUnscaled = true;
    std::function<void(vec4)> OnStep;
    std::function<void()> OnEnd;  // not when it is stopped
};

class Tween {
public:
    // Another one of that name on the object is stopped first. An empty name stops none.
    static void Run(SceneObject& object, const std::string& name, TweenSettings settings);
    static void Stop(const SceneObject& object, const std::string& name);
    static void Stop(const std::string& name);  // on every object
    static void StopAll(const SceneObject& object);
    static bool IsRunning(const SceneObject& object, const std::string& name);
};

// Steps one after another: moves, scales, waits and calls. It belongs to an object and ends with it.
//   Sequence(Object()).Scale(panel, 1, 0.28f, Ease::BackOut).Wait(3).Call([this] { Hide(); }).Start();
class Sequence {
public:
    explicit Sequence(SceneObject& owner);

    Sequence& Wait(float seconds);
    Sequence& Call(std::function<void()> call);
    Sequence& Value(vec4 from, vec4 to, float seconds, ::Ease ease, std::function<void(vec4)> step);
    Sequence& MoveTo(SceneObject& object, vec3 place, float seconds, ::Ease ease = ::Ease::QuadOut);
    Sequence& MoveBy(SceneObject& object, vec3 way, float seconds, ::Ease ease = ::Ease::QuadOut);
    Sequence& Scale(SceneObject& object, vec3 scale, float seconds, ::Ease ease = ::Ease::QuadOut);
    Sequence& Scale(SceneObject& object, float scale, float seconds, ::Ease ease = ::Ease::QuadOut) {
        return Scale(object, vec3(scale), seconds, ease);
    }
    Sequence& PunchScale(SceneObject& object, float strength, float seconds, int vibrations = 10,
                         float elasticity = 1);
    Sequence& Loops(int count);  // -1: for ever
    Sequence& Named(std::string name);

    Sequence& Start();
    void Kill();      // stops it where it is
    void Complete();  // jumps to its end
    bool IsRunning() const;

    static void Kill(const SceneObject& owner, const std::string& name);

private:
    friend class Tweens;
    struct State;
    std::shared_ptr<State> _state;
    static inline std::vector<std::shared_ptr<State>> _running;
};

// All that runs. The engine steps them once per frame.
class Tweens {
public:
    static void Step();
};
