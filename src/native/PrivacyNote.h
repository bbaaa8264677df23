#pragma once

#include "engine/scene/Component.h"

// Adds to the text beside it that the player can take his consent back, where the settings let him.
class PrivacyNote : public Component {
public:
    void OnCreate() override;
};
