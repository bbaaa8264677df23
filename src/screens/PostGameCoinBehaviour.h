#pragma once

#include "engine/scene/SceneObject.h"

// Base of the panels that count the coins of a race: whoever shows one goes on when it has finished.
class PostGameCoinBehaviour : public Component {
public:
    Action<> CountingDone;
};
