#pragma once

#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"

// A crate that the rider has opened in this race.
struct OpenedCrate {
    Ref<SceneObject> Crate;
    std::string Kind;  // "coin", "coinOnce", or the name of its booster
    int Count = 0;
};

// What is kept of a checkpoint that the rider has reached in this race.
struct CheckPointData {
    Ref<SceneObject> Checkpoint;      // where he comes back to
    int CoinCount = 0;                // coins collected by then
    float TimeElapsed = 0;            // since the checkpoint before
    int RestartsUsed = 0;             // likewise
    std::vector<OpenedCrate> Crates;  // opened by then
};
