#pragma once

#include "data/LevelData.h"
#include "engine/ui/Button.h"

class LevelButtonBehaviour;

// A page of levels that makes its buttons itself, as the chapter wants them. No template has it yet.
class LevelSelectBehaviour : public Component {
public:
    void Describe(Fields& fields) override;
    void OnEnable() override;

private:
    Ref<SceneObject> ContainerContainer;  // its children are the places of the buttons
    Ref<Label> Title;
    Ref<Label> StarProgressTitle;
    LevelData::Records _levels;
    int _lastLoadedLocationType = 0;  // the chapter that it shows
};

// For developers: wins a level. No template has it yet.
class LevelSelectDevWinLevel : public Component {
public:
    void Describe(Fields& fields) override;
    void OnStart() override;

private:
    void OnClick();

    Ref<Button> _button;
    Ref<LevelButtonBehaviour> _behaviour;
};
