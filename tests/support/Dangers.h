#pragma once

#include <memory>
#include <nlohmann/json_fwd.hpp>
#include <optional>

#include "engine/base/Math.h"

// Something on a track that kills, where and when it strikes.
struct Danger {
    virtual ~Danger() = default;
    // `since`: seconds since it was set off; below 0 if it still waits.
    virtual bool Strikes(vec2 bike, float margin, float since) const = 0;
    virtual bool HasChanged() { return false; }  // before the rider's eyes, so that he counts from here

    float x = 0;
    std::optional<float> trigger;  // where the rider sets it off; none: it runs from the start
};

// Of an obstacle as the level's file describes it; none if it is harmless.
std::unique_ptr<Danger> MakeDanger(const nlohmann::json& obstacle);
