/*
 * Fits the parent of the screens into the display's safe area by turning that area into anchors.
 */
#include "ui/CanvasHelper.h"

#include "engine/render/Display.h"
#include "engine/scene/Fields.h"

template struct Registered<CanvasHelper>;

void CanvasHelper::Describe(Fields& fields) {
    fields("_canvas", _canvas);
    fields("_safeAreaTransform", _safeAreaTransform);
}

void CanvasHelper::ApplySafeArea() {
    if (!_safeAreaTransform) return;
    Rect safe = Display::SafeArea();
    _safeAreaTransform->Place = RectPlace::Free;  // or its template's anchors would come back
    // Anchors are fractions: on a display of 1000 by 2000, a safe area from (0, 100) to (1000,
    // 1900) gives (0, 0.05) and (1, 0.95).
    _safeAreaTransform->AnchorMin = safe.min / Display::Size();
    _safeAreaTransform->AnchorMax = safe.Max() / Display::Size();
}
