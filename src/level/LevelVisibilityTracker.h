#pragma once

#include "engine/scene/Component.h"

// Would hide what is far from the rider. Everything is always shown.
class LevelVisibilityTracker : public Component {
public:
    void GetAllRBodies() {}
    void ForceEveryoneActive() {}
    void CheckVisibility() {}
};
