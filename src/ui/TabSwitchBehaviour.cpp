/*
 * Finds a toggle by tab name plus postfix and turns it on, then may pass a second name to the tab
 * switchers that this toggle's calls target.
 */
#include "ui/TabSwitchBehaviour.h"

#include "engine/base/Log.h"
#include "engine/scene/Fields.h"

template struct Registered<TabSwitchBehaviour>;

void TabSwitchBehaviour::Describe(Fields& fields) {
    fields("toggles", toggles);
    fields("postfix", postfix);
}

// With the postfix "Toggle", the name "Shop" finds "ShopToggle". If several match, the last one
// wins; none gives null.
Ref<Toggle> TabSwitchBehaviour::GetTabToggle(const std::string& tabName) const {
    Ref<Toggle> found;
    for (const Ref<Toggle>& toggle : toggles)
        if (toggle && toggle->Object().Name() == tabName + postfix) found = toggle;
    return found;
}

void TabSwitchBehaviour::Switch(const std::string& tabName, const std::string& subTabName) {
    Ref<Toggle> toggle = GetTabToggle(tabName);
    if (!toggle) return Log::Info(Object().Path() + " has no tab named " + tabName);
    toggle->SetIsOn(true);
    if (!subTabName.empty()) SwitchSubtab(*toggle, subTabName);
}

void TabSwitchBehaviour::SwitchSubtab(const Toggle& toggle, const std::string& subTabName) const {
    // Targets without a tab switcher are skipped. The inner call names no sub-tab, so the descent
    // ends there.
    for (const BoundCall& call : toggle.Calls)
        if (Ref<TabSwitchBehaviour> tabs = ComponentOf<TabSwitchBehaviour>(call.Target))
            tabs->Switch(subTabName, "");
}
