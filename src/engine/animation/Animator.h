#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/animation/Ease.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"

// A movement that authors describe: how numbers of an object and its children run over time, which pictures
// follow each other, and which operations are called on the way. Files in the folder "animations":
//   { "length": 0.5, "loops": true,
//     "tracks": [ { "object": "Wheel", "field": "turn", "keys": [[0, 0], [0.5, 360, "linear"]] },
//                 { "object": ".", "field": "Image.Tint.a", "keys": [[0, 0], [0.2, 1]] },
//                 { "object": "Bird", "pictures": "race/birds", "keys": [[0, 0], [0.1, 1]] } ],
//     "calls": [[0.5, "Finished"]] }
// Fields of the object itself: x, y, z, turn, scale, scale x, scale y, active.
class AnimationClip : public Asset {
public:
    struct Track {
        std::string Object;
        std::string Field;
        std::vector<Ref<Sprite>> Pictures;
        ::Curve Curve;
    };
    struct Call {
        float Time;
        std::string Operation;
        std::string Argument;
    };
    float Length = 0;
    bool Loops = false;
    std::vector<Track> Tracks;
    std::vector<Call> Calls;

    void Apply(SceneObject& object, float time) const;
};

// Which movement follows which. Files in the folder "animations":
//   { "parameters": { "show": false, "Stars": 0, "Play": "trigger" },
//     "start": "Idle",
//     "states": { "Idle": { "clip": "ui/idle", "speed": 1 }, "Shown": { "clip": "ui/show" } },
//     "transitions": [ { "from": "Idle", "to": "Shown", "when": { "show": true } },
//                      { "from": "Shown", "to": "Idle", "atEnd": true } ] }      // without "from": from any
//                      state
class AnimationGraph : public Asset {
public:
    struct Parameter {
        float Value = 0;
        bool IsTrigger = false;
    };
    struct State {
        Ref<AnimationClip> Clip;
        float Speed = 1;
    };
    struct Transition {
        std::string From;
        std::string To;
        std::map<std::string, float> When;
        bool AtEnd = false;
    };
    std::map<std::string, Parameter> Parameters;
    std::string Start;
    std::map<std::string, State> States;
    std::vector<Transition> Transitions;
};

// Moves its object and what hangs below it by the states of a graph.
class Animator : public Component {
public:
    Ref<AnimationGraph> Graph;
    float Speed = 1;  // 0 holds
    bool IsUnscaled = false;
    // Other clips in place of the graph's, by the state's name.
    std::map<std::string, Ref<AnimationClip>> Overrides;

    void SetBool(const std::string& name, bool value) { SetNumber(name, value); }
    void SetInteger(const std::string& name, int value) { SetNumber(name, static_cast<float>(value)); }
    void SetFloat(const std::string& name, float value) { SetNumber(name, value); }
    void SetTrigger(const std::string& name) { SetNumber(name, 1); }
    void ResetTrigger(const std::string& name) { SetNumber(name, 0); }
    // From its start; nothing if there is no such state. Asked before it is shown, it begins with that one.
    void Play(const std::string& state);

    const std::string& State() const { return _state; }
    float NormalisedTime() const;  // 1: it has run once
    bool HasState(const std::string& state) const;

    Signal<const std::string&> Entered;
    Signal<const std::string&> Left;

    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnLateFrame() override;

private:
    void SetNumber(const std::string& name, float value);
    const AnimationClip* Clip() const;
    void Enter(const std::string& state);
    bool FollowTransitions();

    std::map<std::string, float> _values;
    std::string _state;
    std::string _asked;  // while it wasn't shown
    float _time = 0;
};
