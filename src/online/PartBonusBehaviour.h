#pragma once

#include "engine/scene/Component.h"

// Four won races against others pay a bike part.
class PartBonusBehaviour : public Component {
public:
    void ValidatePartBonus(bool /*resetUi*/) {}
};
