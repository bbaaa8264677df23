#pragma once

#include "ui/GameScreenType.h"

// Who wants to know when the screens change.
class IUIManager {
public:
    virtual ~IUIManager() = default;
    virtual void Changed(GameScreenType type) = 0;
};
