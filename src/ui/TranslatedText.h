#pragma once

#include "engine/scene/SceneObject.h"

// Puts the text beside it, as its template has it, into the player's language.
class TranslatedText : public Component {
public:
    void OnCreate() override;
};
