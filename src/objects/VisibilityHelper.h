#pragma once

#include "engine/render/Renderer.h"

// Notes of the level's author on when an object has to be drawn.
struct VisibilityInfo {
    Ref<SceneObject> Toggleable;
    Ref<Renderer> MinBoundRender;
    Ref<Renderer> MaxBoundRender;
    bool ForceVisible = false;

    void Describe(Fields& fields);
};

// No template has it yet.
class VisibilityHelper : public Component {
public:
    VisibilityInfo Info;
    void Describe(Fields& fields) override;
};
