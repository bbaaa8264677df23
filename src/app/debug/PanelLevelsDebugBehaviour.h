#pragma once

#include <string>

#include "engine/scene/SceneObject.h"

// Every level as a button that starts it at once, locked or not.
class PanelLevelsDebugBehaviour : public Component {
public:
    void ClickOnTogglePanels();
    void ClickOnLevelButton(const std::string& key);

    void OnCreate() override;
    void OnEnable() override;

private:
    void AddButton(const std::string& name, int position);

    Ref<SceneObject> layoutPanel;
    Ref<SceneObject> protoButton;
    std::string lastHash;  // the names that have buttons
};
