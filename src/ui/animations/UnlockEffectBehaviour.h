#pragma once

#include "engine/scene/SceneObject.h"

// Shows that something was bought or upgraded.
class UnlockEffectBehaviour : public Component {
public:
    void Unlock() { Play("Purchase"); }
    void Upgrade() { Play("Upgrade"); }

private:
    void Play(const std::string& trigger);
};
