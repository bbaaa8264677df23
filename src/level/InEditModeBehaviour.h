#pragma once

#include "engine/scene/Component.h"

// Tells whether levels are being made. A game that runs never makes any. No template has it yet.
class InEditModeBehaviour : public Component {
public:
    bool IsMakingLevel() const { return isMakingLevel; }

    void Describe(Fields& fields) override;
    void OnCreate() override;

private:
    bool isMakingLevel = false;
};
