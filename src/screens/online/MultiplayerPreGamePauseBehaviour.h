#pragma once

#include "engine/scene/SceneObject.h"

// The pause before a race against another player. Both kinds of races share it.
class MultiplayerPreGamePauseBehaviour : public Component {
public:
    void OnEnable() override;
};
