#pragma once

#include <string>

#include "engine/scene/SceneObject.h"

namespace qvt::core::ui::animations {

// A text tells it what happens; it plays if that is its event, and stops otherwise.
class BaseUIAnimation : public Component {
public:
    struct UIAnimationType {
        static constexpr const char* APPEAR = "APPEAR";
        static constexpr const char* DISAPPEAR = "DISAPPEAR";
    };
    virtual void Execute(const std::string& eventType) = 0;
};

}  // namespace qvt::core::ui::animations
