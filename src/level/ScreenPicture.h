#pragma once

#include "engine/scene/SceneObject.h"

// Keeps a picture at its place on the screen, however wide the camera above it sees.
class ScreenPicture : public Component {
public:
    void Place(vec2 middle, float height);

    void Describe(Fields& fields) override;
    void OnBeforeDraw() override;

private:
    float Distance = 1;  // in front of the camera
    vec2 Middle{0};      // from -1 to 1, in half heights of the screen
    float Height = 2;
    bool Fills = false;  // it is as wide as the screen
};
