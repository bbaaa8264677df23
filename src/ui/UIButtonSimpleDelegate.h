#pragma once

#include "engine/scene/SceneObject.h"

// Through this a screen hears that a button was clicked.
class UIButtonSimpleDelegate : public Component {
public:
    Action<> buttonDelegate;

    void Click();
    void Describe(Fields& fields) override;
    void OnCreate() override;

private:
    std::string _tutorialCallback;  // what the tutorial knows it by
};
