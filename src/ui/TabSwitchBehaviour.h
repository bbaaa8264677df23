#pragma once

#include "engine/ui/Button.h"

// Opens a tab of a screen by its name. No template has it yet.
class TabSwitchBehaviour : public Component {
public:
    void Switch(const std::string& tabName, const std::string& subTabName);
    Ref<Toggle> GetTabToggle(const std::string& tabName) const;
    // On the pages that the toggle switches on.
    void SwitchSubtab(const Toggle& toggle, const std::string& subTabName) const;

    void Describe(Fields& fields) override;

private:
    std::vector<Ref<Toggle>> toggles;
    std::string postfix = "Toggle";  // of their names
};
