#pragma once

#include "engine/scene/SceneObject.h"

// Sizes a canvas so that its screens, drawn for 1024 by 576 units, fit the display.
class QVTCanvasScaler : public Component {
public:
    float GetScale() const;

    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnFrame() override;  // the player may pull at the window

private:
    vec2 _referenceResolution{1024, 576};
    vec2 _displaySize{0};
};
