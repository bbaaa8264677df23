/*
 * Resolves two scene objects to their camera and canvas on creation; another instance would
 * replace the shared references.
 */
#include "ui/CameraModel.h"

#include "engine/scene/Fields.h"

template struct Registered<CameraModel>;

void CameraModel::Describe(Fields& fields) {
    fields("UICameraObject", UICameraObject);
    fields("CanvasObject", CanvasObject);
}

void CameraModel::OnCreate() {
    _uiCamera = ComponentOf<Camera>(UICameraObject);
    _canvas = ComponentOf<Canvas>(CanvasObject);
}
