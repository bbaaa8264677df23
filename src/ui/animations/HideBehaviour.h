#pragma once

#include "ui/animations/NamedTween.h"

// Is seen for a while only. No template has it yet.
class HideBehaviour : public NamedTween {
public:
    HideBehaviour() : NamedTween("hide_") { waitsForTime = false; }

protected:
    bool Begin() override;
    void OnTweenComplete() override;
};
