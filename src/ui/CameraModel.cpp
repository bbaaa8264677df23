#include "ui/CameraModel.h"

#include "engine/scene/Fields.h"

template struct Registered<CameraModel>;

void CameraModel::Describe(Fields& fields) {
    fields("UICameraObject", UICameraObject);
    fields("CanvasObject", CanvasObject);
}

void CameraModel::OnCreate() {
    _uiCamera = UICameraObject ? UICameraObject->Get<Camera>() : nullptr;
    _canvas = CanvasObject ? CanvasObject->Get<Canvas>() : nullptr;
}
