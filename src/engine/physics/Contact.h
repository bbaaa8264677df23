#pragma once

#include <vector>

#include "engine/base/Math.h"
#include "engine/physics/Collider.h"

// Two solid things that touch, as one of them feels it.
struct Contact {
    Ref<Collider> Own;
    Ref<Collider> Other;
    Ref<SceneObject> OtherObject;  // the body it belongs to, or the collider's own object
    std::vector<vec2> Points;      // in the world; empty when the contact ends
    vec2 Normal;                   // from the other towards this one
    vec2 RelativeVelocity;         // the other's minus one's own, as they met
};
