#pragma once

#include <string>

#include "engine/base/Action.h"
#include "engine/scene/Component.h"

// Says what went wrong. Set the message, and what its button is to do, then toggle `PopupGenericError`. Both
// stay until they are replaced.
class PopupGenericErrorBehaviour : public Component {
public:
    using ErrorButtonDelegate = Action<>;
    static inline std::string ErrorMessage;
    static inline ErrorButtonDelegate buttonDelegate;

    void OnCreate() override;
    void OnEnable() override;

private:
    void OnClose() { buttonDelegate(); }
};
