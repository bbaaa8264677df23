#pragma once

#include "engine/scene/SceneObject.h"

// Hands on the end of a clip, and plays the sounds that it asks for. No template has it yet.
class GenericAnimationEvents : public Component {
public:
    Action<> finishDelegate;

    void Describe(Fields& fields) override;

private:
    void PlaySound(const std::string& soundName);
    void OnFinish() { finishDelegate(); }
};
