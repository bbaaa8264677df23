#pragma once

#include "engine/resources/Asset.h"

// How a surface grips and bounces: { "friction": 1, "bounce": 0 } in the folder "physics".
class PhysicsMaterial : public Asset {
public:
    float Friction = 0.4f;
    float Bounce = 0;
};
