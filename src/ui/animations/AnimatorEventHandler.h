#pragma once

#include "engine/scene/SceneObject.h"

// Hands on what the clips of its animator call.
class AnimatorEventHandler : public Component {
public:
    Signal<> Finished;
    Signal<const std::string&> FinishedWithStateName;

    void Describe(Fields& fields) override;

private:
    void AnimationFinished() { Finished(); }
    void AnimationWithStateFinished(const std::string& state) { FinishedWithStateName(state); }
};
