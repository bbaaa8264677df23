#pragma once

#include "engine/ui/Graphic.h"

// A tap goes back to the last checkpoint, holding it for two seconds to the start. Every tenth tap in a level
// first brings an advertisement, after a word of warning.
class RestartButtonBehaviour : public Component {
public:
    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnDisable() override;
    void OnFrame() override;
    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;

private:
    static constexpr float HoldTime = 2;  // seconds
    void ShowAdInTheGame();
    void RestartAfterAd();
    void EndWarning();

    Ref<Image> _loader;  // fills while it is held
    bool _pressed = false;
    float _timer = 0;
    bool _warns = false;
};
