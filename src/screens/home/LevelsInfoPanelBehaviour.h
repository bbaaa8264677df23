#pragma once

#include "engine/ui/Graphic.h"

// The player's card on the home screen: his title and his stars.
class LevelsInfoPanelBehaviour : public Component {
public:
    void OnCreate() override;
    void OnFrame() override;

private:
    int stars = -1;  // as it shows them
    std::string title;
    Ref<Label> titleText;
    Ref<Label> starProgressText;
};

// The place of the league on the home screen. No template has it yet.
class MenuLeaguePanelBehaviour : public Component {};
