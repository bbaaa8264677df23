#pragma once

#include <deque>

#include "engine/animation/Animator.h"
#include "engine/ui/Button.h"

// The result of a long level: its checkpoints, each with the coins that it pays. Those that were reached come
// to life one after another.

enum class CheckpointSliderState { Locked, Unlocked, Selected };

// No template has it yet.
class CheckpointSliderBehaviour : public Component {
public:
    bool animationEnded = false;

    CheckpointSliderState State() const { return state; }
    void SetState(CheckpointSliderState newState);
    void SetSliderValue(float normalizedValue);
    void PlayAnimation();
    void StopAnimation();
    void Reset() { animationEnded = false; }

    void Describe(Fields& fields) override;
    void OnCreate() override { Init(); }
    void OnEnable() override;

private:
    void Init();
    void Colour(bool unlocked);

    int level = 1;  // 1 to 10
    int value = 0;  // coins
    CheckpointSliderState state = CheckpointSliderState::Locked;
    Ref<Slider> slider;
    Ref<Label> coinText;
    Ref<Label> levelText;
    Ref<Image> barImage;
    Ref<SceneObject> tickImage;
    Ref<Animator> checkpointAnim;
};

// No template has it yet.
class PostGameLongBehaviour : public Component {
public:
    void Actualize();

    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnEnable() override;
    void OnFrame() override;

private:
    std::vector<Ref<CheckpointSliderBehaviour>> sliderList;
    std::deque<std::size_t> animationQueue;
    Ref<Label> coinText;
    int bestCheckpoints = 0;
    int checkpointsReached = 0;
};
