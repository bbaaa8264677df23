#pragma once

#include "engine/base/JsonNode.h"

// A component whose values a level file sets, each time that the object is placed. The file names it by its
// class.
class ISaveable {
public:
    virtual ~ISaveable() = default;
    virtual void Load(const JsonNode& node) = 0;
    virtual JsonNode Save() = 0;
};
