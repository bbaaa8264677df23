/*
 * Keeps the Scale of the Canvas on the same object in step with the display, working it out again
 * only when the display's size changes.
 */
#include "ui/QVTCanvasScaler.h"

#include "engine/render/Display.h"
#include "engine/scene/Fields.h"
#include "engine/ui/Canvas.h"

template struct Registered<QVTCanvasScaler>;

void QVTCanvasScaler::Describe(Fields& fields) { fields("_referenceResolution", _referenceResolution); }

float QVTCanvasScaler::GetScale() const {
    vec2 size = Display::Size();
    // The smaller ratio wins, so that both sides fit: without an inset, 2048 by 864 gives min(2,
    // 1.5) = 1.5.
    return std::min(size.x / _referenceResolution.x,
                    (size.y - Display::SafeArea().min.y) / _referenceResolution.y);
}

void QVTCanvasScaler::OnCreate() { OnFrame(); }

void QVTCanvasScaler::OnFrame() {
    if (_displaySize == Display::Size()) return;
    _displaySize = Display::Size();
    Get<Canvas>()->Scale = GetScale();
}
