#include "ui/CanvasHelper.h"

#include "engine/render/Display.h"
#include "engine/scene/Fields.h"
#include "engine/ui/Graphic.h"

static const Registered<QVTCanvasScaler> scaler("QVTCanvasScaler");
static const Registered<CanvasHelper> helper("CanvasHelper");
static const Registered<CameraModel> model("CameraModel");
static const Registered<UiOutlineChanger> outline("UiOutlineChanger");

void QVTCanvasScaler::Describe(Fields& fields) { fields("_referenceResolution", _referenceResolution); }

float QVTCanvasScaler::GetScale() const {
    vec2 size = Display::Size();
    return std::min(size.x / _referenceResolution.x,
                    (size.y - Display::SafeArea().min.y) / _referenceResolution.y);
}

void QVTCanvasScaler::OnCreate() { OnFrame(); }

void QVTCanvasScaler::OnFrame() {
    if (_displaySize == Display::Size()) return;
    _displaySize = Display::Size();
    Get<Canvas>()->Scale = GetScale();
}

void CanvasHelper::Describe(Fields& fields) {
    fields("_canvas", _canvas);
    fields("_safeAreaTransform", _safeAreaTransform);
}

void CanvasHelper::ApplySafeArea() {
    if (!_safeAreaTransform) return;
    Rect safe = Display::SafeArea();
    _safeAreaTransform->Place =
        RectPlace::Free;  // what its template says would come back at the first layout
    _safeAreaTransform->AnchorMin = safe.min / Display::Size();
    _safeAreaTransform->AnchorMax = safe.Max() / Display::Size();
}

void CameraModel::Describe(Fields& fields) {
    fields("UICameraObject", UICameraObject);
    fields("CanvasObject", CanvasObject);
}

void CameraModel::OnCreate() {
    _uiCamera = UICameraObject ? UICameraObject->Get<Camera>() : nullptr;
    _canvas = CanvasObject ? CanvasObject->Get<Canvas>() : nullptr;
}

void UiOutlineChanger::Describe(Fields& fields) {
    fields("_text", _text);
    fields("_color", _color);
    fields("_outlineThickness", _outlineThickness);
}

constexpr float WidestOutline = 0.37f;  // at a thickness of 1, as a share of the letters' size

void UiOutlineChanger::OnCreate() {
    if (!_text) _text = Get<Label>();
    if (!_text) return;
    _text->Style.OutlineColour = _color;
    _text->Style.Outline = _outlineThickness * WidestOutline;
}
