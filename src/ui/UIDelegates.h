#pragma once

#include "engine/base/Color.h"
#include "engine/scene/SceneObject.h"

// Through these a screen hears what happens to its widgets. Each has one place for a listener.

class UIButtonPressDelegate : public Component {
public:
    Action<> buttonDelegate;
    void OnPointerDown(PointerEvent&) override { buttonDelegate(); }
};

// No template has it yet.
class UIEnableDelegate : public Component {
public:
    Action<> enableDelegate;
    void OnEnable() override { enableDelegate(); }
};

// No template has it yet.
class CustomizeBehaviour : public Component {
public:
    Action<> onDisableDelegate;
    void OnDisable() override { onDisableDelegate(); }
};

// No template has it yet.
class UIPressSimpleDelegate : public Component {
public:
    Action<bool> pressDelegate;

    void Press(bool pressed) {
        if (Enabled()) pressDelegate(pressed);
    }
    void Describe(Fields& fields) override;
};

// These hand on what they stand for.

// No template has it yet.
class UIButtonSwitchDelegate : public Component {
public:
    std::string nameParam;
    Action<const std::string&> buttonDelegate;

    void Click() { buttonDelegate(nameParam); }
    void Describe(Fields& fields) override;
};

// No template has it yet.
class UIButtonColorDelegate : public Component {
public:
    Color color;
    Action<const Color&> buttonDelegate;

    void Click() { buttonDelegate(color); }
    void Describe(Fields& fields) override;
};

class UIClickIndexDelegate : public Component {
public:
    int index = 0;
    Action<int> indexDelegate;

    void Click();
    void Describe(Fields& fields) override;
    void OnPointerClick(PointerEvent&) override { Click(); }
};

class UIClickKeyDelegate : public Component {
public:
    std::string key;
    Action<const std::string&> keyDelegate;
    Action<const std::string&> Clicked;  // while there is no `keyDelegate`

    void Click();
    void Describe(Fields& fields) override;
    void OnPointerClick(PointerEvent&) override { Click(); }
};
