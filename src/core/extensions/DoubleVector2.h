#pragma once

#include "engine/base/Math.h"

namespace qvt::core::extensions {

// A point that keeps the decimals it was rounded to.
struct DoubleVector2 {
    double X = 0;
    double Y = 0;

    operator vec2() const { return {static_cast<float>(X), static_cast<float>(Y)}; }
    operator vec3() const { return {vec2(*this), 0}; }
};

}  // namespace qvt::core::extensions
