#pragma once

#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"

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
