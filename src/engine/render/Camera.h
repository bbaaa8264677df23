#pragma once

#include "engine/base/Color.h"
#include "engine/scene/SceneObject.h"

// Looks along its object's z axis, with x to the right and y up.
class Camera : public Component {
public:
    bool IsFlat = false;   // without perspective
    float View = 60;       // degrees from the lower to the upper edge
    float HalfHeight = 5;  // what a flat one sees, in units
    float Near = 0.1f;
    float Far = 300;
    int Order = 0;            // those of a higher order draw over the others
    std::vector<int> Layers;  // of what it sees; none: all that no other camera names
    bool Clears = true;       // begins with an empty picture
    Color Background{0, 0, 0, 1};

    mat4 ViewMatrix() const;
    mat4 Projection() const;
    mat4 ViewProjection() const { return Projection() * ViewMatrix(); }

    float UnitsPerPixel(float distance) const;

    // Screen: pixels from the lower left corner, and the distance in front of the camera as z.
    vec3 WorldToScreen(vec3 point) const;
    vec3 ScreenToWorld(vec3 point) const;

    bool Sees(int layer) const;

    static Ref<Camera> Find(std::string_view name);  // by its object's name, disabled ones too
    static const std::vector<Camera*>& All();

    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnDestroy() override;
};
