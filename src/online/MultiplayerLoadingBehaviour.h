#pragma once

#include <string>

#include "engine/scene/Component.h"

// Shows how the race against another player loads, and what went wrong.
class MultiplayerLoadingBehaviour : public Component {
public:
    static inline std::string ErrorMessage;
    static inline bool HasError = false;
};
