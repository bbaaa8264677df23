/*
 * Supplies NamedTween with the ends of a fade, carrying the alpha in x.
 */
#pragma once

#include "ui/animations/NamedTween.h"

// Lets its text or picture fade.
class FadeOutBehaviour : public NamedTween {
public:
    FadeOutBehaviour() : NamedTween("fade_") { easeType = Ease::QuadOut; }
    // Stops the fades of all objects of this name, but restores only its own alpha.
    void Reset();

    void Describe(Fields& fields) override;

protected:
    bool Begin() override;
    vec4 From() const override { return vec4(fromAlpha); }
    vec4 To() const override { return vec4(toAlpha); }
    void OnTweenUpdate(vec4 value) override;

private:
    float fromAlpha = 1;
    float toAlpha = 0;
};
