#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/render/Camera.h"
#include "engine/render/Material.h"
#include "engine/scene/SceneObject.h"

// A moment of a race in the desert, with everything that a frame of the game has to draw: backdrop, track,
// props, light, bike, dust.
class RaceView {
public:
    RaceView();

private:
    Material& Surface(const std::string& picture, bool isSolid);
    void AddBackdrop();
    void AddTrack();
    void AddProps();
    void AddBike();
    void AddDust();
    void AddCamera();

    std::vector<std::unique_ptr<Material>> _materials;
};
