#pragma once

#include <string>

#include "engine/scene/Component.h"

// Writes onto its label what the game runs on.
class VersionTitleBehaviour : public Component {
public:
    static std::string GenerateVersionString();
    void OnStart() override;
};
