/*
 * Reacts to the pointer on its own object but scales the target, which may be another one.
 */
#pragma once

#include <optional>

#include "engine/animation/Tween.h"

// Shrinks while it is pressed.
class ButtonPressAnimation : public Component {
public:
    void SetTarget(Ref<SceneObject> object) { target = object; }

    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnDisable() override;
    void OnPointerDown(PointerEvent&) override;
    void OnPointerUp(PointerEvent&) override;

private:
    SceneObject& Target() const { return target ? *target : Object(); }
    void ScaleTo(vec3 scale);

    Ref<SceneObject> target;  // none: its own
    float speed = 0.025f;     // seconds
    float scaleFactorSmall = 0.92f;
    float scaleFactorRegular = 1;
    // True leaves the scale alone when enabled; a press and release still go to the factors above.
    bool ignoreDefaultScale = false;
    // Empty until the first press, so it is checked before Kill().
    std::optional<Sequence> sequence;
};
