#pragma once

#include "ui/animations/NamedTween.h"

// Grows to the size that it was made with. No template has it yet.
class ScaleFromBehaviour : public NamedTween {
public:
    ScaleFromBehaviour() : NamedTween("slideIn_") {}
    vec3 fromScale{0};

    void Describe(Fields& fields) override;
    void OnCreate() override { toScale = Object().LocalScale(); }
    void OnDisable() override;

protected:
    bool Begin() override;
    vec4 From() const override { return vec4(fromScale, 0); }
    vec4 To() const override { return vec4(toScale, 0); }
    void OnTweenUpdate(vec4 value) override { Object().SetLocalScale(value); }

private:
    vec3 toScale{1};
};
