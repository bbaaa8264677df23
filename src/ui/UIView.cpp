#include "ui/UIView.h"

namespace qvt::core::ui {

void UIView<>::RenderIfDirty() {
    if (!_isDirty) return;
    Render();
    _isDirty = false;
}

void UIView<>::SetActive(bool state) {
    _active = state;
    if (_isDirty && state) Render();  // the next frame, or its showing, draws it once more
    Object().SetActive(state);
}

Ref<IUIWindow> UIView<>::FindWindow() const { return GetInParents<IUIWindow>(); }

}  // namespace qvt::core::ui
