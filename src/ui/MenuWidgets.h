#pragma once

#include "engine/animation/Tween.h"
#include "engine/ui/Button.h"

// Small parts of menu screens.

// A cloud that drifts through the sky, also while the game is paused.
class UICloudMove : public Component {
public:
    float speed = 0;  // units per second

    void Describe(Fields& fields) override;
    void OnStart() override;
    void OnFrame() override;

private:
    float x = 0;
};

// An arrow that draws back and springs forward again.
class MoveAnimation : public Component {
public:
    enum class Directions { up, down, left, right };
    Directions ArrowDirection = Directions::up;
    float animationRange = 10;

    void Move();

    void Describe(Fields& fields) override;
    void OnEnable() override { Move(); }
    void OnDisable() override;

private:
    std::optional<Sequence> sequence;
};

// A panel that slides in, and back out.
class MoveInAnimation : public Component {
public:
    enum class EaseTypes { Default, OutAndBack };
    enum class AnchorImportant { yes, no };  // are the places counted from its anchors?

    void Move(Action<> completed = {}) { Move(false, std::move(completed)); }
    void MoveReverse(Action<> completed = {}) { Move(true, std::move(completed)); }

    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void Move(bool reverse, Action<> completed);
    vec3 Place() const;
    void SetPlace(vec3 place) const;

    float duration = 1;
    vec3 startLocation{0};
    vec3 endLocation{0};
    float delay = 0;
    EaseTypes EaseType = EaseTypes::Default;
    AnchorImportant AnchorImportance = AnchorImportant::yes;
    bool moveOnEnable = true;
    std::optional<Sequence> sequence;
};

// The tongue of a prize wheel. It hangs between the pegs: each one that comes by pushes it aside until it
// slips off.
class WheelTongue : public Component {
public:
    Ref<SceneObject> Wheel;  // what the pegs turn with
    int Pegs = 8;            // the first one half a gap from the top
    float Width = 8;         // of its tip, in degrees of the wheel
    float Bend = 28;         // how far it gives way

    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnFrame() override;

private:
    float _seen = 0;  // the wheel's angle in the last frame
    float _bend = 0;
};

// What the back key does on a popup or panel.
class BackButtonListener : public Component {
public:
    std::vector<BoundCall> Callback;

    void Describe(Fields& fields) override;
    void OnFrame() override;
};
