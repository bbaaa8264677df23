#pragma once

#include "engine/scene/SceneObject.h"

// A level may make a plank or a floe longer by the scale of its object. The picture keeps its ends and its
// thickness, and only what lies between them grows.
class PictureLength : public Component {
public:
    void OnStart() override;
};

// The water of a zone: a front that one sees through, and a surface that reaches back over the road.
class WaterLook : public Component {
public:
    float Shore = 4;  // how far it goes on below its banks, which hide it

    void Describe(Fields& fields) override;
    void OnStart() override;
};
