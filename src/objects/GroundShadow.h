#pragma once

#include <optional>

#include "engine/scene/SceneObject.h"

// A picture that lies on the ground below its parent, however that turns, and fades as it rises.
class GroundShadow : public Component {
public:
    void Describe(Fields& fields) override;
    void OnBeforeDraw() override;

private:
    float HalfWidth = 0.65f;  // the ground is felt so far to both sides
    float Reach = 9;          // higher up there is none
    bool OnRoadOnly = false;  // not on what stands there
    float Forward = 0;        // towards the camera
    std::optional<vec3> _lastPlace;
};
