#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <vector>

#include "engine/base/Color.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Layers.h"

struct RayHit {
    Ref<::Collider> Collider;
    vec2 Point;
    vec2 Normal;
    float Distance = 0;
};

// The world that all bodies share.
class Physics {
public:
    static vec2 Gravity();

    // The first solid thing on the way; triggers are passed by.
    static std::optional<RayHit> RayCast(vec2 from, vec2 direction, float distance,
                                         std::uint32_t layers = Layers::All);
    // All colliders that the circle touches, triggers too.
    static std::vector<Ref<Collider>> OverlapCircle(vec2 middle, float radius,
                                                    std::uint32_t layers = Layers::All);

    // One physics step of `Time::FixedStep`, then the callbacks of triggers and contacts. The engine calls
    // it.
    static void Step();
    static bool IsStepping();  // until the last callback has returned

    // The outlines of all colliders, for looking at them.
    static void ForEachLine(const std::function<void(vec2 from, vec2 to, Color color)>& draw);
};
