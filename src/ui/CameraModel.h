#pragma once

#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"

// Lets the whole game find the camera and the canvas of the interface.
class CameraModel : public Component {
public:
    static Ref<Camera> GetCamera() { return _uiCamera; }
    static Ref<Canvas> GetCanvas() { return _canvas; }

    void Describe(Fields& fields) override;
    void OnCreate() override;

private:
    Ref<SceneObject> UICameraObject;
    Ref<SceneObject> CanvasObject;
    static inline Ref<Camera> _uiCamera;
    static inline Ref<Canvas> _canvas;
};
