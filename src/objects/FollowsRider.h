#pragma once

#include "engine/scene/SceneObject.h"

// Weather: it goes where the player goes.
class FollowsRider : public Component {
public:
    void OnFrame() override;
};
