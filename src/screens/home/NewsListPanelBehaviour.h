#pragma once

#include <array>

#include "engine/ui/Graphic.h"
#include "ui/UIButtons.h"

// Shows a line of news each time that it appears, in place of the player's card on the home screen.
class NewsListPanelBehaviour : public Component {
public:
    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnEnable() override;

private:
    void CheckPlace();
    void OnPressed();

    int Type = 0;  // where it is shown: 0 at home, 1 or 2 in the menu of races against others
    Ref<SceneObject> Insides;
    Ref<Label> MainText;
    Ref<SceneObject> ImageButtonOk;      // leads somewhere
    Ref<SceneObject> ImageButtonCancel;  // only closes
    Ref<UIButtonSwitchScreenTab> ButtonScriptTab;
    std::array<Ref<SceneObject>, 6> Icons;  // by the kind of news
    Ref<SceneObject> LevelsInfoPanel;
};
