#pragma once

#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"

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

// The main canvas. Its screens stay clear of notches and round corners.
class CanvasHelper : public Component {
public:
    static inline Ref<CanvasHelper> Default;

    Ref<Canvas> GetCanvas() const { return _canvas; }
    void ApplySafeArea();

    void Describe(Fields& fields) override;
    void OnCreate() override { Default = this; }
    void OnStart() override { ApplySafeArea(); }

private:
    Ref<Canvas> _canvas;
    Ref<RectTransform> _safeAreaTransform;  // the screens are its children
};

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

// Gives a text an outline.
class UiOutlineChanger : public Component {
public:
    void Describe(Fields& fields) override;
    void OnCreate() override;

private:
    Ref<Label> _text;  // none: the one beside it
    Color _color{0, 0, 0, 1};
    float _outlineThickness = 0.3f;
};
