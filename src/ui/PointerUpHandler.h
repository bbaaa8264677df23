#pragma once

#include "engine/scene/SceneObject.h"

// Acts at the release. That of a button counts only if the finger is still on it, and keys press it, too.
class PointerUpHandler : public Component {
public:
    Action<> Callback;
    void OnCreate() override;
    void OnPointerUp(PointerEvent&) override;

private:
    void Act() { Callback(); }
};
