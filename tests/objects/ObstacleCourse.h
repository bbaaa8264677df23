#pragma once

#include <string>

#include "engine/scene/SceneObject.h"
#include "support/ProvingGround.h"

// A road with obstacles as level files place them, and the first bike to ride into them.
class ObstacleCourse : public ProvingGround {
public:
    using ProvingGround::ProvingGround;

    // From its template, with what a level says of it: R"("rotationSpeed": 360)".
    SceneObject& Add(const std::string& name, vec2 place, const std::string& values = "");
    void Restart();  // of the obstacles, as the race does it
    void Clear();

    // Rolls on without gas until the bike is so far, it falls, or so many seconds are over. Did he survive?
    bool RollTo(float x, float speed, float from = -8);
    vec2 PlaceOf(const SceneObject& object) const;  // on the road's own scale
};
