#pragma once

#include <string>

#include "engine/base/Action.h"
#include "engine/scene/Component.h"

// Says what went wrong. Set the message, then toggle `PopupGenericError`.
class PopupGenericErrorBehaviour : public Component {
public:
    static inline std::string ErrorMessage;
    static inline Action<> buttonDelegate;  // called by its close button
};
