#pragma once

#include "engine/ui/Button.h"

// Stands for the player on a map of levels: an arrow with his helmet at its tip, which stays upright however
// the arrow turns. No template has it yet.
class PlayerPointerBehaviour : public Component {
public:
    using SimpleClickDelegate = Action<>;
    SimpleClickDelegate clickDelegate;

    vec2 anchoredPosition() const { return rectTransform->Position; }
    void SetAngle(float angle);
    void SetPosition(vec2 pos, bool animate);
    void OnTweenUpdatePosition(vec2 newValue) { rectTransform->Position = newValue; }
    void OnClick();

    void OnCreate() override;
    void OnEnable() override;
    void OnFrame() override;

private:
    Ref<RectTransform> rectTransform;
    Ref<RectTransform> playerCircleRectTransform;
    Ref<SceneObject> helmet;
};
